#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Animator;
class Renderer;
}

namespace Brenvik::Velmora {

/// A dip that an animator plays on its trigger "Fading". The animation calls `CallDipToOrrinDelegate` at its peak.
class DipToOrrinSequenceController : public Engine::Component {
public:
    Engine::Ref<Engine::Renderer> renderer;
    Engine::Ref<Engine::Animator> animator;

    void OnAwake();
    /// The animation sets the pace, whatever the time scale.
    void FadeInOut(Engine::Callback<> atPeak, float timeScale);
    void FadeIn();
    void CallDipToOrrinDelegate();
    void Reset();
    bool IsFadeIn() const { return isFadeIn; }

    static void Register();

private:
    Engine::Callback<> peakDelegate;
    bool isFadeIn = false;
};

}
