#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/config/ConfigListeners.h"
#include "engine/objects/Callbacks.h"
#include "engine/objects/List.h"
#include "engine/registry/Value.h"

namespace Brenvik {

class EventBus;
class GridManager;

/// What the dispatcher asks of the game's states.
class ConfigStates {
public:
    virtual ~ConfigStates() = default;
    /// Whether listeners can take a configuration now: there is no state yet, or the current one says so.
    virtual bool CanLoadGrid() const = 0;
    /// Calls it after each entry into a state.
    virtual void ListenToStateEnter(Engine::Callback<> callback) = 0;
};

/// Where the tables of items come from. Without a table the built-in one counts.
class ItemConfigSource {
public:
    virtual ~ItemConfigSource() = default;
    Engine::CallbackList<const std::string&, const std::shared_ptr<const ItemConfig>&> onItemConfigCacheUpdate;
};

/// Hands the remote configuration and the tables of items to their listeners, but only in states that can take a change
/// of configuration; what comes meanwhile waits for the next such state, the newest of each. A listener that throws is
/// logged, and the others still get theirs.
///
/// Listeners are never taken off: they live as long as the dispatcher.
class ConfigDispatcher : public Engine::Object {
public:
    Engine::Wired<ConfigStates> gameStateManager;
    Engine::Wired<GridManager> gridManager;
    Engine::Wired<ItemConfigSource> itemConfigurationManager;
    Engine::Wired<EventBus> eventBus;

    void Init();

    /// Throws if the listener is already registered.
    void AddGridListener(UpdateGridConfigListener* listener);
    /// Also hands over what is there, in any state.
    void AddGridListenerAndUpdate(UpdateGridConfigListener* listener);
    /// Hands over the item's table at once, or tells the listener to take the built-in one. Throws if the item already
    /// has this listener.
    void AddItemConfigListenerAndUpdate(UpdateItemConfigurationListener* listener, const std::string& itemId);

private:
    struct KeyDataConfigPair {
        std::string key;
        std::shared_ptr<const ItemConfig> config; // none: the built-in table
    };
    using Pairs = Engine::List<KeyDataConfigPair>;

    void OnGridReceived(Engine::Value);
    void OnItemCacheUpdate(const std::string& key, const std::shared_ptr<const ItemConfig>& config);
    void OnGameStateEnter();

    void DeliverGrid();
    void DeliverItemConfigs();
    static void Tell(UpdateGridConfigListener& listener, const Engine::Json& grid);
    static void Tell(UpdateItemConfigurationListener& listener, const KeyDataConfigPair& pair);

    Engine::List<UpdateGridConfigListener*> gridConfigListeners;
    std::map<std::string, Engine::List<UpdateItemConfigurationListener*>> itemConfigsListenersById;
    Pairs pendingItemConfigUpdates; // one of a key
    Pairs latestItemConfigs;
    bool isGridDirty = false;
};

}
