/*
 * Declares a screen whose scene objects are kept in two lists, one for the intro page and one for
 * the providers page. OnEnter() brings in the consent data and the providers to show, ShowScreen()
 * takes the page wanted, and the two toggles take a tick for one provider or for all.
 */
#pragma once

#include "screens/fitting/OffsetedUIController.h"
#include "settings/gates/GDPRState.h"

namespace Brenvik::Velmora {

// Only references to these two are held here, so their names are enough for this header.
class AdProviderScrollViewController;
class GameActionButton;

/// The two pages of consent: the question, and the list of advertisers.
class GDPRUIController : public OffsetedUIController {
public:
    void OnAwake() override;
    /// The ticks change these providers in place.
    void OnEnter(const GDPRState::GdprConsentData& data, GdprConsentProviders shownProviders);
    void ShowScreen(GdprScreen screen);
    void ToggleProvider(const GdprConsentProvider& provider, bool on);
    void ToggleAllProviders(bool on);

    static void Register();

private:
    Engine::Ref<GameActionButton> buttonPrivacyPolicy, buttonYes, buttonMoreInfo;
    Engine::Ref<GameActionButton> buttonSelectAll, buttonDeselectAll, buttonSubmit, buttonClose;
    Engine::List<Engine::Ref<Engine::SceneObject>> introScreenObjects, providersScreenObjects;
    Engine::Ref<Engine::SceneObject> updatedTextObject, freshInstallTextObject;
    Engine::Ref<Engine::SceneObject> fromSettingsProvidersTextObject, fromInitialConsentProvidersTextObject;
    Engine::Ref<AdProviderScrollViewController> adProvidersScrollViewController;

    GdprConsentProviders providers;
};

}
