/*
 * Reads and writes the purchase records in the user preferences. Sales in progress are replaced as
 * a whole array, and granted transactions form a list of keys with the newest at the end. The same
 * key function serves marking and looking up, so a purchase has to carry the same transaction id
 * or receipt both times to be recognised.
 */
#include "monetisation/purchases/PurchasingWorker.h"

#include "core/prefs/UserPrefs.h"
#include "core/util/CryptoUtils.h"
#include "core/util/SimpleJsonUtils.h"
#include "engine/values/Text.h"
#include "monetisation/purchases/ProcessingPurchase.h"

namespace Brenvik::Velmora {

using Engine::Json;

namespace {

/// A transaction that the store still holds comes again at the next start, so only the latest matter.
constexpr size_t MostGrantedTransactions = 64;

/// Empty if nothing tells this purchase from another one.
std::string TransactionKey(const RewardingPurchase& purchase) {
    // The transaction id takes precedence; the receipt's hash stands in for a blank one.
    if (!Engine::IsBlank(purchase.transactionId)) return purchase.transactionId;
    return Engine::IsBlank(purchase.receiptData) ? "" : CryptoUtils::Sha1(purchase.receiptData);
}

std::vector<std::string> GrantedTransactions() {
    const Json stored = UserPrefs::GetJson(PurchasingWorker::GrantedTransactionsPrefKey);
    return SimpleJsonUtils::CreateList(stored).value_or(std::vector<std::string>());
}

}

Json PurchasingWorker::LoadOldProcessingSpecialOffers() const { return UserPrefs::GetJson(OldProcessingSpecialOffers); }
Json PurchasingWorker::LoadProcessingPurchases() const { return UserPrefs::GetJson(ProcessingPurchasesPrefKey); }

bool PurchasingWorker::SaveProcessingPurchases(const Json& array, bool write, bool flush) {
    UserPrefs::SetJson(ProcessingPurchasesPrefKey, array);
    if (write && flush) return UserPrefs::Save();
    // Neither this way nor a call without `write` learns how the disk fared, so true doesn't mean
    // that the array is there.
    if (write) UserPrefs::SaveDelayed();
    return true;
}

bool PurchasingWorker::WasGranted(const RewardingPurchase& purchase) const {
    const std::string key = TransactionKey(purchase);
    // A purchase without a key never counts as granted, since two different ones couldn't be told
    // apart.
    return !key.empty() && std::ranges::count(GrantedTransactions(), key) > 0;
}

void PurchasingWorker::MarkGranted(const RewardingPurchase& purchase) {
    std::vector<std::string> keys = GrantedTransactions();
    keys.push_back(TransactionKey(purchase));
    // One key is added and at most one goes, the oldest: the 65th pushes out the first.
    if (keys.size() > MostGrantedTransactions) keys.erase(keys.begin());
    UserPrefs::SetJson(GrantedTransactionsPrefKey, SimpleJsonUtils::CreateJsonArray(keys));
}

}
