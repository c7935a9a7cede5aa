/*
 * Answers questions about the roster by searching its list of skin groups, one group for each
 * hero. Lookups by skin id all rest on GetSkinGroupIndexBySkinId: it finds the group, and the
 * group then finds the skin. Those lookups report an unknown id through their result, while the
 * lookups by type and by world index throw. GetCharactersExceptType is the one query that changes
 * the object, because it refills a list that the roster keeps. Register binds the fields to the
 * names under which content stores them.
 */
#include "characters/roster/CharacterCustomizations.h"

#include "animation/AnimationStateMachine.h"
#include "characters/addons/KiteController.h"
#include "characters/addons/SnowballController.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "effects/projectiles/ProjectilesConfiguration.h"
#include "effects/tunnels/TunnelController.h"
#include "effects/vfx/EffectController.h"
#include "effects/vfx/ParticleSystemEffect.h"
#include "engine/base/Error.h"
#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "engine/values/Format.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The filtered list never holds more than all groups, so this one reservation spares
// GetCharactersExceptType from allocating while it fills the list. Its result is the same without
// it.
void CharacterCustomizations::Init() { charactersExceptList.reserve(characterSkinGroups.size()); }

// Walks the groups in order and asks each whether it has the skin, so an id that two groups shared
// would always lead to the first. Each entry of the list must be set, as it is dereferenced
// without a test.
int CharacterCustomizations::GetSkinGroupIndexBySkinId(std::string_view skinId) const {
    for (int i = 0; i < characterSkinGroups.Count(); ++i)
        if (characterSkinGroups[i]->HasSkinDataWithId(skinId)) return i;
    return -1;
}

// The result points to a group that the roster refers to; the caller doesn't own it.
CharacterSkinGroup* CharacterCustomizations::GetSkinGroupBySkinId(std::string_view skinId) const {
    const int index = GetSkinGroupIndexBySkinId(skinId);
    return index < 0 ? nullptr : characterSkinGroups[index].Get();
}

// Only the id counts, so a SkinData object that is not itself in the roster still finds the group
// that has its id.
CharacterSkinGroup* CharacterCustomizations::GetSkinGroupBySkinData(const SkinData& skinData) const {
    return GetSkinGroupBySkinId(skinData.id);
}

SkinData* CharacterCustomizations::GetSkinDataBySkinId(std::string_view skinId) const {
    const CharacterSkinGroup* group = GetSkinGroupBySkinId(skinId);
    // Once a group is found, its own search by the same id succeeds too, so null here means that
    // no group has the skin.
    return group ? group->GetSkinDataByID(skinId) : nullptr;
}

SkinPartType CharacterCustomizations::GetSkinPartTypes(std::string_view skinId) const {
    const SkinData* skin = GetSkinDataBySkinId(skinId);
    // NoSkinParts can also be the honest answer for a known skin, so it doesn't prove that the id
    // is unknown.
    return skin ? skin->skinParts : NoSkinParts;
}

int CharacterCustomizations::GetSkinIndexBySkinId(std::string_view skinId) const {
    const CharacterSkinGroup* group = GetSkinGroupBySkinId(skinId);
    // The position counts within the hero's own skins: the first skin of the third group gives 0,
    // not a position in the whole roster.
    return group ? group->IndexOfSkin(skinId) : -1;
}

CharacterType CharacterCustomizations::GetCharacterTypeBySkinId(std::string_view skinId) const {
    const CharacterSkinGroup* group = GetSkinGroupBySkinId(skinId);
    return group ? group->characterType : CharacterType::None;
}

int CharacterCustomizations::GetSkinDataScoreMultiplierBonus(std::string_view id) const {
    const SkinData* skin = GetSkinDataBySkinId(id);
    // The -1 marks an unknown skin and is not a bonus, so a caller that adds bonuses up has to
    // test for it first.
    return skin ? skin->scoreMultiplierBonus : -1;
}

CharacterSkinGroup& CharacterCustomizations::GetSkinGroupByType(CharacterType type) const {
    for (const auto& group : characterSkinGroups)
        if (group->characterType == type) return *group;
    // A hero without a group is treated as an error in the content, so callers get a reference and
    // need no null test.
    throw ArgumentError(Format("Character of type {0} doesn't exist in the List.", NameOf(type)));
}

CharacterSkinGroup& CharacterCustomizations::GetSkinGroupByWorldIndex(int worldIndex) const {
    // With five groups, index 4 gives the last one and index 5 throws, with both numbers in the
    // message.
    if (worldIndex >= characterSkinGroups.Count())
        throw ArgumentError(Format("No Character in the List on index {0}. The list contains {1} items.", worldIndex,
                                   characterSkinGroups.Count()));
    return *characterSkinGroups[worldIndex];
}

const CharacterCustomizations::Groups& CharacterCustomizations::GetCharactersExceptType(CharacterType except,
                                                                                        std::optional<int> worldIndex) {
    // Clearing first makes each call start afresh, but it also empties the list that an earlier
    // caller may still hold by reference. Copy the result to keep it over another call.
    charactersExceptList.clear();
    // The limit counts positions in the full roster, before the exception is taken out. With
    // worldIndex 2 and the excluded hero at position 1, the result holds the groups 0 and 2, so
    // two heroes and not three. Without a limit it runs to the end.
    for (int i = 0; i < characterSkinGroups.Count() && (!worldIndex || i <= *worldIndex); ++i)
        if (characterSkinGroups[i]->characterType != except) charactersExceptList.push_back(characterSkinGroups[i]);
    return charactersExceptList;
}

void CharacterCustomizations::Register() {
    using Self = CharacterCustomizations;
    // The names are plain text beside the members, so renaming a member leaves the stored name as
    // it is. The list of GetCharactersExceptType is not among them, since each call rebuilds it.
    Class<Self, Asset>("CharacterCustomizations")
        .Field("animationStateMachine", &Self::animationStateMachine)
        .Field("characterSkinGroups", &Self::characterSkinGroups)
        .Field("lerpForHologramAnimation", &Self::lerpForHologramAnimation)
        .Field("hologramAnimationIntensity", &Self::hologramAnimationIntensity)
        .Field("hologramAnimationSpeed", &Self::hologramAnimationSpeed)
        .Field("hologramAnimationCurveUp", &Self::hologramAnimationCurveUp)
        .Field("hologramAnimationCurveDown", &Self::hologramAnimationCurveDown)
        .Field("tunnelReference", &Self::tunnelReference)
        .Field("magnetReference", &Self::magnetReference)
        .Field("shieldReference", &Self::shieldReference)
        .Field("doubleCoinReference", &Self::doubleCoinReference)
        .Field("powerReference", &Self::powerReference)
        .Field("vertigoReference", &Self::vertigoReference)
        .Field("smackReference", &Self::smackReference)
        .Field("cocosSmackReference", &Self::cocosSmackReference)
        .Field("floorFallSmokeReference", &Self::floorFallSmokeReference)
        .Field("hitSmokeReference", &Self::hitSmokeReference)
        .Field("ropeSparksReference", &Self::ropeSparksReference)
        .Field("fireworksReference", &Self::fireworksReference)
        .Field("waterSplashReference", &Self::waterSplashReference)
        .Field("coinPickupReference", &Self::coinPickupReference)
        .Field("tokenPickupReference", &Self::tokenPickupReference)
        .Field("projectilesConfiguration", &Self::projectilesConfiguration)
        .Field("checkpointHitReference", &Self::checkpointHitReference)
        .Uses({"HandEffect", "Charge", "Hit", "Stop", "Kasimo", "Mirena", "Dorvo", "Tibbo", "Osker"})
        .Field("saveMeChargeReference", &Self::saveMeChargeReference)
        .Uses({"HandEffect1", "HandEffect2", "Start", "FlareOn", "Kasimo", "Mirena", "Dorvo", "Tibbo", "Osker"})
        .Field("kiteReference", &Self::kiteReference)
        .Field("snowballReference", &Self::snowballReference)
        .Field("hsSkinMarkerOscillationAmplitude", &Self::hsSkinMarkerOscillationAmplitude)
        .Field("hsSkinMarkerOscillationSpeed", &Self::hsSkinMarkerOscillationSpeed)
        .Field("skinMarkerOscillationAmplitude", &Self::skinMarkerOscillationAmplitude)
        .Field("skinMarkerOscillationSpeed", &Self::skinMarkerOscillationSpeed);
}

}
