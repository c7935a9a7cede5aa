#pragma once

#include "engine/interface/CanvasContent.h"
#include "engine/objects/Component.h"

namespace Engine {

/// Fades everything below, and lets touches through or not.
class FadeGroup : public Component {
public:
    ~FadeGroup() override { CanvasContent::Changed(); }

    float GetAlpha() const { return alpha; }
    void SetAlpha(float value) { alpha = value; }
    /// Whether the controls below can be used. They show it at once.
    bool Interactable() const { return interactable; }
    void SetInteractable(bool value);
    bool takesTouches = true; // off: touches go to what lies behind
    bool ignoreParents = false;

    /// What all fade groups above an object say together.
    static bool AllInteractable(const SceneObject& object);
    static bool AllTakeTouches(const SceneObject& object);

    void WhenEnabled() override { CanvasContent::Changed(); }
    void WhenDisabled() override { CanvasContent::Changed(); }

private:
    friend void RegisterInterface();
    static bool All(const SceneObject& object, bool FadeGroup::* flag);
    float alpha = 1;
    bool interactable = true;
};

}
