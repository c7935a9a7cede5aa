/*
 * Turns the CharacterManager's two unlock events into analytics reports and then has the user's
 * state saved or sent. Both handlers meet in TrackOutfit, so a skin completed part by part is
 * reported as an outfit like one gained whole.
 */
#include "events/UnlockedSkins.h"

#include "characters/CharacterManager.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/SkinData.h"
#include "events/score/ScoreEventManager.h"
#include "user/UserManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

static constexpr std::string_view ScoreEventUnlockMode = "score-event";

void UnlockedSkins::Init(CharacterManager& characters, ScoreEventManager& scoreEvent, VqBigQueryTracker& tracker,
                         UserManager& user) {
    characterManager = &characters;
    scoreEventManager = &scoreEvent;
    bqTracker = &tracker;
    userManager = &user;
    characters.onSkinPartUnlocked.Add(this, &UnlockedSkins::OnSkinPartUnlocked);
    characters.onFullSkinUnlocked.Add(this, &UnlockedSkins::OnFullSkinUnlocked);
}

void UnlockedSkins::OnSkinPartUnlocked(const SkinProgressionState& skin, const std::string& unlockMode) {
    // Dereferenced unchecked, so the id must belong to a skin in the customizations.
    const SkinData& data = *characterManager->characterCustomizations->GetSkinDataBySkinId(skin.id);
    bqTracker->AddUnlockSkinPart(skin.id, CharacterManager::NumberOfParts(skin.unlockedSkinData), data.SkinPartCount(),
                                 unlockMode == ScoreEventUnlockMode);
    // Every part is reported above, but only the one that completes the skin goes on to the outfit
    // and the save.
    if (!characterManager->CharacterHasAllParts(skin.id)) return;
    TrackOutfit(skin.id, unlockMode);
    userManager->SaveState(false, false);
}

void UnlockedSkins::OnFullSkinUnlocked(const std::string& skinId, const std::string& unlockMode) {
    TrackOutfit(skinId, unlockMode);
    userManager->SendUserStateToBackend(true, false);
}

void UnlockedSkins::TrackOutfit(const std::string& skinId, const std::string& unlockMode) const {
    const bool isScoreEvent = unlockMode == ScoreEventUnlockMode;
    std::optional<std::string> eventId;
    // Other modes leave the id unset, so a score event that happens to run isn't credited with
    // their outfits.
    if (isScoreEvent) eventId = scoreEventManager->ConfigurationId();
    bqTracker->AddUnlockOutfit(unlockMode, skinId, isScoreEvent, eventId);
}

}
