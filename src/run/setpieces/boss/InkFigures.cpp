#include "run/setpieces/boss/InkFigures.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

static const char* StateOf(InkFigures::Cut cut) {
    switch (cut) {
    case InkFigures::Cut::ToTapScene:
        return "ToTapScene";
    case InkFigures::Cut::ToRoad:
        return "ToRoad";
    case InkFigures::Cut::ToFreedom:
        return "ToFreedom";
    case InkFigures::Cut::ToLanding:
        break;
    }
    return "ToLanding";
}

void InkFigures::Show(Cut cut, const Sprite& bossFigure, CharacterType heroType, CharacterType inCage) {
    boss->sprite = &bossFigure;
    hero->sprite = FigureOf(heroType);
    cage->SetActive(inCage != CharacterType::None);
    captive->sprite = FigureOf(inCage);
    GetObject().SetActive(true);
    animator->Play(StateOf(cut));
}

void InkFigures::Hide() { GetObject().SetActive(false); }

Sprite* InkFigures::FigureOf(CharacterType type) const {
    const int index = CharacterTypeUtils::GetRightCharacterIndex(type);
    return index < 0 ? box.Get() : heroes[index].Get();
}

void InkFigures::Register() {
    using Self = InkFigures;
    Class<Self, Component>("InkFigures")
        .Field("Animator", &Self::animator)
        .Uses({"ToTapScene", "ToRoad", "ToFreedom", "ToLanding"})
        .Field("Boss", &Self::boss)
        .Field("Captive", &Self::captive)
        .Field("Hero", &Self::hero)
        .Field("Cage", &Self::cage)
        .Field("Heroes", &Self::heroes)
        .Field("Box", &Self::box)
        .Call("Hide", &Self::Hide);
}

}
