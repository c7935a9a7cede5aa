/*
 * Keeps the mask of finished tutorial stages in step with the local user's stored state. `Init`
 * resets the mask to the bit of `None`, merges the stored stages in and then adds stages that the
 * rest of the mask proves. Each stage that is new goes through `SetTutorialDone`, which updates
 * both masks before it saves the user.
 */
#include "user/progress/TutorialManager.h"

#include "core/logging/KvLog.h"
#include "core/prefs/UserPrefs.h"
#include "user/UserManager.h"

namespace Brenvik::Velmora {

void TutorialManager::Init() {
    currentTutorialStage = BitOf(TutorialStage::None);
    SetCurrentAndCompletePreviousTutorialStates(true);
}

void TutorialManager::SetTutorialDone(TutorialStage stage) {
    if (IsTutorialDone(stage)) return;
    currentTutorialStage |= BitOf(stage);
    // The whole mask is merged with OR, so this can only add bits to the stored state. Assigning
    // it would wipe stored stages when a stage is finished before `Init`.
    userManager->GetLocalUser().tutorialState |= currentTutorialStage; // before `Init` the mask lacks the stored stages
    userManager->SaveState(true, true);
}

void TutorialManager::SetCurrentAndCompletePreviousTutorialStates(bool saveToPrefs) {
    SetTutorialState(userManager->GetLocalUser().tutorialState);
    // The completion stands on the left of `&&` so that it runs whatever `saveToPrefs` says; the
    // flag decides only about the extra save of the preferences.
    if (TryCompletePreviousTutorialStates() && saveToPrefs) UserPrefs::Save();
}

// With a stored mask of 33 (`None` and `CollectTutorialBoxLoot`), the loop adds 8, 4 and 2, which
// gives 47. `BoxOpeningTutorial` isn't filled in on that path.
bool TutorialManager::TryCompletePreviousTutorialStates() {
    if (!IsBoxTutorialDone()) {
        if (!boxesManager->WasBoxOpenedButPrizeNotClaimed()) return false;
        SetTutorialDone(TutorialStage::BoxOpeningTutorial);
        return true;
    }

    // Nobody collects the first box's loot without these.
    constexpr std::pair<TutorialStage, const char*> implied[] = {
        {TutorialStage::BoxesIntroTutorial, "IsBoxTutorialDone = true - BoxesIntroTutorial = false!"},
        {TutorialStage::TutorialBoxPickedUp, "IsBoxTutorialDone = true - TutorialBoxPickedUp = false!"},
        {TutorialStage::RunningTutorial, "IsBoxTutorialDone = true - IsRunningTutorialDone = false!"},
    };
    bool changed = false;
    for (const auto& [stage, complaint] : implied) {
        if (IsTutorialDone(stage)) continue;
        KvLog::Error(complaint);
        SetTutorialDone(stage);
        changed = true;
    }
    return changed;
}

}
