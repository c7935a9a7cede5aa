#include "settings/restore/UserStateRestoreHelper.h"

#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/Assert.h"
#include "core/util/FirstError.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "economy/rewards/RewardsManager.h"
#include "events/missions/SpecialEventsManager.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "user/UserManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/backend/UserStateUnmarshaller.h"
#include "user/progress/TutorialManager.h"
#include "user/services/VqEventingAppSession.h"

namespace Brenvik::Velmora {

using SendingMode = UserManager::ESendingMode;

std::shared_ptr<BeUser> UserStateRestoreHelper::CurrentUser() const { return userManager->Snapshot(); }

void UserStateRestoreHelper::PrepareRestore(const Engine::Json& reply, bool fromRemoteDevice) {
    isUserDataFromRemoteDevice = fromRemoteDevice;
    restoredUser = UserStateUnmarshaller::Unmarshal(reply);
}

void UserStateRestoreHelper::RestoreState() {
    Assert::State(IsRestoreReady(), "Restore data not ready");
    const auto offered = std::exchange(restoredUser, nullptr);

    FirstError errors;
    {
        // Half of one game and half of another is worse than either: every step runs, and the disk sees them together.
        const UserPrefs::OneSave oneSave;
        errors.Try([&] { appSession->ForceNewSession(true); });
        errors.Try([&] { userManager->RestoreState(*offered); });
        errors.Try([&] { tutorialManager->SetCurrentAndCompletePreviousTutorialStates(false); });
        userManager->GetLocalUser().tutorialState |= tutorialManager->CurrentTutorialStage();
        rewardsManager->Clear();
        errors.Try([&] { gadgetsManager->RestoreRewardedGadgets(); });
        errors.Try([&] { specialOfferConfig->Invalidate(); });
        errors.Try([&] { userManager->SaveState(false, true); });
        errors.Try([&] { bqTracker->AddUserStateRestore(true, isUserDataFromRemoteDevice); });
        errors.Try([&] { boxesManager->OnRestore(); });
        errors.Try([&] { specialEventsManager->OnRestore(); });
    }
    const UserManager::Feedback tellPhone([] { AppPlugin::UserStateRestored(); },
                                          [](const Engine::Json&) { AppPlugin::UserStateRestored(); }, nullptr);
    errors.Try(
        [&] { userManager->SendUserStateToBackend(SendingMode::ForcingOverwriteAsRestored, true, false, tellPhone); });
    errors.Try([&] { VqEventBus::SafeCallAction(VqEventBus::onUserStateRestored); });
    errors.Throw();
}

void UserStateRestoreHelper::DiscardRestore() {
    Assert::State(IsRestoreReady(), "Restore data not ready");
    const auto offered = std::exchange(restoredUser, nullptr);
    userManager->liveOpsManager->KeepPassOf(offered->scoreEventData);
    bqTracker->AddUserStateRestore(false, isUserDataFromRemoteDevice);
    const auto mode =
        isUserDataFromRemoteDevice ? SendingMode::ForcingOverwriteAsNewWithRemote : SendingMode::ForcingOverwriteAsNew;
    userManager->SendUserStateToBackend(mode, true, false);
}

void UserStateRestoreHelper::DMSendRestoreDecision() {
    const auto tell = [this](bool succeeded) {
        userManager->eventBus->FireEvent(PartnerEvent::RestoreDecisionDone, succeeded);
    };
    userManager->DeleteAccount({[tell] { tell(false); }, [tell](const Engine::Json&) { tell(true); },
                                [tell](std::exception_ptr) { tell(false); }});
}

}
