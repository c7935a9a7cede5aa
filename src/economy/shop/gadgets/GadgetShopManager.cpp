#include "economy/shop/gadgets/GadgetShopManager.h"

#include "core/config/ConfigDispatcher.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/shop/gadgets/GadgetShopItem.h"
#include "economy/shop/gadgets/ShopGadgetUIController.h"
#include "engine/base/Log.h"
#include "engine/values/Format.h"

namespace Brenvik::Velmora {

using namespace Engine;

void GadgetShopManager::Init() {
    if (std::exchange(inited, true)) return;
    InitDefaultGadgets();
    configDispatcher->AddGridListenerAndUpdate(this);
}

void GadgetShopManager::UpdateGridConfig(const Json& grid) {
    InitGadgets(grid["ext"]["bIs"]);
    if (availableGadgets.empty()) InitDefaultGadgets();
}

void GadgetShopManager::InitDefaultGadgets() {
    for (const GadgetType type : gadgetsManager->GetAvailableGadgets())
        availableGadgets.push_back(std::make_shared<GadgetShopItem>(type));
}

void GadgetShopManager::InitGadgets(const Json& entries) {
    const auto refuse = [](const std::string& problem) {
        Log::Warning(Format("{0}: an item is left out: {1}", Tag, problem));
    };
    availableGadgets.clear();
    for (const Json& entry : entries.Items()) {
        if (!GadgetItemParser::IsGadgetItem(entry)) continue;
        try {
            const GadgetShopItem item = GadgetItemParser::ParseFromGrid(entry);
            if (const auto problem = item.Validate())
                refuse(*problem);
            else if (gadgetsManager->GetAvailableGadgets().Contains(item.gadgetType))
                availableGadgets.push_back(std::make_shared<GadgetShopItem>(item));
        } catch (const ArgumentOutOfRangeError& error) {
            refuse(error.what());
        }
    }
}

void GadgetShopManager::RefreshGadgets() const {
    for (const auto& item : availableGadgets)
        if (item->shopGadgetController) item->shopGadgetController->Refresh();
}

}
