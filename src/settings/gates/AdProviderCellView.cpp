/*
 * Shows one advertiser in a list cell and turns presses on it into game actions. SetData fills the
 * cell and ties its buttons, CheckElement writes a choice into the provider and the tick together,
 * and WhenDisabled cuts the buttons loose again.
 */
#include "settings/gates/AdProviderCellView.h"

#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"

namespace Brenvik::Velmora {

void AdProviderCellView::SetData(const AdProviderScrollerData& row, VqGameStateManager& manager) {
    // Copies only the shared pointer, so the cell and the list change one and the same provider.
    data = row;
    providerText->SetText(data.provider->name);
    CheckElement(data.provider->isAccepted);
    providerButton->RegisterClick(manager, GameAction::ToggleSetting, data.provider);
    privacyPolicyButton->RegisterClick(manager, GameAction::PrivacyPolicyPressed, data.provider->id);
}

// Needs SetData first: until then there is no provider to write to.
void AdProviderCellView::CheckElement(bool accepted) {
    data.provider->isAccepted = accepted;
    tick->SetActive(accepted);
}

void AdProviderCellView::WhenDisabled() {
    if (providerButton) providerButton->UnregisterAll();
    if (privacyPolicyButton) privacyPolicyButton->UnregisterAll();
}

void AdProviderCellView::Register() {
    Engine::Class<AdProviderCellView, Engine::ListCell>("AdProviderCellView")
        .Field("ProviderButton", &AdProviderCellView::providerButton)
        .Field("PrivacyPolicyButton", &AdProviderCellView::privacyPolicyButton)
        .Field("Tick", &AdProviderCellView::tick)
        .Field("ProviderText", &AdProviderCellView::providerText);
}

}
