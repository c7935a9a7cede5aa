#pragma once

#include "engine/drawing/Camera.h"
#include "engine/interface/CanvasContent.h"
#include "engine/interface/Rectangle.h"

namespace Engine {

/// The root of an interface, or a part of one with an order of its own. Drawn by a camera at a distance, or straight
/// onto the screen without one.
class Canvas : public Component {
public:
    ~Canvas() override;

    Ref<Camera> camera;
    float planeDistance = 100;
    int sortingOrder = 0;
    bool ownOrder = false; // of a canvas inside another one
    /// Above 0: while the main camera shows a world, it draws this inner canvas among that world, in this queue.
    int worldQueue = 0;

    // Scaling by a reference size: 0 matches the width, 1 the height.
    Vector2 referenceSize{540, 960};
    float match = 0;
    bool keepsHeight = false;       // matches the height wherever the screen would show less than the reference
    float ScaleFactor() const;      // pixels per unit
    static uint64_t ScaleVersion(); // grows when that of any canvas has changed

    bool IsRoot() const;
    const Canvas& RootCanvas() const;
    Rectangle& GetRectangle() const;
    Vector2 Size() const;      // in own units
    Camera* GetCamera() const; // the root's
    bool HasGraphics() const;

    /// Lays out everything and sends notices of changed sizes, now.
    static void LayOutNow();
    static const std::vector<Canvas*>& Roots(); // enabled ones, in order of creation
    const std::vector<CanvasContent::Item>& Content() const { return content.Of(*this); }

    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachLateFrame() override;

    /// Gives a root the size of the screen and its position in front of its camera.
    void Fit();

private:
    Vector2 PixelSize() const;
    mutable CanvasContent content;
    float fittedScale = 0;
};

}
