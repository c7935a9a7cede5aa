#pragma once

#include <memory>

#include "engine/interface/controls/ListCell.h"
#include "monetisation/gates/GdprConsentProvider.h"

namespace Engine {
class Text;
}

namespace Brenvik::Velmora {

class GameActionButton;
class VqGameStateManager;

struct AdProviderScrollerData {
    std::shared_ptr<GdprConsentProvider> provider;
};

/// A row of the list of advertisers, with a tick.
class AdProviderCellView : public Engine::ListCell {
public:
    void SetData(const AdProviderScrollerData& row, VqGameStateManager& manager);
    /// Sets the tick, and with it the consent of the row's advertiser.
    void CheckElement(bool accepted);
    void WhenDisabled() override;

    static void Register();

private:
    Engine::Ref<GameActionButton> providerButton, privacyPolicyButton;
    Engine::Ref<Engine::SceneObject> tick;
    Engine::Ref<Engine::Text> providerText;

    AdProviderScrollerData data;
};

}
