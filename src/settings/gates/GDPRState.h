#pragma once

#include "monetisation/gates/GdprConsentPlugin.h"
#include "monetisation/gates/GdprConsentProvider.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class GDPRUIController;

enum class GdprScreen : int { Intro, AdProvidersConsent };

/// Asks which advertisers may use the player's data. Nothing is written until the player accepts or submits.
class GDPRState : public BaseGameState {
public:
    /// How it begins; without it, with the question.
    struct GdprConsentData {
        bool hasNewProviders = false;
        GdprScreen introScreen = GdprScreen::Intro; // the settings begin with the list
    };

    using BaseGameState::BaseGameState;

    /// The question waits between the end of the running tutorial and the end of the builder's.
    bool CanOpen() const;
    bool TryOpen();
    /// For a question that the phone has asked for.
    std::shared_ptr<GdprConsentData> IntroData() const;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    static GdprConsentPlugin::Mode GetGdprConsentPluginMode(GdprScreen screen);
    void OnBack();
    void OpenPrivacyPolicy(const std::string& providerId);
    void SwitchScreen(GdprScreen screen);
    void Submit(bool accepted);
    /// A failure of analytics is logged, and never holds the player up.
    template <class F> void Report(F report);

    struct Progress {
        Engine::Ref<GDPRUIController> gdprUIController;
        std::shared_ptr<GdprConsentData> entryData;
        GdprScreen currentGdprScreen = GdprScreen::Intro;
        GdprConsentProviders providers;
    };
    Visit<Progress> now{*this};
};

}
