/*
 * Checks which entry problemWith reports first and how giftDetails tidies what was typed.
 */
import { expect, test } from 'vitest'
import { type GiftEntries, giftDetails, noEntries, problemWith } from './gift-entries'

/**
 * The order matters: the row with both a blank name and a quantity of 0 expects "name" because it
 * is asked first.
 */
const all = ['name', 'price', 'quantity', 'retailerUrl'] as const

test.each<[Partial<GiftEntries>, (typeof all)[number] | undefined]>([
  [{}, undefined],
  [{ quantity: '999', price: '0', retailerUrl: 'http://shop.example' }, undefined],
  [{ name: '  ', quantity: '0' }, 'name'],
  [{ price: '-1' }, 'price'],
  [{ price: 'ten' }, 'price'],
  [{ quantity: '' }, 'quantity'],
  [{ quantity: '1.5' }, 'quantity'],
  [{ quantity: '1000' }, 'quantity'],
  [{ retailerUrl: 'shop.example' }, 'retailerUrl'],
  [{ retailerUrl: 'javascript:alert(1)' }, 'retailerUrl'],
])('of %o the first to put right is %s', (about, wrong) => {
  // noEntries has a blank name, which would fail every row, so a good one is set before the row's
  // own entries.
  expect(problemWith({ ...noEntries, name: 'Jug', ...about }, all)?.field).toBe(wrong)
})

test('a price that was cleared is none, and a link keeps no spaces', () => {
  const entries = { ...noEntries, name: ' Jug ', price: ' ', retailerUrl: 'https://shop.example/blue jug' }
  expect(giftDetails(entries)).toMatchObject({
    name: 'Jug',
    price: null,
    retailerUrl: 'https://shop.example/blue%20jug',
  })
})
