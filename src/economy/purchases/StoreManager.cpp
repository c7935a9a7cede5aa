/*
 * Supplies the shared store code with the ids of the products in IapPacks and decides whether an
 * earlier purchase is still held back.
 */
#include "economy/purchases/StoreManager.h"

#include "economy/purchases/IapPacks.h"
#include "user/SavedGameParts.h"
#include "user/UserManager.h"

namespace Brenvik::Velmora {

std::vector<std::string> StoreManager::StoreIapIds() const {
    std::vector<std::string> ids;
    for (const IapPack& pack : IapPacks::All()) ids.push_back(pack.id);
    return ids;
}

bool StoreManager::MustEarlierPurchaseWait(double seconds) const {
    constexpr double LongestWaitForAnswer = 10;
    // While RestoredUser() holds, the wait has no time limit. Otherwise a silent backend delays
    // the purchase only below 10 seconds: at 9.9 it waits, at 10 it goes on.
    return userManager->userStateRestoreHelper->RestoredUser() ||
           (!userManager->HasBackendAnswered() && seconds < LongestWaitForAnswer);
}

}
