#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Text;
}

namespace Brenvik::Velmora {

/// A plain frame counter. It counts and shows only while `showFpsPing` is on.
class FpsController : public Engine::Component {
public:
    static constexpr float FpsUpdateInterval = 0.5f; // seconds
    static inline bool showFpsPing = false;

    void WhenCreated() override;
    void EachFrame() override;

    static void Register();

private:
    Engine::Ref<Engine::Text> fpsText;
    Engine::Ref<Engine::SceneObject> content;
    float accum = 0; // seconds since the last readout
    int frames = 0;
};

/// A text with a switch, for a note about the backend. Nothing fills it so far.
class DevBETextController : public Engine::Component {
public:
    Engine::Ref<Engine::Text> text;
    bool showDevBEText = false;
};

}
