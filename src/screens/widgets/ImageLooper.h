#pragma once

#include "engine/interface/Image.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

/// A row of lights that go on one after another, and then begin anew.
class ImageLooper : public Engine::Component {
public:
    static constexpr float DefaultTimer = 0.42f; // seconds

    Engine::List<Engine::Ref<Engine::Image>> images;
    Engine::List<Engine::Ref<Engine::Sprite>> defaultSprites, filledSprites; // one for each image

    void OnUpdate(); // called by its screen
    void Enable(bool enable);

    static void Register();

private:
    bool isOn = true;
    int currentImage = 0;
    float timer = 0;
};

}
