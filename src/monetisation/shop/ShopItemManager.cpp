#include "monetisation/shop/ShopItemManager.h"

#include "core/analytics/BigQueryTracker.h"
#include "core/analytics/DummyBigQueryEventBuilder.h"
#include "core/config/GridManager.h"
#include "core/events/EventBus.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/BuildConfig.h"
#include "core/util/Entries.h"
#include "engine/values/Format.h"
#include "monetisation/shop/ShopItemHandlerFactory.h"
#include "monetisation/shop/ShopItemParser.h"

namespace Brenvik::Velmora {

using Engine::Json;

std::shared_ptr<ShopItemHandler> ShopItemHandlerList::AddUniqueById(std::shared_ptr<ShopItemHandler> handler) {
    for (auto& other : *this)
        if (other->shopItem->id == handler->shopItem->id) return std::exchange(other, std::move(handler));
    push_back(std::move(handler));
    return nullptr;
}

void ShopItemManager::Init() {
    eventBus->AddListener(CommonEvent::GridChanged, this, &ShopItemManager::InitItemsFromGridEventData);
    if (!InitItemsFromTestData()) InitItemsFromGridData(gridManager->JsonData());
}

bool ShopItemManager::InitItemsFromTestData() {
    if (BuildConfig::IsRelease()) return false;
    const Json document = UserPrefs::GetJson(TestDataPrefKey);
    if (document.Exists()) InitItemsFromGridData(document);
    return document.Exists();
}

void ShopItemManager::InitItemsFromGridEventData(Engine::Value grid) {
    if (const auto document = grid.Record<Json>()) InitItemsFromGridData(*document);
}

void ShopItemManager::InitItemsFromGridData(const Json& grid) { InitItems(grid["ext"]["sIts"]); }

void ShopItemManager::InitItems(const Json& entries) {
    const bool hadItems = !availableItems.empty();
    DestroyAllAvailableItems();
    ForEachEntry(entries, "shop items", [this](const Json& entry) { AddItem(entry); });
    if (hadItems || !availableItems.empty()) onShopItemsChange();
}

void ShopItemManager::AddItem(const Json& entry) {
    const ShopItemParser* parser = parserHelper->GetOrCreateGridParser(entry);
    if (!parser) throw Engine::ArgumentError("Unknown type");
    const auto item = parser->ParseFromGrid(entry);
    if (const auto mistake = item->Validate()) throw Engine::ArgumentError(*mistake);
    if (const auto replaced = availableItems.AddUniqueById(handlerFactory->CreateHandler(item, *parser)))
        replaced->OnDestroy();
}

void ShopItemManager::DestroyAllAvailableItems() {
    for (const auto& handler : availableItems) handler->OnDestroy();
    availableItems.clear();
}

bool ShopItemManager::IsAnyItemTypeSupported(const ShopItemHandler& handler, std::span<const std::string_view> types) {
    return types.empty() || std::ranges::any_of(types, [&](auto type) { return handler.IsTypeSupported(type); });
}

ShopItemHandlerList ShopItemManager::FindActiveItems(std::span<const std::string_view> types, std::string_view screenId,
                                                     bool onlyValid, bool withPartnerFilter) const {
    ShopItemHandlerList found;
    for (const auto& handler : availableItems) {
        if (!IsAnyItemTypeSupported(*handler, types) || !handler->MatchesScreenId(screenId)) continue;
        if (onlyValid && handler->Revalidate()) continue;
        if (!withPartnerFilter || DMCanShow(handler.get())) found.push_back(handler);
    }
    return found;
}

void ShopItemManager::Report(const char* eventId, bool isForced, const std::string& stateName,
                             const std::function<void(IBigQueryEventBuilder*)>& fill) {
    const auto event = bqTracker->CreateBuilder("shop-item", eventId, isForced);
    event->SetP1(stateName);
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
