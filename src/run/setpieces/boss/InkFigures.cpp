/*
 * Plays a short cut with sprite figures of boss, hero and captive and fades them by alpha. Show
 * sets the sprites, starts the cut's animator state and gathers the renderers; EachLateFrame then
 * works out one alpha for them all from the animator's normalised time, and Hide switches the
 * object off.
 */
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
    // ToLanding breaks out of the switch to get here, so the function returns a name for a value
    // outside the enumeration too.
    return "ToLanding";
}

void InkFigures::Show(Cut cut, const Sprite& bossFigure, CharacterType heroType, CharacterType inCage) {
    boss->sprite = &bossFigure;
    hero->sprite = FigureOf(heroType);
    cage->SetActive(inCage != CharacterType::None);
    captive->sprite = FigureOf(inCage);
    GetObject().SetActive(true);
    animator->Play(StateOf(cut));
    shownSince = 0;
    // Cleared first, or a second Show would list the renderers twice.
    ink.clear();
    for (SpriteRenderer* figure : GetObject().GetComponentsInChildren<SpriteRenderer>()) ink.emplace_back(figure);
}

// Ink soaks into what was seen, and dries off what will be.
void InkFigures::EachLateFrame() {
    constexpr float Soaking = 0.08f;
    constexpr float Drying = 0.12f; // parts of the cut
    const float now = animator->NormalisedTime();
    const bool isShown = boss->GetTransform().LocalScale().x > 0 || hero->GetTransform().LocalScale().x > 0;
    // While neither figure has any width the start moves along with the time, so soaking begins
    // when one of them appears.
    if (!isShown) shownSince = now;
    // The lesser ramp wins: shown since 0.2, the alpha is 0.5 at 0.24 (0.04 / 0.08), and 0.5 again
    // at 0.94 (0.06 / 0.12).
    const float strength = Clamp01(std::min((now - shownSince) / Soaking, (1 - now) / Drying));
    for (const auto& figure : ink) figure->colour.a = strength;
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
