#pragma once

#include "engine/content/Held.h"
#include "run/placeables/pools/PoolPrefabBase.h"

namespace Brenvik::Velmora {

/// One template and its copies. Each copy is either free or used. They are made one after the other, or when one is
/// needed; from then on, taking and returning one allocates nothing.
class PrefabPool {
public:
    /// The template, which is never handed out itself.
    Engine::Held<PoolPrefabBase> prefabSource;

    /// Owes `count` copies, and `keepAsPrefabSource` moves the template under `root`. False without a template.
    bool Initialize(PoolPrefabBase* ppb, int count, Engine::Transform* root, bool keepAsPrefabSource);
    /// Makes one of the copies that it owes under `root`, and gives the number of its objects; 0 if it owes none.
    int MakeOwed(Engine::Transform* root);
    /// Hands out the copy that came back last. An empty pool logs an error and grows; in development builds it throws.
    PoolPrefabBase* New(PrefabPoolManager* ppm);
    /// Takes a copy back and puts it under `root`. One that wasn't handed out is logged as an error.
    void Delete(PoolPrefabBase* inst, PrefabPoolManager* ppm, Engine::Transform* root);

    int FreeCount() const { return free.Count() + owed; }
    int UsedCount() const { return used.Count(); }
    int TotalCount() const { return FreeCount() + UsedCount(); }
    /// The name with the total, used and free counts: "Coin T10-U3:F7".
    std::string ToString() const;

private:
    PoolPrefabBase& MakeCopy(Engine::Transform* parent) const;

    Engine::List<Engine::Ref<PoolPrefabBase>> free, used;
    int owed = 0;
};

}
