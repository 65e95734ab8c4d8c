/**
 * In an app with a privacy lock, takes what the server wrote out of the document as it arrives, before anything is
 * drawn. Once the application draws the page itself, it also replaces the root's attributes: that ends it.
 */
export const coverLockedPage = `(shell=>{
if(!shell?.native||shell.platform!='android'||!shell.plugins?.AppSecurity)return
const root=document.documentElement
root.style.background='#5b2342'
new MutationObserver((_,cover)=>{
if(root.style.background)document.querySelectorAll('body>:not(script)').forEach(part=>part.remove())
else cover.disconnect()
}).observe(root,{childList:true,subtree:true})
})(window.ToveraAppShell)`
