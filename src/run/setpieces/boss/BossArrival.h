#pragma once

#include "characters/CharacterType.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {
class Animator;
class Sprite;
class SpriteRenderer;
}

namespace Brenvik::Velmora {

/// The ink figures of boss, captive and hero before the rays that lead into the tap scene, or of a boss before those
/// that lead back to the road. Stands under the run's camera and is off but for that moment: its animator calls `Hide`.
class BossArrival : public Engine::Component {
public:
    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<Engine::SpriteRenderer> boss, captive, hero;
    Engine::Ref<Engine::SceneObject> cage;
    Engine::List<Engine::Ref<Engine::Sprite>> heroes; // in the order of their worlds
    Engine::Ref<Engine::Sprite> box;

    /// Who is in the cage: a hero, or `Invalid` for a box. With `None` there is no cage.
    void Show(const Engine::Sprite& bossFigure, CharacterType heroType, CharacterType inCage, bool onRoad);
    void Hide();

    static void Register();

private:
    Engine::Sprite* FigureOf(CharacterType type) const;
};

}
