#pragma once

#include "engine/maths/Curve.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {
class Material;
class Renderer;
}

namespace Brenvik::Velmora {

/// Lets the rim light sweep over a figure, on the renderers' shared materials. Its owner updates it every frame.
class CharacterRimLightAnimationController : public Engine::Component {
public:
    Engine::List<Engine::Ref<Engine::Renderer>> meshRenderers;
    std::shared_ptr<Engine::Curve> curve = Engine::Curve::Line(0, 0, 1, 1);
    float duration = 2; // seconds
    float minimumValue = -2, maximumValue = 1;
    float initialRimOffset = 0.5f;
    Engine::Colour initialRimColor = Engine::White;

    void Play();
    bool Playing() const { return timer > 0; }
    void OnUpdate();
    /// Gives the materials back the rim that they had.
    void EndPlaying();

    static void Register();

private:
    struct Rim {
        Engine::Ref<Engine::Material> material;
        float offset;
        Engine::Colour colour;
    };
    std::vector<Rim> rimsBeforePlaying;
    float timer = 0;
};

}
