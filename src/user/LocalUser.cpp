/*
 * Tells whether the player's progress differs from what the backend last acknowledged.
 * HasStateChanged compares the live values with backendFields, and ApplyBackendState copies them
 * there, so that the comparison then finds nothing until a value changes again. Both need
 * currencyState to be set by the time they come to the balances.
 */
#include "user/LocalUser.h"

#include "core/platform/AppPlugin.h"
#include "engine/values/Format.h"

namespace Brenvik::Velmora {

namespace {

constexpr auto& UploadedIds = VqCurrencyManager::BackendCurrencies;

bool StartsUpload(std::string_view currencyId) {
    // An id such as big-box has its balance recorded like the others, but a change of it alone
    // starts no upload.
    return currencyId != VqCurrencyManager::RaccoonCurrencyId && !currencyId.ends_with("-box");
}

}

bool BackendFields::ForceSentEverything() const { return forceSentEverythingVersion != AppPlugin::AppVersion(); }

bool LocalUser::HasStateChanged(bool isPaidUser) const {
    const BackendFields& last = backendFields;
    if (numberOfAllRuns != last.numberOfAllRuns || numberOfAllUpgrades != last.numberOfAllUpgrades) return true;
    if (highScore != last.lastHighScore || multiplier != last.lastMultiplier || isPaidUser != last.lastPaidUser)
        return true;
    if (tutorialState != last.lastTutorialState || rewardedGadgets != last.lastRewardedGadgets) return true;
    for (size_t i = 0; i < UploadedIds.size(); ++i)
        if (StartsUpload(UploadedIds[i]) && currencyState->GetBalance(UploadedIds[i]) != last.lastBalances[i])
            return true;
    return false;
}

void LocalUser::ApplyBackendState(bool isPaidUser) {
    BackendFields& last = backendFields;
    last.forceSentEverythingVersion = AppPlugin::AppVersion();
    // Takes every balance, also those that StartsUpload leaves out. Index i must mean the same
    // currency here as in HasStateChanged.
    for (size_t i = 0; i < UploadedIds.size(); ++i) last.lastBalances[i] = currencyState->GetBalance(UploadedIds[i]);
    last.lastPaidUser = isPaidUser;
    last.lastHighScore = highScore;
    last.lastMultiplier = multiplier;
    last.numberOfAllRuns = numberOfAllRuns;
    last.numberOfAllUpgrades = numberOfAllUpgrades;
    last.numberOfSpecialEvents = numberOfSpecialEvents;
    last.lastTutorialState = tutorialState;
    last.lastRewardedGadgets = rewardedGadgets;
}

std::string LocalUser::ToString() const {
    // Unlike the methods above, this one also works before currencyState is set.
    return Engine::Format("[PersistentUserData: CurrencyState={0}]", currencyState ? currencyState->ToString() : "");
}

}
