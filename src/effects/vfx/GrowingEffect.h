#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// An effect that grows as it is shown, and shrinks before its object is switched off. Until the first `Show` it is as
/// its content has it.
class GrowingEffect : public Engine::Component {
public:
    /// Gives the object this component if it has none, with the size that it has now.
    static void Show(Engine::SceneObject& object, bool isShown);
    void Show(bool isShown);
    /// Without shrinking.
    void Hide();

    void EachLateFrame() override;
    void WhenDisabled() override;
    static void Register();

private:
    Engine::Vector3 size{1};
    bool isRuled = false; // by `Show`
    bool isWanted = false;
    float share = 0; // of its size
};

}
