#pragma once

#include "run/placeables/data/PlaceableData.h"

namespace Brenvik::Velmora {

/// The catalogue: every kind that a level block may place. Only these are pooled.
class PlaceablesData : public Engine::Asset {
public:
    static constexpr const char* PlaceablesPath = "placeables/catalogue";

    Engine::List<Engine::Ref<PlaceableData>> placeables;

    static void Register();
};

}
