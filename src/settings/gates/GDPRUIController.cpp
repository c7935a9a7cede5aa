/*
 * Shows the two consent pages and carries ticks from GDPRState to the provider records. OnEnter
 * must come before ShowScreen, which builds the list from the stored providers. The records are
 * shared with the state, so a toggle made here needs no way back to it: Submit there finds it in
 * place.
 */
#include "settings/gates/GDPRUIController.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "settings/gates/AdProviderScrollViewController.h"

namespace Brenvik::Velmora {

void GDPRUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    VqGameStateManager& game = *gameStateManager;
    // Sent without an id, which GDPRState takes as a wish for the default policy.
    buttonPrivacyPolicy->RegisterClick(game, GameAction::PrivacyPolicyPressed);
    buttonYes->RegisterClick(game, GameAction::Yes);
    buttonMoreInfo->RegisterClick(game, GameAction::Open);
    buttonSelectAll->RegisterClick(game, GameAction::SelectAll);
    buttonDeselectAll->RegisterClick(game, GameAction::DeselectAll);
    buttonSubmit->RegisterClick(game, GameAction::Ok);
    buttonClose->RegisterClick(game, GameAction::Close);
}

void GDPRUIController::OnEnter(const GDPRState::GdprConsentData& data, GdprConsentProviders shownProviders) {
    providers = std::move(shownProviders);
    // One of these two texts shows, by whether there are new providers, and one of the next two,
    // by the page that the visit begins with.
    updatedTextObject->SetActive(data.hasNewProviders);
    freshInstallTextObject->SetActive(!data.hasNewProviders);
    fromSettingsProvidersTextObject->SetActive(data.introScreen == GdprScreen::AdProvidersConsent);
    fromInitialConsentProvidersTextObject->SetActive(data.introScreen == GdprScreen::Intro);
    // Comes after the providers are stored, since a visit that begins with the list hands them to
    // Init at once.
    ShowScreen(data.introScreen);
}

void GDPRUIController::ShowScreen(GdprScreen screen) {
    const bool showsList = screen == GdprScreen::AdProvidersConsent;
    buttonSubmit->mustBeMeant = true; // it lies where the other page has a button
    for (auto& object : introScreenObjects) object->SetActive(!showsList);
    for (auto& object : providersScreenObjects) object->SetActive(showsList);
    // Filled again each time the list is shown, so rows take their ticks from the records, and the
    // list begins at its first row.
    if (showsList) adProvidersScrollViewController->Init(providers, *gameStateManager);
}

void GDPRUIController::ToggleProvider(const GdprConsentProvider& provider, bool on) {
    buttonSubmit->mustBeMeant = false; // who ticks has seen the list, and may save at once
    // The row's cell writes the record, so this reaches only a provider that has one; the press
    // that leads here comes from such a row.
    adProvidersScrollViewController->ToggleProvider(provider.id, on);
}

void GDPRUIController::ToggleAllProviders(bool on) {
    buttonSubmit->mustBeMeant = false;
    adProvidersScrollViewController->ToggleAllProvidersInView(on);
    // The list changes only rows with a cell, so this loop sets the rest; SetData reads the flag
    // when they come into view.
    for (const auto& provider : providers) provider->isAccepted = on;
}

void GDPRUIController::Register() {
    using This = GDPRUIController;
    Engine::Class<This, OffsetedUIController>("GDPRUIController")
        .Field("ButtonPrivacyPolicy", &This::buttonPrivacyPolicy)
        .Field("ButtonYes", &This::buttonYes)
        .Field("ButtonMoreInfo", &This::buttonMoreInfo)
        .Field("ButtonSelectAll", &This::buttonSelectAll)
        .Field("ButtonDeselectAll", &This::buttonDeselectAll)
        .Field("ButtonSubmit", &This::buttonSubmit)
        .Field("ButtonClose", &This::buttonClose)
        .Field("IntroScreenObjects", &This::introScreenObjects)
        .Field("ProvidersScreenObjects", &This::providersScreenObjects)
        .Field("UpdatedTextObject", &This::updatedTextObject)
        .Field("FreshInstallTextObject", &This::freshInstallTextObject)
        .Field("FromSettingsProvidersTextObject", &This::fromSettingsProvidersTextObject)
        .Field("FromInitialConsentProvidersTextObject", &This::fromInitialConsentProvidersTextObject)
        .Field("AdProvidersScrollViewController", &This::adProvidersScrollViewController);
}

}
