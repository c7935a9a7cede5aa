/*
 * Runs the consent question and the list of providers as two screens of one state. OnEnter fetches
 * the providers and hands them to the controller, whose toggles change the same shared records;
 * OnAction routes the buttons, and Submit writes the records back and enters the first state. The
 * screen that the visit began with, kept in entryData, decides where going back leads and which
 * mode is reported. Calls that only report go through Report, so that an exception there does not
 * stop the flow.
 */
#include "settings/gates/GDPRState.h"

#include "core/logging/KvLog.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/audio/MusicState.h"
#include "monetisation/gates/GdprConsentManager.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/gates/GDPRUIController.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

template <class F> void GDPRState::Report(F report) {
    try {
        report(*gameStateManager->gdprConsentManager);
    } catch (const std::exception& error) {
        KvLog::ErrorT(Tag(), "{0}", error.what());
    }
}

bool GDPRState::CanOpen() const {
    const TutorialManager& tutorials = *gameStateManager->tutorialManager;
    return gameStateManager->gdprConsentManager->MustShowGdprConsent() &&
           (!tutorials.IsRunningTutorialDone() || tutorials.IsBuilderTutorialDone());
}

// False both when the question is not due and when ChangeStateDirect gives false.
bool GDPRState::TryOpen() { return CanOpen() && gameStateManager->ChangeStateDirect(this, IntroData()); }

std::shared_ptr<GDPRState::GdprConsentData> GDPRState::IntroData() const {
    auto intro = std::make_shared<GdprConsentData>();
    intro->hasNewProviders =
        gameStateManager->gdprConsentManager->CurrentShowType() == GdprConsentPlugin::ShowType::ShowUpdated;
    return intro;
}

// Callers pass the screen that the visit began with, not the one now shown: a list opened from the
// question still counts as Main.
GdprConsentPlugin::Mode GDPRState::GetGdprConsentPluginMode(GdprScreen screen) {
    return screen == GdprScreen::Intro ? GdprConsentPlugin::Mode::Main : GdprConsentPlugin::Mode::Manual;
}

void GDPRState::OnEnter(BaseGameState* previousState, Value data) {
    // The base gets a copy, because data is read again below.
    BaseGameState::OnEnter(previousState, data);
    const auto asked = data.Record<GdprConsentData>();
    // An entry with data starts over, even after an earlier one; a return without data keeps the
    // screen, the providers and their ticks.
    if (!asked && now->entryData) return; // a pop-up has covered it, as the answer to a sign-in does
    now->gdprUIController = &dynamic_cast<GDPRUIController&>(*uiController);
    now->entryData = asked ? asked : IntroData();

    now->currentGdprScreen = now->entryData->introScreen;
    const auto mode = GetGdprConsentPluginMode(now->currentGdprScreen);
    now->providers = gameStateManager->gdprConsentManager->GetGdprConsentProviders(mode);
    now->gdprUIController->OnEnter(*now->entryData, now->providers);
    if (now->currentGdprScreen == GdprScreen::AdProvidersConsent) {
        Report([mode](auto& consent) { consent.OnPreferencesShow(mode); });
    } else {
        Report([](auto& consent) { consent.OnIntroShow(); });
        gameStateManager->gameAudioEventManager->SetMusicState(MusicState::None);
    }
}

void GDPRState::OnAction(GameAction gameAction, Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        return OnBack();
    case GameAction::Yes:
    case GameAction::No:
        // Sets the shared records before Submit reads them; the other order would write the old
        // choices.
        now->gdprUIController->ToggleAllProviders(gameAction == GameAction::Yes);
        return Submit(gameAction == GameAction::Yes);
    case GameAction::Ok:
        return Submit(true);
    case GameAction::PrivacyPolicyPressed:
        return OpenPrivacyPolicy(data.GetOr<std::string>(""));
    case GameAction::ToggleSetting:
        // The row sends its own record, and the new value is the opposite of the one it holds;
        // data of another kind is ignored.
        if (const auto provider = data.Record<GdprConsentProvider>())
            now->gdprUIController->ToggleProvider(*provider, !provider->isAccepted);
        return;
    case GameAction::SelectAll:
        return now->gdprUIController->ToggleAllProviders(true);
    case GameAction::DeselectAll:
        return now->gdprUIController->ToggleAllProviders(false);
    case GameAction::Open:
        Report([](auto& consent) { consent.OnIntroToPreferences(); });
        return SwitchScreen(GdprScreen::AdProvidersConsent);
    default:
        return BaseGameState::OnAction(gameAction, std::move(data));
    }
}

void GDPRState::OnBack() {
    if (now->currentGdprScreen == GdprScreen::Intro) return; // it needs an answer
    // A list opened from the question returns there, with its ticks kept in the records; one
    // opened from the settings leaves the state without a write.
    if (now->entryData->introScreen == GdprScreen::Intro)
        SwitchScreen(GdprScreen::Intro);
    else
        ChangeState(nullptr);
}

void GDPRState::OpenPrivacyPolicy(const std::string& providerId) {
    VqGameStateManager& game = *gameStateManager;
    // A row sends its provider's id, while the button of the page sends none and so opens the
    // default policy.
    if (providerId.empty())
        game.gridManager->OpenDefaultPrivacyPolicy();
    else
        VqGridManager::OpenProviderPrivacyPolicy(providerId);
    game.bqTracker->CreateBuilder("app-features", "privacy-policy-click", true)->SetP2(Tag()).Add();
}

void GDPRState::SwitchScreen(GdprScreen screen) {
    gameStateManager->sceneControllerManager->DissolvePicture();
    now->gdprUIController->ShowScreen(screen);
    now->currentGdprScreen = screen;
    if (screen == GdprScreen::AdProvidersConsent)
        Report([this](auto& consent) {
            consent.OnPreferencesShow(GetGdprConsentPluginMode(now->entryData->introScreen));
        });
}

void GDPRState::Submit(bool accepted) {
    // Stands outside Report, so that an exception while writing the choices is not swallowed and
    // the first state is not entered.
    gameStateManager->gdprConsentManager->SetGdprConsentProviders(now->providers);
    Report([&](auto& consent) {
        // OK on the list counts as finished preferences even with each tick off, since accepted
        // tells only which button was pressed. A No from either screen, or a Yes to the question,
        // goes to OnIntroDone.
        if (accepted && now->currentGdprScreen == GdprScreen::AdProvidersConsent)
            consent.OnPreferencesDone(GetGdprConsentPluginMode(now->entryData->introScreen), now->providers);
        else
            consent.OnIntroDone(accepted, now->providers);
    });
    gameStateManager->EnterFirstState();
}

}
