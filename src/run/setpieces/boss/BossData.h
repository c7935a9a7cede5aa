#pragma once

#include "engine/content/Held.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Asset.h"

namespace Engine {
class ClipPlayer;
class Sprite;
}

namespace Brenvik::Velmora {

class BossFightBackground;
class BossShipController;
class RaccoonCharacterController;

/// One boss: its kind, health, templates and pace. Saved health goes by the asset's name, so never change that.
class BossData : public Engine::Asset {
public:
    enum class SubType : int {
        Normal,       // holds the next world's hero in its cage
        NoBossFight,  // is never offered as a fight
        SpecialEvent, // is the goal of a mission
        BountyBox     // holds a premium box
    };

    SubType type = SubType::Normal;
    float maxHealth = 1000;
    float healthPerTap = 50;
    float qteDuration = 3; // seconds of tapping in one attack
    Engine::Colour backgroundColorTop = Engine::White, backgroundColorBottom = Engine::White;
    Engine::Ref<BossShipController> bossPrefab;
    Engine::Ref<RaccoonCharacterController> raccoonPrefab;
    Engine::Ref<Engine::ClipPlayer> environmentPrefab;
    Engine::Ref<BossFightBackground> bossFightBackgroundPrefab;
    Engine::AssetReference<Engine::Sprite> inkFigure; // with the ship, before the rays that lead into the tap scene
    float runAwayCharacterDistance = 10;              // how far ahead of the runner it keeps
    float speedFactor = 3;                            // how much faster or slower than the runner it may fly for that
    float speedBlendDistance = 20;                    // how far from its place it is when that factor applies in full

    bool HasCagedCharacter() const { return type == SubType::Normal; }
    bool HasBossFight() const { return type != SubType::NoBossFight; }

    static void Register();
};

}
