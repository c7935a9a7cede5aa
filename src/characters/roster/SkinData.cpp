/*
 * Answers three questions about a skin from its stored fields, and describes the class to the
 * engine's registry. The date is kept as plain milliseconds and becomes a DateTime only when asked
 * for, so the release check follows the clock at each call.
 */
#include "characters/roster/SkinData.h"

#include "characters/VqCharacterController.h"
#include "core/session/TimeUtils.h"
#include "engine/drawing/Texture.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

DateTime SkinData::UnlockDate() const { return TimeUtils::ToDateTime(unlockDate); }

// The comparison is strict: at the very instant of the unlock date the skin still counts as
// unreleased.
bool SkinData::IsReleased() const { return UnlockDate() < Clock::LocalNow(); }

// Each part is one bit, so the parts are counted as set bits: FaceAddon, LowerBody and SpecialItem
// make 1 + 4 + 128 = 133, which gives 3, and NoSkinParts gives 0.
int SkinData::SkinPartCount() const { return EnumMaskExtended::GetSetBitCount(static_cast<uint32_t>(skinParts)); }

void SkinData::Register() {
    using enum SkinPartType;
    Enumeration<SkinPartType>("SkinPartType", {{"FaceAddon", FaceAddon},
                                               {"UpperBody", UpperBody},
                                               {"LowerBody", LowerBody},
                                               {"HeadAddon", HeadAddon},
                                               {"BackAddon", BackAddon},
                                               {"HandsAddon", HandsAddon},
                                               {"FeetAddon", FeetAddon},
                                               {"SpecialItem", SpecialItem},
                                               {"COUNT", COUNT}});
    Enumeration<SkinDataType>("SkinDataType",
                              {{"Normal", SkinDataType::Normal}, {"NoSuperpower", SkinDataType::NoSuperpower}});
    Class<SkinData, Asset>("SkinData")
        .Field("skinId", &SkinData::id) // "id" and "type" mean something else in content
        .Field("skinType", &SkinData::type)
        .Field("extraLives", &SkinData::extraLives)
        .Field("skinParts", &SkinData::skinParts)
        .Field("character", &SkinData::character)
        .Field("scoreMultiplierBonus", &SkinData::scoreMultiplierBonus)
        .Field("earsHidden", &SkinData::earsHidden)
        .Field("spriteForSkin", &SkinData::spriteForSkin)
        .Field("dazedSprite", &SkinData::dazedSprite)
        .Field("unlockDate", &SkinData::unlockDate);
}

}
