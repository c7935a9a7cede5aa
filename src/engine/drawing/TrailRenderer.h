#pragma once

#include <memory>
#include <vector>

#include "engine/drawing/Renderer.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Gradient.h"

namespace Engine {

/// A ribbon behind a moving object.
class TrailRenderer : public Renderer {
public:
    float width = 0.5f;
    float leastStep = 0.1f;            // distance between points
    std::shared_ptr<Curve> widthCurve; // over the ribbon, from its head
    Colour GetStartColour() const { return startColour; }
    void SetStartColour(Colour value) { startColour = value; }
    std::shared_ptr<Gradient> GetGradient() const { return gradient; }
    void SetGradient(std::shared_ptr<Gradient> value) { gradient = std::move(value); }
    bool IsEmitting() const { return emitting; }
    void SetEmitting(bool value) { emitting = value; }
    float GetLifeTime() const { return lifeTime; }
    void SetLifeTime(float value) { lifeTime = value; } // seconds a point lives; 0 shows nothing
    void Clear() { points.clear(); }
    /// Moves what it has drawn, as when the whole world moves.
    void OffsetWorld(Vector3 shift);
    Bounds WorldBounds() const override;
    void Draw(DrawList& list) override;
    void WhenEnabled() override;
    void EachLateFrame() override;

private:
    friend void RegisterDrawing();
    struct Point {
        Vector3 position;
        double bornAt;
    };
    std::vector<Point> points; // the oldest first
    float lifeTime = 1;
    Colour startColour = White;
    std::shared_ptr<Gradient> gradient;
    bool emitting = true;
};

}
