#pragma once

#include "run/placeables/data/PropData.h"
#include "run/placeables/track/Prop.h"

namespace Brenvik::Velmora {

enum class SupersonicBoardWorldState : int;

/// A prop whose water is low or high. A dynamic one follows the flood of the board's world, also while it is pooled.
class FloodingProp : public Prop {
public:
    enum class State : int { Normal, Flooded, Dynamic };

    /// The local pose of the water, and its waves as the shader's `_Deform`.
    struct StatePropertyPair {
        Engine::Vector3 position{0};
        Engine::Vector3 scale{1};
        Engine::Vector3 rotation{0};
        Engine::Vector4 deformWaves{0};
    };

    StatePropertyPair activeEffector, inActiveEffector;
    Engine::Ref<Engine::MeshRenderer> waterRenderer;
    /// For placements that don't say.
    State state = State::Normal;

    void OnInstantiate() override;
    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;

    static void Register();

private:
    void OnStateChanged(SupersonicBoardWorldState newState);
    void ApplyCurrentState();

    State currentState = State::Normal;
    bool worldIsFlooded = false;
};

class FloodingPropData : public PropData {
public:
    FloodingProp::State currentState = FloodingProp::State::Normal;
};

}
