#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Sprite;
}

namespace Brenvik::Velmora {

class Bar;
class Piece;

/// The stamp of a skin, with a bar that has a step for each of its parts.
class CharacterSkinController : public Engine::Component {
public:
    Engine::Ref<Piece> stamp;
    Engine::Ref<Engine::SceneObject> marker;
    Engine::Ref<Bar> steps;

    void SetData(Engine::Sprite* sprite, bool isMarkerVisible, int numberOfSkinParts);

    static void Register();
};

}
