/*
 * Takes an adjustment out of a backend reply, gives its rewards and remembers its id. Adjust drops
 * ids that were applied before, records a new one through ApplyAdjustment and only then hands each
 * reward to GiveReward. The id is kept twice: in the list that stops repeats, and as the one
 * awaiting confirmation until OnAdjustmentComplete clears it. Both are mirrored in the
 * preferences, from which Init restores them.
 */
#include "economy/purchases/AdjustmentManager.h"

#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/Assert.h"
#include "core/util/Entries.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/rewards/RewardsManager.h"
#include "screens/states/BaseGameState.h"
#include "screens/states/VqGameStateManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

using Engine::Json;

namespace {

constexpr const char* AppliedAdjustmentsPref = "AppliedAdjustments";
constexpr const char* ConfirmingAdjustmentPref = "ConfirmingAdjustment";
constexpr const char* AdjustmentSource = "adjust";

}

void AdjustmentManager::Init() {
    appliedAdjustments = UserPrefs::GetCollectionAsList(AppliedAdjustmentsPref);
    // An empty text means that no adjustment awaits confirmation.
    if (std::string id = UserPrefs::GetString(ConfirmingAdjustmentPref); !id.empty()) confirmingAdjustment = id;
}

void AdjustmentManager::Adjust(const Json& reply) {
    if (!reply.Has("aD")) return;
    // The stored list would break an id at its commas, and the adjustment would seem new after a restart.
    const std::string id = Engine::Replace(Engine::Trim(reply["aD"]["aId"].AsText()), ",", "%2C");
    if (id.empty()) return Engine::Log::Warning("An adjustment without an id is ignored");
    if (std::ranges::count(appliedAdjustments, id) > 0) return;

    const UserPrefs::OneSave oneSave;
    ApplyAdjustment(id); // first, so that the upload which an unlocked skin starts confirms it already
    UserPrefs::SaveDelayed();
    const Json rewards = reply["aD"]["pRs"];
    // Without a list of rewards the event reports a failure, yet the id stays recorded and isn't
    // tried again.
    if (!rewards.IsArray()) return bqTracker->AddAdjusterInfoEvent(false, Json());
    const int leftOut = ForEachEntry(rewards, "rewards of an adjustment", [&](const Json& each) { GiveReward(each); });
    bqTracker->AddAdjusterInfoEvent(leftOut == 0, rewards);
}

void AdjustmentManager::GiveReward(const Json& reward) {
    Assert::IsTrue(reward.IsObject(), "It is no object");
    const std::string type = reward["t"].AsText();
    const std::string id = reward["v"].AsText();
    const int amount = reward["a"].AsInt();
    if (type == "UNLOCK") {
        CharacterManager& characters = *gameStateManager->characterManager;
        characters.GetSkinProgressionStateBySkinId(id); // throws for one that this version doesn't know
        characters.UnlockFullSkin(id, AdjustmentSource);
    } else if (type == "CURRENCY") {
        const std::string stateName = gameStateManager->IsActive() ? gameStateManager->CurrentState()->Tag() : "";
        purchaseHelper->GiveCurrency(id, amount, AdjustmentSource, stateName);
        // An amount of 0 passes GiveCurrency but queues nothing to show; a negative one throws
        // there and doesn't get here.
        if (amount > 0) rewardsManager->QueueReward(id, amount, AdjustmentSource);
    }
}

void AdjustmentManager::ApplyAdjustment(const std::string& id) {
    confirmingAdjustment = id;
    UserPrefs::SetString(ConfirmingAdjustmentPref, id);
    appliedAdjustments.push_back(id);
    UserPrefs::SetCollection(AppliedAdjustmentsPref, appliedAdjustments);
}

// Once the list is gone, an id applied earlier counts as new again.
void AdjustmentManager::Forget() {
    appliedAdjustments.clear();
    confirmingAdjustment.reset();
    UserPrefs::Remove(AppliedAdjustmentsPref);
    UserPrefs::Remove(ConfirmingAdjustmentPref);
}

void AdjustmentManager::OnAdjustmentComplete() {
    // Only the confirmation ends here. The id stays in appliedAdjustments, so a reply that repeats
    // it is still ignored.
    confirmingAdjustment.reset();
    UserPrefs::Remove(ConfirmingAdjustmentPref);
    UserPrefs::SaveDelayed();
}

}
