#pragma once

#include "engine/interface/Text.h"
#include "engine/maths/Curve.h"

namespace Brenvik {

/// Shrinks its object, and fades or recolours its first text, the farther it is from another object.
class CenterDistanceResizer : public Engine::Component {
public:
    float maxDistanceFactor = 2;             // times the camera's aspect, 2/3 at most: the world distance of scale 0
    Engine::Ref<Engine::SceneObject> parent; // where it has its full size; nothing happens without one
    Engine::Colour fromLerp = Engine::White, toLerp = Engine::White; // of the text: there, and far away
    bool colorLerp = false;
    std::shared_ptr<Engine::Curve> animationCurve; // optional; reshapes the scale

    void SetParent(Engine::SceneObject* object) { parent = object; }
    void UpdateScale(bool force);
    void UpdateScale() { UpdateScale(false); }

    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenStarted() override;
    void WhenDisabled() override;

    static void Register();

private:
    void BeforeDrawing() { UpdateScale(); }

    Engine::Ref<Engine::Text> text;
    float diffDistance = -1, maxDistance = 0;
};

}
