/*
 * Sits between the sources of configuration and their listeners, and holds changes back until the
 * game state allows them. A changed grid is remembered as a flag, since its document can be read
 * from the grid manager at delivery; item tables are queued as pairs of key and table. Both the
 * arrival of a change and the entry into a state can start a delivery. Init has to run after the
 * wired members are set, because it subscribes to three of them.
 */
#include "core/config/ConfigDispatcher.h"

#include "core/config/GridManager.h"
#include "core/config/ItemConfig.h"
#include "core/events/EventBus.h"
#include "core/logging/KvLog.h"
#include "core/util/Assert.h"
#include "engine/base/Trace.h"

namespace Brenvik {

using namespace Engine;

namespace {

constexpr const char* ConfigDispatcherTag = "ConfigDispatcher";

// Linear search by key; gives the end of the list when the key is absent.
template <class T> auto FindKey(List<T>& pairs, const std::string& key) {
    return std::find_if(pairs.begin(), pairs.end(), [&](const T& pair) { return pair.key == key; });
}

}

void ConfigDispatcher::Init() {
    eventBus->AddListener(CommonEvent::GridChanged, this, &ConfigDispatcher::OnGridReceived);
    gameStateManager->ListenToStateEnter({this, &ConfigDispatcher::OnGameStateEnter});
    itemConfigurationManager->onItemConfigCacheUpdate.Add(this, &ConfigDispatcher::OnItemCacheUpdate);
}

void ConfigDispatcher::AddGridListener(UpdateGridConfigListener* listener) {
    Assert::State(!gridConfigListeners.Contains(listener), "Listener already defined: {0}",
                  ReadableName(typeid(*listener)));
    gridConfigListeners.push_back(listener);
}

void ConfigDispatcher::AddGridListenerAndUpdate(UpdateGridConfigListener* listener) {
    AddGridListener(listener);
    // The waiting flag is left alone, so a listener added while a grid is held back gets it now
    // and once more at the next delivery.
    if (gridManager->Ready()) Tell(*listener, gridManager->JsonData());
}

void ConfigDispatcher::AddItemConfigListenerAndUpdate(UpdateItemConfigurationListener* listener,
                                                      const std::string& itemId) {
    // Creates the item's entry if needed. DeliverItemConfigs takes the presence of this entry as
    // the sign that somebody listens.
    auto& listeners = itemConfigsListenersById[itemId];
    Assert::State(!listeners.Contains(listener), "Registering listener {0} for {1} multiple times ",
                  ReadableName(typeid(*listener)), itemId);
    listeners.push_back(listener);

    auto latest = FindKey(latestItemConfigs, itemId);
    if (latest == latestItemConfigs.end()) return Tell(*listener, {itemId, nullptr});
    // A copy, because the listener may cause changes to the list while it is being told, and an
    // iterator into it would no longer hold.
    auto pair = *latest;
    if (auto pending = FindKey(pendingItemConfigUpdates, itemId); pending != pendingItemConfigUpdates.end())
        pendingItemConfigUpdates.erase(pending);
    Tell(*listener, pair);
}

void ConfigDispatcher::OnGridReceived(Value) {
    // A grid that can be delivered now also clears the flag of an earlier one that was held back.
    isGridDirty = !gameStateManager->CanLoadGrid();
    if (!isGridDirty) DeliverGrid();
}

void ConfigDispatcher::OnItemCacheUpdate(const std::string& key, const std::shared_ptr<const ItemConfig>& config) {
    KeyDataConfigPair pair{key, config};
    // Say a table with url A is known. The same url again is no news, nor is a null table, but the
    // null is stored as the latest; if A then comes back, it is news and is queued again. The
    // first word about a key is always news, even a null one.
    bool isNews = true;
    if (auto latest = FindKey(latestItemConfigs, key); latest == latestItemConfigs.end()) {
        latestItemConfigs.push_back(pair);
    } else {
        // Falling back to the built-in table after a real one is no news.
        isNews = config && (!latest->config || latest->config->url != config->url);
        *latest = pair;
    }

    // An entry that still waits is overwritten even when the change is no news, otherwise
    // listeners would later get an outdated table. This also keeps one entry for each key.
    if (auto pending = FindKey(pendingItemConfigUpdates, key); pending != pendingItemConfigUpdates.end())
        *pending = pair;
    else if (isNews)
        pendingItemConfigUpdates.push_back(pair);

    if (gameStateManager->CanLoadGrid()) DeliverItemConfigs();
}

void ConfigDispatcher::OnGameStateEnter() {
    if (!gameStateManager->CanLoadGrid()) return;
    // The flag is cleared before the delivery, so a state change caused by a listener doesn't
    // start the same delivery again.
    if (std::exchange(isGridDirty, false)) DeliverGrid();
    DeliverItemConfigs();
}

void ConfigDispatcher::DeliverGrid() {
    if (!gridManager->Ready()) return;
    // Listeners that are added meanwhile get it too.
    for (int i = 0; i < gridConfigListeners.Count(); ++i) Tell(*gridConfigListeners[i], gridManager->JsonData());
}

void ConfigDispatcher::DeliverItemConfigs() {
    // Listeners may register others and so change the list. What nobody listens to stays.
    auto hasListeners = [&](const KeyDataConfigPair& pair) { return itemConfigsListenersById.contains(pair.key); };
    // The search starts afresh each round because telling listeners can change the queue.
    for (;;) {
        auto next = std::find_if(pendingItemConfigUpdates.begin(), pendingItemConfigUpdates.end(), hasListeners);
        if (next == pendingItemConfigUpdates.end()) return;
        auto pair = *next;
        // Taken out before anyone is told, so an update for the same key that arrives meanwhile is
        // queued as a new entry and handled in a later round.
        pendingItemConfigUpdates.erase(next);
        auto& listeners = itemConfigsListenersById[pair.key];
        for (int i = 0; i < listeners.Count(); ++i) Tell(*listeners[i], pair);
    }
}

void ConfigDispatcher::Tell(UpdateGridConfigListener& listener, const Json& grid) {
    try {
        listener.UpdateGridConfig(grid);
    } catch (const std::exception& exception) {
        KvLog::ErrorT(ConfigDispatcherTag, exception, "{0} failed to take the configuration",
                      ReadableName(typeid(listener)));
    }
}

// A pair without a table becomes the call for the built-in one. Exceptions stop here, so the loops
// above go on to the next listener.
void ConfigDispatcher::Tell(UpdateItemConfigurationListener& listener, const KeyDataConfigPair& pair) {
    try {
        if (pair.config)
            listener.UpdateItemConfig(*pair.config);
        else
            listener.UpdateItemConfigToDefault(pair.key);
    } catch (const std::exception& exception) {
        KvLog::ErrorT(ConfigDispatcherTag, exception, "{0} failed to take the table {1}",
                      ReadableName(typeid(listener)), pair.key);
    }
}

}
