#pragma once

#include <optional>

#include "characters/CharacterType.h"
#include "characters/roster/SkinPartType.h"
#include "engine/maths/Curve.h"
#include "engine/objects/Asset.h"
#include "engine/objects/List.h"

namespace Engine {
class Particles;
}
namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class AnimationStateMachine;
class CharacterSkinGroup;
class EffectController;
class KiteController;
class MagnetEffectController;
class ParticleSystemEffect;
class ProjectilesConfiguration;
class SkinData;
class SnowballController;
class TunnelController;

/// The roster: every hero with their skins, and the templates of what all heroes wear in a run.
class CharacterCustomizations : public Engine::Asset {
public:
    using Groups = Engine::List<Engine::Ref<CharacterSkinGroup>>;

    Engine::Ref<AnimationStateMachine> animationStateMachine;
    Groups characterSkinGroups; // in the order of the worlds

    // The pulse of locked skin parts.
    float lerpForHologramAnimation = 0;
    float hologramAnimationIntensity = 1;
    float hologramAnimationSpeed = 0.5f;
    std::shared_ptr<Engine::Curve> hologramAnimationCurveUp = Engine::Curve::EaseInOut(0, 0, 1, 1);
    std::shared_ptr<Engine::Curve> hologramAnimationCurveDown = Engine::Curve::EaseInOut(0, 1, 1, 0);

    Engine::Ref<TunnelController> tunnelReference;
    Engine::Ref<MagnetEffectController> magnetReference;
    Engine::Ref<EffectController> shieldReference, doubleCoinReference, powerReference;
    Engine::Ref<Engine::Particles> vertigoReference, smackReference, cocosSmackReference, floorFallSmokeReference,
        hitSmokeReference, ropeSparksReference, fireworksReference;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> waterSplashReference;
    Engine::Ref<ParticleSystemEffect> coinPickupReference, tokenPickupReference;
    Engine::Ref<ProjectilesConfiguration> projectilesConfiguration;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> checkpointHitReference, saveMeChargeReference;
    Engine::Ref<KiteController> kiteReference;
    Engine::Ref<SnowballController> snowballReference;

    // The skin marker on the home screen and on the character screen.
    float hsSkinMarkerOscillationAmplitude = 0, hsSkinMarkerOscillationSpeed = 0;
    float skinMarkerOscillationAmplitude = 0, skinMarkerOscillationSpeed = 0;

    void Init();

    // For a skin that no group has these answer none, no parts, or -1.
    SkinData* GetSkinDataBySkinId(std::string_view skinId) const;
    SkinPartType GetSkinPartTypes(std::string_view skinId) const;
    CharacterSkinGroup* GetSkinGroupBySkinId(std::string_view skinId) const;
    CharacterSkinGroup* GetSkinGroupBySkinData(const SkinData& skinData) const;
    int GetSkinGroupIndexBySkinId(std::string_view skinId) const;
    int GetSkinIndexBySkinId(std::string_view skinId) const; // within its group
    CharacterType GetCharacterTypeBySkinId(std::string_view skinId) const;
    int GetSkinDataScoreMultiplierBonus(std::string_view id) const;

    // These two throw if there is no such group.
    CharacterSkinGroup& GetSkinGroupByType(CharacterType type) const;
    CharacterSkinGroup& GetSkinGroupByWorldIndex(int worldIndex) const;

    /// The other heroes, up to and including the one of `worldIndex`. The next call refills the same list.
    const Groups& GetCharactersExceptType(CharacterType except, std::optional<int> worldIndex = {});

    static void Register();

private:
    Groups charactersExceptList;
};

}
