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

/// Boss, captive and hero in ink, before the rays that cover each cut of a boss fight. They grow out of where those
/// were seen last, and end where they will be seen next. Stands under the run's camera and is off but for those
/// moments.
class InkFigures : public Engine::Component {
public:
    enum class Cut {
        ToTapScene,
        ToRoad, // the boss flies ahead again, or the next one does
        ToFreedom,
        ToLanding // on the road, after a win
    };

    Engine::Ref<Engine::Animator> animator; // a state for each cut, which calls `Hide` at its end
    Engine::Ref<Engine::SpriteRenderer> boss, captive, hero;
    Engine::Ref<Engine::SceneObject> cage;
    Engine::List<Engine::Ref<Engine::Sprite>> heroes; // in the order of their worlds
    Engine::Ref<Engine::Sprite> box;

    /// Who is in the cage: a hero, or `Invalid` for a box. With `None` there is no cage.
    void Show(Cut cut, const Engine::Sprite& bossFigure, CharacterType heroType, CharacterType inCage);
    void Hide();

    void EachLateFrame() override;

    static void Register();

private:
    Engine::Sprite* FigureOf(CharacterType type) const;

    Engine::List<Engine::Ref<Engine::SpriteRenderer>> ink;
    float shownSince = 0; // part of the cut
};

}
