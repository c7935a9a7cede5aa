/*
 * Makes copies of one template and moves them between a free and a used list. Initialize only
 * notes how many copies are owed; MakeOwed builds them one at a time, and New has one built when
 * the free list is empty. Delete brings a copy back to the end of the free list, from which New
 * takes the next.
 */
#include "run/placeables/pools/PrefabPool.h"

#include "core/logging/KvLog.h"
#include "core/util/BuildConfig.h"
#include "run/placeables/pools/PrefabPoolManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

bool PrefabPool::Initialize(PoolPrefabBase* ppb, int count, Transform* root, bool keepAsPrefabSource) {
    prefabSource = ppb;
    if (!ppb) return false;
    // Both lists get room for every copy, as all may be free or all in use at once.
    free.reserve(static_cast<size_t>(std::max(count, 0)));
    used.reserve(free.capacity());
    owed = std::max(count, 0);
    if (keepAsPrefabSource) ppb->GetTransform().SetParent(root);
    return true;
}

static int CountObjects(const Transform& tree) {
    int count = 1;
    for (int i = 0; i < tree.ChildCount(); ++i) count += CountObjects(tree.Child(i));
    return count;
}

// The count includes the copy's root, so it is at least 1 for a copy made, and New can read 0 as
// nothing owed.
int PrefabPool::MakeOwed(Transform* root) {
    if (owed == 0) return 0;
    --owed;
    return CountObjects(free.emplace_back(&MakeCopy(root))->GetTransform());
}

PoolPrefabBase& PrefabPool::MakeCopy(Transform* parent) const {
    PoolPrefabBase& copy = Instantiate(*prefabSource, parent);
    copy.hashId = prefabSource->hashId;
    copy.OnInstantiate();
    copy.GetObject().SetActive(false);
    return copy;
}

PoolPrefabBase* PrefabPool::New(PrefabPoolManager* ppm) {
    if (free.empty() && !MakeOwed(&ppm->GetTransform())) {
        if (!prefabSource) throw InvalidOperationError("Pool PrefabSource is null");
        // Written before the pool grows, so it shows the exhausted counts, such as T10-U10:F0.
        const std::string message = "Pool too small: " + ToString();
        if (BuildConfig::IsDevel()) throw InvalidOperationError(message);
        KvLog::Error("{0}", message);
        free.push_back(&MakeCopy(&ppm->GetTransform()));
    }
    PoolPrefabBase* instance = free.back();
    free.pop_back();
    if (!instance) throw InvalidOperationError("Pool instance is null: " + ToString());
    used.push_back(instance);
    instance->OnSpawn(ppm);
    return instance;
}

void PrefabPool::Delete(PoolPrefabBase* inst, PrefabPoolManager* ppm, Transform* root) {
    inst->OnDeSpawn(ppm);
    const bool wasUsed = used.Remove(inst);
    // A copy returned twice is already free and isn't listed again, or New could hand it out to
    // two users.
    if (wasUsed || !free.Contains(inst)) free.push_back(inst);
    if (!wasUsed)
        KvLog::Error("instance {0} (uid: {1}) not found in used pool!?!", inst->Name(),
                     static_cast<int64_t>(inst->InstanceId()));
    // Keeping its place in the world would leave it with the scale of its last parent.
    inst->GetTransform().SetParent(root, false);
}

std::string PrefabPool::ToString() const {
    return Format("{0} T{1}-U{2}:F{3}", prefabSource ? prefabSource->Name() : "", TotalCount(), UsedCount(),
                  FreeCount());
}

}
