/*
 * Declares a list source over a vector of rows, whose index is the dataIndex that the list passes
 * to View. Count and Size answer for the layout, with one fixed height for all rows, and View
 * supplies the cells.
 */
#pragma once

#include <map>

#include "engine/interface/controls/RecyclingList.h"
#include "settings/gates/AdProviderCellView.h"

namespace Brenvik::Velmora {

/// The list of advertisers that ask for consent.
class AdProviderScrollViewController : public Engine::Component, public Engine::ListSource {
public:
    static constexpr float RowHeight = 115.5f;

    Engine::Ref<AdProviderCellView> cellTemplate;
    Engine::Ref<Engine::RecyclingList> scroller;

    void Init(const std::vector<std::shared_ptr<GdprConsentProvider>>& providers, VqGameStateManager& manager);
    void ToggleProvider(const std::string& id, bool accepted);
    // Reaches only rows that have a cell; the caller must set the other providers itself.
    void ToggleAllProvidersInView(bool accepted);

    int Count(Engine::RecyclingList&) override { return static_cast<int>(data.size()); }
    float Size(Engine::RecyclingList&, int) override { return RowHeight; }
    Engine::ListCell& View(Engine::RecyclingList& list, int dataIndex, int cellIndex) override;
    void WhenDestroyed() override;

    static void Register();

private:
    // Rows share their providers with the caller of Init, so a tick is seen there at once.
    std::vector<AdProviderScrollerData> data;
    std::map<std::string, Engine::Ref<AdProviderCellView>> providersById; // the rows that show them
    Engine::Wired<VqGameStateManager> gameStateManager;
};

}
