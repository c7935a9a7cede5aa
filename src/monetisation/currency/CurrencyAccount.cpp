/*
 * Does the arithmetic of a single balance, holding it within the range of an int, and formats
 * accounts and their change events as text.
 */
#include "monetisation/currency/CurrencyAccount.h"

#include "core/util/Assert.h"
#include "engine/maths/Maths.h"

namespace Brenvik::Velmora {

std::string CurrencyAccount::ToString() const {
    return Engine::Format("[CurrencyAccount: Id={0}, Balance={1}]", id, balance);
}

void CurrencyAccount::Credit(int amount) { balance = Engine::SaturatedSum(balance, amount); }

void CurrencyAccount::Debit(int amount) {
    // Subtracts in 64 bits, so the result is exact before it is clamped: INT32_MIN minus 1 stays
    // INT32_MIN.
    balance = static_cast<int>(std::clamp<int64_t>(int64_t(balance) - amount, INT32_MIN, INT32_MAX));
}

bool CurrencyAccount::CanDebit(int amount) const {
    Assert::IsTrue(amount >= 0, "amount must be >= 0");
    // An amount of 0 can be taken even from a balance below 0.
    return amount == 0 || balance >= amount;
}

std::string CurrencyBalanceChangeEvent::ToString() const {
    return Engine::Format("[CurrencyBalanceChangeEvent: Account={0}, OldBalance={1}]", account.ToString(), oldBalance);
}

}
