/*
 * Feeds a recycling list with one row for each provider and passes ticks on to the rows that have
 * a cell. Init must come first, since View needs its rows and its manager. View notes which cell
 * shows which id, and the toggles go through that map, so a provider without a cell is not changed
 * here.
 */
#include "settings/gates/AdProviderScrollViewController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void AdProviderScrollViewController::Init(const std::vector<std::shared_ptr<GdprConsentProvider>>& providers,
                                          VqGameStateManager& manager) {
    gameStateManager = &manager;
    data.clear();
    // View fills the map again as the list asks for rows; old entries would name cells of the
    // former providers.
    providersById.clear();
    for (auto& provider : providers) data.push_back({provider});
    scroller->SetSource(this);
    scroller->Reload();
    scroller->JumpTo(0, 0.5f, 0.5f);
}

Engine::ListCell& AdProviderScrollViewController::View(Engine::RecyclingList& list, int dataIndex, int) {
    auto& view = dynamic_cast<AdProviderCellView&>(list.GetView(*cellTemplate));
    // The row that this view showed before is out of sight now.
    std::erase_if(providersById, [&](auto& shown) { return shown.second == &view; });
    const AdProviderScrollerData& row = data[static_cast<size_t>(dataIndex)];
    view.SetData(row, *gameStateManager);
    // A second provider with the same id would take this entry over, and ToggleProvider would then
    // reach only the later cell.
    providersById[row.provider->id] = &view;
    return view;
}

void AdProviderScrollViewController::ToggleProvider(const std::string& id, bool accepted) {
    if (auto shown = providersById.find(id); shown != providersById.end() && shown->second)
        shown->second->CheckElement(accepted);
}

void AdProviderScrollViewController::ToggleAllProvidersInView(bool accepted) {
    for (auto& [id, view] : providersById)
        if (view) view->CheckElement(accepted);
}

void AdProviderScrollViewController::WhenDestroyed() {
    // The list was given this object as its source, and must not ask it for rows after its end.
    if (scroller) scroller->SetSource(nullptr);
}

void AdProviderScrollViewController::Register() {
    Engine::Class<AdProviderScrollViewController, Engine::Component>("AdProviderScrollViewController")
        .Field("CellTemplate", &AdProviderScrollViewController::cellTemplate)
        .Field("Scroller", &AdProviderScrollViewController::scroller);
}

}
