#pragma once

#include "engine/drawing/Renderer.h"
#include "engine/drawing/Vertex.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Gradient.h"

namespace Brenvik::Velmora {

/// A ribbon that lies flat along the way its object has come. It ages by the run clock, so a pause freezes it.
class Trail : public Engine::Renderer {
public:
    static constexpr size_t MaxPointsCount = 200;

    float lifeTime = 1; // seconds
    /// Colour and width of a point over its age, from 0 to 1.
    std::shared_ptr<Engine::Gradient> colorGradient = std::make_shared<Engine::Gradient>();
    std::shared_ptr<Engine::Curve> width = Engine::Curve::Constant(1);
    float widthMultiplier = 1;
    float maxVertexDistance = 1;
    bool dragUV = false; // the texture moves with the head instead of lying still
    bool emit = true;

    /// Switches its object off.
    void Init();
    void OnUpdate();
    void Clear() { points.clear(); }
    bool IsGone() const { return points.empty(); }
    /// Moves what it has drawn, as when the whole world moves.
    void OffsetWorld(Engine::Vector3 shift);

    Engine::Bounds WorldBounds() const override;
    void Draw(Engine::DrawList& list) override;
    void WhenEnabled() override;
    static void Register();

private:
    struct Point {
        float timeCreated = 0, length = 0;
        Engine::Vector3 position{0};
        Engine::Rotation rotation{1, 0, 0, 0};
    };
    void EmitPoint();
    void BuildRibbon();

    std::vector<Point> points; // the newest first
    std::vector<Engine::Vertex> vertices;
    std::vector<uint32_t> triangles;
    float fullLength = 0;
    Engine::Vector3 lastPosition{0};
};

}
