#include "run/placeables/pools/PoolPrefabBase.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void PoolPrefabBase::OnInstantiate() { GetObject().SetActive(false); }

void PoolPrefabBase::OnSpawn(PrefabPoolManager*) { GetObject().SetActive(true); }

void PoolPrefabBase::OnDeSpawn(PrefabPoolManager*) {
    GetObject().SetActive(false);
    if (auto* told = std::exchange(listener, nullptr)) told->OnChildDespawn(this);
}

void PoolPrefabBase::Register() {
    Class<PoolPrefabBase, Component>("PoolPrefabBase").Field("poolCount", &PoolPrefabBase::poolCount);
}

}
