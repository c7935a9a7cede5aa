#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class FadeGroup;
class Image;
class Sprite;
}

namespace Brenvik::Velmora {

class PickUpsController;
class ProgressBarController;

/// The arc round the sun: how much is left of the timed boost that ends first, with its sign.
class BoostArc : public Engine::Component {
public:
    Engine::Ref<ProgressBarController> bar;
    Engine::Ref<Engine::FadeGroup> fade;
    Engine::Ref<Engine::Image> sign;
    Engine::Ref<Engine::Sprite> magnetSign, shieldSign, doubleCoinsSign;

    void OnUpdate(const PickUpsController& pickUps);

    static void Register();

private:
    float share = 0; // how much of the boost's time it shows
};

}
