#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// An effect that grows as it is shown, and shrinks before its object is switched off, within a few frames. Only
/// meanwhile it rules the object's scale, and leaves the one that it has found.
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
    void End();

    Engine::Vector3 size{1};
    bool isChanging = false;
    bool isWanted = false;
    float share = 0; // of its size
};

}
