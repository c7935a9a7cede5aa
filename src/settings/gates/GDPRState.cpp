#include "settings/gates/GDPRState.h"

#include "core/logging/KvLog.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/audio/MusicState.h"
#include "monetisation/gates/GdprConsentManager.h"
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

bool GDPRState::TryOpen() { return CanOpen() && gameStateManager->ChangeStateDirect(this, IntroData()); }

std::shared_ptr<GDPRState::GdprConsentData> GDPRState::IntroData() const {
    auto intro = std::make_shared<GdprConsentData>();
    intro->hasNewProviders =
        gameStateManager->gdprConsentManager->CurrentShowType() == GdprConsentPlugin::ShowType::ShowUpdated;
    return intro;
}

GdprConsentPlugin::Mode GDPRState::GetGdprConsentPluginMode(GdprScreen screen) {
    return screen == GdprScreen::Intro ? GdprConsentPlugin::Mode::Main : GdprConsentPlugin::Mode::Manual;
}

void GDPRState::OnEnter(BaseGameState* previousState, Value data) {
    BaseGameState::OnEnter(previousState, data);
    const auto asked = data.Record<GdprConsentData>();
    if (!asked && entryData) return; // a pop-up has covered it, as the answer to a sign-in does
    gdprUIController = &dynamic_cast<GDPRUIController&>(*uiController);
    entryData = asked ? asked : IntroData();

    currentGdprScreen = entryData->introScreen;
    const auto mode = GetGdprConsentPluginMode(currentGdprScreen);
    providers = gameStateManager->gdprConsentManager->GetGdprConsentProviders(mode);
    gdprUIController->OnEnter(*entryData, providers);
    if (currentGdprScreen == GdprScreen::AdProvidersConsent) {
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
        gdprUIController->ToggleAllProviders(gameAction == GameAction::Yes);
        return Submit(gameAction == GameAction::Yes);
    case GameAction::Ok:
        return Submit(true);
    case GameAction::PrivacyPolicyPressed:
        return OpenPrivacyPolicy(data.GetOr<std::string>(""));
    case GameAction::ToggleSetting:
        if (const auto provider = data.Record<GdprConsentProvider>())
            gdprUIController->ToggleProvider(*provider, !provider->isAccepted);
        return;
    case GameAction::SelectAll:
        return gdprUIController->ToggleAllProviders(true);
    case GameAction::DeselectAll:
        return gdprUIController->ToggleAllProviders(false);
    case GameAction::Open:
        Report([](auto& consent) { consent.OnIntroToPreferences(); });
        return SwitchScreen(GdprScreen::AdProvidersConsent);
    default:
        return BaseGameState::OnAction(gameAction, std::move(data));
    }
}

void GDPRState::OnBack() {
    if (currentGdprScreen == GdprScreen::Intro) return; // it needs an answer
    if (entryData->introScreen == GdprScreen::Intro)
        SwitchScreen(GdprScreen::Intro);
    else
        ChangeState(nullptr);
}

void GDPRState::OpenPrivacyPolicy(const std::string& providerId) {
    VqGameStateManager& game = *gameStateManager;
    if (providerId.empty())
        game.gridManager->OpenDefaultPrivacyPolicy();
    else
        VqGridManager::OpenProviderPrivacyPolicy(providerId);
    game.bqTracker->CreateBuilder("app-features", "privacy-policy-click", true)->SetP2(Tag()).Add();
}

void GDPRState::SwitchScreen(GdprScreen screen) {
    gdprUIController->ShowScreen(screen);
    currentGdprScreen = screen;
    if (screen == GdprScreen::AdProvidersConsent)
        Report([this](auto& consent) { consent.OnPreferencesShow(GetGdprConsentPluginMode(entryData->introScreen)); });
}

void GDPRState::Submit(bool accepted) {
    gameStateManager->gdprConsentManager->SetGdprConsentProviders(providers);
    Report([&](auto& consent) {
        if (accepted && currentGdprScreen == GdprScreen::AdProvidersConsent)
            consent.OnPreferencesDone(GetGdprConsentPluginMode(entryData->introScreen), providers);
        else
            consent.OnIntroDone(accepted, providers);
    });
    gameStateManager->EnterFirstState();
}

}
