/*
 * Keeps the live shop items in step with the grid, picks those to show, and reports what happens
 * to them. A grid comes from `Init` or from a `GridChanged` event; its entries are read by
 * `parserHelper` and get their handlers from `handlerFactory`. All collaborators have to be set
 * before `Init`, which may build items at once.
 */
#include "monetisation/shop/ShopItemManager.h"

#include "core/analytics/BigQueryTracker.h"
#include "core/analytics/DummyBigQueryEventBuilder.h"
#include "core/config/GridManager.h"
#include "core/events/EventBus.h"
#include "core/util/Entries.h"
#include "monetisation/shop/ShopItemHandlerFactory.h"
#include "monetisation/shop/ShopItemParser.h"

namespace Brenvik::Velmora {

using Engine::Json;

void ShopItemManager::Init() {
    eventBus->AddListener(CommonEvent::GridChanged, this, &ShopItemManager::InitItemsFromGridEventData);
    // The test document replaces the grid only at the start; a later event brings its own.
    const Json test = SaleEntry::TestDocument(TestDataPrefKey);
    InitItemsFromGridData(test.Exists() ? test : gridManager->JsonData());
}

void ShopItemManager::InitItemsFromGridEventData(Engine::Value grid) {
    // An event without a JSON document leaves the present items as they are.
    if (const auto document = grid.Record<Json>()) InitItemsFromGridData(*document);
}

void ShopItemManager::InitItemsFromGridData(const Json& grid) { InitItems(grid["ext"]["sIts"]); }

void ShopItemManager::InitItems(const Json& entries) {
    // Noted before the list is emptied. Listeners hear of every rebuild except one that goes from
    // no items to none.
    const bool hadItems = !availableItems.empty();
    availableItems.DestroyAll();
    ForEachEntry(entries, "shop items", [this](const Json& entry) { AddItem(entry); });
    if (hadItems || !availableItems.empty()) onShopItemsChange();
}

void ShopItemManager::AddItem(const Json& entry) {
    // An unknown type or an invalid item throws here, before a handler exists. Packs aren't looked
    // up yet; `FindActiveItems` does that on request.
    const auto [item, parser] = parserHelper->ReadValid({entry, false});
    // An entry whose id is already listed ends the earlier handler and takes its place in the
    // order.
    availableItems.AddUniqueById(handlerFactory->CreateHandler(item, parser));
}

ShopItemHandlerList ShopItemManager::FindActiveItems(std::span<const std::string_view> types, std::string_view screenId,
                                                     bool onlyValid, bool withPartnerFilter) const {
    ShopItemHandlerList found;
    for (const auto& handler : availableItems) {
        if (!handler->IsAnyTypeSupported(types) || !handler->MatchesScreenId(screenId)) continue;
        // `Revalidate` returns the reason against selling, so a value means skip. It looks
        // everything up anew, which changes the handlers' caches although this method is const.
        if (onlyValid && handler->Revalidate()) continue;
        if (!withPartnerFilter || DMCanShow(handler.get())) found.push_back(handler);
    }
    return found;
}

void ShopItemManager::Report(const char* eventId, bool isForced, const std::string& stateName,
                             const std::function<void(IBigQueryEventBuilder*)>& fill) {
    const auto event = bqTracker->CreateBuilder("shop-item", eventId, isForced);
    event->SetP1(stateName);
    // For the dummy builder `fill` gets null, which spares handlers from turning the item into
    // text. It is still called, because `OnProcessComplete` must drop the reward data even when no
    // event is recorded.
    fill(event == DummyBigQueryEventBuilder::Instance() ? nullptr : event.get());
    event->Add();
}

void ShopItemManager::OnItemShow(ShopItemHandler& handler, const std::string& stateName) {
    Report("item-show", false, stateName, [&](auto* event) { handler.OnShow(event); });
}

void ShopItemManager::OnItemProcessStart(ShopItemHandler& handler, const std::string& stateName) {
    Report("item-click", false, stateName, [&](auto* event) { handler.OnProcessStart(event); });
}

void ShopItemManager::OnItemProcessComplete(ShopItemHandler& handler, const std::string& stateName) {
    Report("item-complete", true, stateName, [&](auto* event) { handler.OnProcessComplete(event); });
}

}
