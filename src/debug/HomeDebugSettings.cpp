/*
 * Runs the debug controls at home: it switches between the full panel and the user test panel,
 * unlocks the builder's progress, lists cached special events and triggers the check for crash
 * logs. Most operations reach the game through gameStateManager, so Init has to come before them.
 */
#include "debug/HomeDebugSettings.h"

#include "core/services/video/VideoGalleryManager.h"
#include "engine/interface/Button.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "events/missions/screens/DebugSpecialEventUiController.h"
#include "hub/builder/BuilderManager.h"
#include "kinds/BuilderEvents.h"
#include "screens/states/VqGameStateManager.h"
#include "user/progress/TutorialManager.h"
#include "user/services/DebugSettingsController.h"

namespace Brenvik::Velmora {

void HomeDebugSettings::Init(VqGameStateManager& manager, GameAudioEventManager& audio, bool show) {
    VqDebugSettings::Init(manager, audio, show);
    goToNormalDebug->onClick.AddOnce(this, &HomeDebugSettings::ShowDebugMenu);
}

void HomeDebugSettings::ShowDebugMenu() {
    VqDebugSettings::ShowDebugMenu();
    dbgUserTestPanel->SetActive(false);
}

// Of the button, the user test panel and the full panel, only the user test panel is left on.
// ShowDebugMenu and CloseGUIDebug switch it off again after the base class has done its part.
void HomeDebugSettings::ShowUserTestDebugMenu() {
    dbgButton->GetObject().SetActive(false);
    dbgUserTestPanel->SetActive(true);
    dbgPanel->SetActive(false);
}

void HomeDebugSettings::CloseGUIDebug() {
    VqDebugSettings::CloseGUIDebug();
    dbgUserTestPanel->SetActive(false);
}

void HomeDebugSettings::SendLogs() { DebugSettingsController::Instance().SendLogs(false); }

void HomeDebugSettings::UnlockUpdate() {
    // The tutorial is marked as done before any attraction is upgraded.
    gameStateManager->tutorialManager->SetTutorialDone(TutorialStage::BuilderTutorial);
    BuilderManager& builder = *gameStateManager->builderManager;
    // Both conditions do the work. The inner loop upgrades until the current world has nothing
    // left, then FinishWorld is tried; while it succeeds, the inner loop runs again, and the first
    // refusal ends it all.
    do {
        while (builder.UpgradeNextAttractionInCurrentWorld()) {
        }
    } while (builder.StateLogic().FinishWorld());

    // Only a respawn into the builder mode raises the scroll events. Start and end name the same
    // world, so listeners get a complete scroll that goes nowhere.
    if (builder.TryRespawn() == BuilderMode::Builder) {
        const int world = builder.SelectedWorldIndex();
        BuilderEvents::onBuilderScrollStart(world, world, false);
        BuilderEvents::onBuilderScrollEnd(world, world, false);
    }
    CloseGUIDebug();
}

void HomeDebugSettings::CreateCachedSpecialEventsUi() {
    // The old rows are destroyed while the list still refers to them, and only then forgotten.
    // Opening the list twice therefore doesn't show the missions twice.
    for (const auto& row : specialEventRows) Engine::Destroy(&row->GetObject());
    specialEventRows.clear();
    specialEventsDebug->SetActive(true);
    for (const auto& mission : gameStateManager->specialEventsManager->GetCachedSpecialEvents()) {
        auto& row = Engine::Instantiate(*specialEventPrefab, specialEventsParent.Get());
        specialEventRows.push_back(&row);
        row.Init(*mission, 0);
    }
}

void HomeDebugSettings::HideSpecialEventUi() { specialEventsDebug->SetActive(false); }

void HomeDebugSettings::EachFrame() {
    VqDebugSettings::EachFrame();
    // Frames can come before Init has set the manager, and the check also waits until the video
    // gallery is ready.
    if (isSendCrashLogCheckDone || !gameStateManager || !gameStateManager->videoGalleryManager->Ready()) return;
    // Set before the call, so that this object tries once, whatever comes of it.
    isSendCrashLogCheckDone = true;
    DebugSettingsController::Instance().TrySendLogsForException();
}

void HomeDebugSettings::Register() {
    using Self = HomeDebugSettings;
    Engine::Class<Self, VqDebugSettings>("HomeDebugSettings")
        .Field("SpecialEventsDebug", &Self::specialEventsDebug)
        .Field("SpecialEventsParent", &Self::specialEventsParent)
        .Field("SpecialEventPrefab", &Self::specialEventPrefab)
        .Field("DBGUserTestPanel", &Self::dbgUserTestPanel)
        .Field("GoToNormalDebug", &Self::goToNormalDebug)
        .Call("CloseGUIDebug", &Self::CloseGUIDebug)
        .Call("SendLogs", &Self::SendLogs)
        .Call("UnlockUpdate", &Self::UnlockUpdate)
        .Call("CreateCachedSpecialEventsUi", &Self::CreateCachedSpecialEventsUi)
        .Call("HideSpecialEventUi", &Self::HideSpecialEventUi);
}

}
