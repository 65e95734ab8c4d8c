/*
 * Joins the current request and the running service with what the user typed, and leaves the
 * deletion itself to the server's deleteAccount.
 */
import { getRequest } from '@tanstack/react-start/server'
import { deleteAccount } from '~/server/auth/delete-account'
import { service } from '~/server/service'
import type { Confirmation } from './account-deletion'

export const deleteAccountOf = async (confirmation: Confirmation) =>
  deleteAccount(getRequest(), await service(), confirmation)
