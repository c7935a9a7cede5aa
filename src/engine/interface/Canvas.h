#pragma once

#include "engine/drawing/Camera.h"
#include "engine/interface/Rectangle.h"

namespace Engine {

/// The root of an interface, or a part of one with an order of its own. Drawn by a camera at a distance, or straight onto
/// the screen without one.
class Canvas : public Component {
public:
    Ref<Camera> camera;
    float planeDistance = 100;
    int sortingOrder = 0;
    bool ownOrder = false;          // of a canvas inside another one

    // Scaling by a reference size: 0 matches the width, 1 the height.
    Vector2 referenceSize{540, 960};
    float match = 0;
    float ScaleFactor() const;      // pixels per unit

    bool IsRoot() const;
    Canvas& RootCanvas() const;
    Vector2 Size() const;           // in own units
    Camera* GetCamera() const;      // the root's

    /// Lays out everything that is marked, now.
    static void LayOutNow();
    static const std::vector<Canvas*>& Roots();

    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachLateFrame() override;  // keeps the root in front of its camera
};

/// Fades, and lets touches through, everything below.
class FadeGroup : public Component {
public:
    float GetAlpha() const { return alpha; }
    void SetAlpha(float value) { alpha = value; }
    bool interactable = true, takesTouches = true, ignoreParents = false;

private:
    friend void RegisterInterface();
    float alpha = 1;
};

/// Cuts what is below to its rectangle, or to the shape of its own image.
class Mask : public Component {
public:
    bool byShape = false, showOwn = true;
    Vector4 padding{0};
};

void RegisterInterface();

}
