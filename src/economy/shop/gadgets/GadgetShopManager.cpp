/*
 * Keeps the list of gadget items for sale. Init fills it with defaults and then listens to the
 * configuration. Each update rebuilds the list from the entries and goes back to the defaults if
 * no entry is left.
 */
#include "economy/shop/gadgets/GadgetShopManager.h"

#include "core/config/ConfigDispatcher.h"
#include "core/util/Entries.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/shop/gadgets/GadgetShopItem.h"
#include "economy/shop/gadgets/ShopGadgetUIController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void GadgetShopManager::Init() {
    if (std::exchange(inited, true)) return;
    // Comes before the listener, so there are items even while no configuration has arrived.
    InitDefaultGadgets();
    configDispatcher->AddGridListenerAndUpdate(this);
}

void GadgetShopManager::UpdateGridConfig(const Json& grid) {
    InitGadgets(grid["ext"]["bIs"]);
    if (availableGadgets.empty()) InitDefaultGadgets();
}

// Appends without clearing, so it counts on an empty list.
void GadgetShopManager::InitDefaultGadgets() {
    for (const GadgetType type : gadgetsManager->GetAvailableGadgets())
        availableGadgets.push_back(std::make_shared<GadgetShopItem>(type));
}

void GadgetShopManager::InitGadgets(const Json& entries) {
    availableGadgets.clear();
    ForEachEntry(entries, "gadget packs", [this](const Json& entry) {
        if (!GadgetItemParser::IsGadgetItem(entry)) return;
        const GadgetShopItem item = GadgetItemParser::ParseFromGrid(entry);
        // The throw comes before the item is added, so an invalid one never gets into the list.
        if (const auto problem = item.Validate()) throw ArgumentError(*problem);
        // A valid item may still be for a gadget that isn't available; it is left out without an
        // error.
        if (gadgetsManager->GetAvailableGadgets().Contains(item.gadgetType))
            availableGadgets.push_back(std::make_shared<GadgetShopItem>(item));
    });
}

void GadgetShopManager::RefreshGadgets() const {
    for (const auto& item : availableGadgets)
        if (item->shopGadgetController) item->shopGadgetController->Refresh();
}

}
