#pragma once

#include "engine/objects/List.h"
#include "run/placeables/pools/PoolPrefabBase.h"

namespace Brenvik::Velmora {

/// One template and its copies. Each copy is either free or used; taking and returning one allocates nothing.
class PrefabPool {
public:
    /// The template, which is never handed out itself.
    Engine::Ref<PoolPrefabBase> prefabSource;

    /// Makes `count` copies under `root`, where `keepAsPrefabSource` moves the template too. False without a template.
    bool Initialize(PoolPrefabBase* ppb, int count, Engine::Transform* root, bool keepAsPrefabSource);
    /// Hands out the copy that came back last. An empty pool logs an error and grows; in development builds it throws.
    PoolPrefabBase* New(PrefabPoolManager* ppm);
    /// Takes a copy back and puts it under `root`. One that wasn't handed out is logged as an error.
    void Delete(PoolPrefabBase* inst, PrefabPoolManager* ppm, Engine::Transform* root);

    int FreeCount() const { return free.Count(); }
    int UsedCount() const { return used.Count(); }
    int TotalCount() const { return FreeCount() + UsedCount(); }
    /// The name with the total, used and free counts: "Coin T10-U3:F7".
    std::string ToString() const;

private:
    PoolPrefabBase& MakeCopy(Engine::Transform* parent) const;

    Engine::List<Engine::Ref<PoolPrefabBase>> free, used;
};

}
