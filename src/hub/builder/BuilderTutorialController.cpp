/*
 * Leads the player to the first paid upgrade, and closes the lesson on unlocking a world when the
 * builder is entered from it. TrySetupForTutorial runs first and locks the other buttons and the
 * scrolling, TryStartTutorialForUi then dims the screen and points at the first button, and
 * OnAttractionUpgrade ends the lesson once an upgrade is paid.
 */
#include "hub/builder/BuilderTutorialController.h"

#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BoxesManager.h"
#include "engine/registry/Class.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/BuilderScrollController.h"
#include "hub/builder/BuilderState.h"
#include "hub/builder/prices/BuilderUpgradeConfig.h"
#include "hub/builder/screen/AttractionUpgradeButtonUIController.h"
#include "tutorials/TutorialHelper.h"
#include "user/VqCurrencyManager.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

bool BuilderTutorialController::IsDue(const TutorialManager& tutorials, const BuilderManager& builder) {
    if (tutorials.IsBuilderTutorialDone()) return false;
    const BuilderUpgradeData* first = builder.NextUpgrade(0);
    // No next upgrade for the first attraction means no lesson. A balance equal to the price is
    // enough.
    return first && builder.currencyManager->Balance(first->currencyId) >= first->upgradePrice;
}

void BuilderTutorialController::Init(TutorialManager& tutorials, BoxesManager& boxes, VqBigQueryTracker& tracker,
                                     BuilderManager& builder, const UpgradeButtons& buttons) {
    ScreenTutorialController::Init(tutorials, tracker);
    boxesManager = &boxes;
    builderManager = &builder;
    upgradeButtons = buttons;
}

bool BuilderTutorialController::TrySetupForTutorial(BuilderEnterScenario scenario) {
    const bool followedHand = scenario == BuilderEnterScenario::WorldUnlockTutorialComplete;
    // Both scenarios mark the unlock lesson as done and finished, and differ only in the state
    // reported before that. The answer is false, so the screen stays open to touches.
    if (followedHand || scenario == BuilderEnterScenario::WorldUnlockTutorialPrecomplete) {
        tutorialManager->SetTutorialDone(WorldUnlock.stage);
        Report(WorldUnlock, followedHand ? TutorialState::Complete : TutorialState::Precomplete);
        Report(WorldUnlock, TutorialState::Finished);
        return false;
    }
    if (!IsDue(*tutorialManager, *builderManager) || upgradeButtons.empty()) return false;
    firstButton = upgradeButtons[0];
    // Leaves the first button as the only one to press, until OnAttractionUpgrade makes them all
    // clickable again.
    for (const auto& button : upgradeButtons) button->SetClickable(button == firstButton);
    builderManager->builderScrollController->SetTouchesEnabled(false);
    return true;
}

bool BuilderTutorialController::TryStartTutorialForUi() {
    if (!IsDue(*tutorialManager, *builderManager)) return false;
    if (!firstButton) return true;
    TutorialHelper::AddToBackground(*firstButton->GetComponent<Rectangle>(), false, true);
    TutorialHelper::DimBackground(true);
    PointAt(firstButton->tutorialHandHandle, 315, std::nullopt);
    AwaitHand(Buy);
    return true;
}

// Ends the lesson on the first upgrade paid with coins or gems, even if the hand was never shown.
// Later upgrades return at once, so the free box is given here only once.
void BuilderTutorialController::OnAttractionUpgrade() {
    if (tutorialManager->IsBuilderTutorialDone()) return;
    // Keeps the finished lesson and its free box in one save, so that a kill can't leave one
    // without the other.
    const UserPrefs::OneSave oneSave;
    tutorialManager->SetTutorialDone(Buy.stage);
    ReportPress(Buy);
    Report(Buy, TutorialState::Finished);
    for (const auto& button : upgradeButtons) button->SetClickable(true);
    Stop();
    boxesManager->GiveFreeBoxAndStartCountdown();
}

void BuilderTutorialController::Register() { Class<BuilderTutorialController, Component>("BuilderTutorialController"); }

}
