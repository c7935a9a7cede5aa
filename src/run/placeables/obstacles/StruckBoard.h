#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace Brenvik::Velmora {

/// A board that takes the blow of a hero who runs into it: it leans back about its feet, rocks, and stands again.
/// If it has eyes, they shut tight, and open to look down at the hero.
class StruckBoard : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> eyesShut, eyesDown; // templates; only walls have them

    void Strike();
    void WhenDisabled() override { SetEyes(nullptr); }

    static void Register();

private:
    Engine::Routine Rock();
    Engine::Routine Blink();
    void SetEyes(Engine::SceneObject* eyesPrefab);

    Engine::Ref<Engine::SceneObject> eyes;
};

}
