#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class PoolPrefabBase;
class PrefabPoolManager;

/// Learns that a pooled object has gone back to its pool.
class IPoolPrefabBaseLifecycleListener {
public:
    virtual void OnChildDespawn(PoolPrefabBase* obj) = 0;

protected:
    ~IPoolPrefabBaseLifecycleListener() = default;
};

/// The base of every template whose copies are made once, and then handed out and taken back.
class PoolPrefabBase : public Engine::Component {
public:
    /// The key of the pool. Every template has its own without content saying so, and its pool gives it to the copies.
    int hashId = static_cast<int>(InstanceId());
    /// How many copies are made up front when a world's templates are pooled.
    int poolCount = 1;

    /// Runs once, when the copy has been made. Switches it off.
    virtual void OnInstantiate();
    /// Runs each time the copy is handed out. Switches it on.
    virtual void OnSpawn(PrefabPoolManager* ppm);
    /// Runs each time the copy goes back. Switches it off and tells the listener.
    virtual void OnDeSpawn(PrefabPoolManager* ppm);

    /// The listener is told of one despawn. It has to withdraw before it is destroyed.
    void SetListener(IPoolPrefabBaseLifecycleListener* value) { listener = value; }

    static void Register();

private:
    IPoolPrefabBaseLifecycleListener* listener = nullptr;
};

}
