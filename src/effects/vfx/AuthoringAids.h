#pragma once

#include "engine/drawing/Material.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"

// Components for the scenes in which artists try things out. The game drives none of them.
namespace Brenvik::Velmora {

/// Notes how far a blast reaches, and over what distance it then fades.
class BombVFX : public Engine::Component {
public:
    float distance = 1;
    float fade = 1;
};

/// A scene that has one is never bent.
class GlobalCurvatureZeroSetter : public Engine::Component {
public:
    static constexpr int FrameOrder = 100; // behind what bends it
    void EachLateFrame() override;
};

/// Tries the look of locked skin parts on several materials at once.
class HologramMaterialsController : public Engine::Component {
public:
    Engine::Ref<Engine::Material> look; // holds the values to try
    Engine::List<Engine::Ref<Engine::Material>> materials;

    void SetMaterials(Engine::List<Engine::Ref<Engine::Material>> value) { materials = std::move(value); }
    /// Writes the hologram's values that `look` has into every material.
    void OnGui();
};

/// Notes what ripples on water would be made of.
class WaterRipples : public Engine::Component {
public:
    Engine::List<Engine::Ref<Engine::Material>> materials;
    Engine::Ref<Engine::Transform> firstCentre, secondCentre;
};

void RegisterAuthoringAids();

}
