/*
 * Gives tests short calls for making an entry of a catalogue kind and spawning it from a pool.
 * Entry makes and keeps the data, Kind finds what it places, and Place spawns it in World1. A
 * derived fixture has to set pools before it calls Place.
 */
#pragma once

#include <gtest/gtest.h>

#include "app/Register.h"
#include "engine/content/Content.h"
#include "engine/maths/Random.h"
#include "kinds/Worlds.h"
#include "run/placeables/base/PlaceableObject.h"
#include "run/placeables/data/PlaceableData.h"
#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/pools/PrefabPoolManager.h"

using namespace Brenvik::Velmora;
using namespace Engine;

/// Places kinds of the game's catalogue, as the entries of a level block do.
class PlaceablesTest : public testing::Test {
protected:
    static PlaceableData* Kind(const std::string& id) {
        return Content::Load<PlaceableData>("placeables/catalogue#" + id);
    }

    // The entry lives as long as the fixture, and its reference stays good when more are added.
    template <class Data = PlaceableProxyData> Data& Entry(const std::string& kind, Vector3 position) {
        auto& data = static_cast<Data&>(*entries.emplace_back(std::make_unique<Data>()));
        data.placeableData = Kind(kind);
        data.position = position;
        return data;
    }

    // Gives null when the entry places nothing. The cast is unchecked, so T must fit the kind.
    template <class T = PlaceableObject> T* Place(PlaceableProxyData& data, Vector3 character = Zero) {
        return static_cast<T*>(data.SpawnPlaceableObject(run, pools, character, character, Worlds::World1));
    }

    Ref<PrefabPoolManager> pools;
    Ref<RunnerController> run; // none outside a run

private:
    std::vector<std::unique_ptr<PlaceableProxyData>> entries;
};
