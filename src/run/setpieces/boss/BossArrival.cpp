#include "run/setpieces/boss/BossArrival.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BossArrival::Show(const Sprite& bossFigure, CharacterType heroType, CharacterType inCage, bool onRoad) {
    boss->sprite = &bossFigure;
    hero->sprite = FigureOf(heroType);
    cage->SetActive(inCage != CharacterType::None);
    captive->sprite = FigureOf(inCage);
    GetObject().SetActive(true);
    animator->Play(onRoad ? "ArriveOnRoad" : "Arrive");
}

void BossArrival::Hide() { GetObject().SetActive(false); }

Sprite* BossArrival::FigureOf(CharacterType type) const {
    const int index = CharacterTypeUtils::GetRightCharacterIndex(type);
    return index < 0 ? box.Get() : heroes[index].Get();
}

void BossArrival::Register() {
    using Self = BossArrival;
    Class<Self, Component>("BossArrival")
        .Field("Animator", &Self::animator)
        .Uses({"Arrive", "ArriveOnRoad"})
        .Field("Boss", &Self::boss)
        .Field("Captive", &Self::captive)
        .Field("Hero", &Self::hero)
        .Field("Cage", &Self::cage)
        .Field("Heroes", &Self::heroes)
        .Field("Box", &Self::box)
        .Call("Hide", &Self::Hide);
}

}
