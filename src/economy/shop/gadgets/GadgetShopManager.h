#pragma once

#include <memory>

#include "core/config/ConfigListeners.h"
#include "engine/objects/List.h"
#include "engine/objects/Ref.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class GadgetsManager;
struct GadgetShopItem;

/// The gadgets that the shop sells: those of the remote configuration, or else one item for each available gadget.
class GadgetShopManager : public UpdateGridConfigListener {
public:
    using Items = Engine::List<std::shared_ptr<GadgetShopItem>>;
    static constexpr const char* Tag = "GadgetShopManager";

    GadgetShopManager(GadgetsManager& gadgetsManager, ConfigDispatcher& configDispatcher)
        : gadgetsManager(&gadgetsManager), configDispatcher(&configDispatcher) {}

    /// Only the first call counts.
    void Init();
    void UpdateGridConfig(const Engine::Json& grid) override;

    /// All are valid. A fresh configuration makes new items.
    Items FindActiveGadgets() const { return availableGadgets; }
    /// The cards that show the items show the player's stock anew.
    void RefreshGadgets() const;

private:
    void InitDefaultGadgets();
    void InitGadgets(const Engine::Json& entries);

    Engine::Wired<GadgetsManager> gadgetsManager;
    Engine::Wired<ConfigDispatcher> configDispatcher;
    bool inited = false;
    Items availableGadgets;
};

}
