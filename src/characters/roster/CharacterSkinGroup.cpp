/*
 * Looks up a hero's skins and gadget colours in the group's own lists, and registers the group
 * with its content check. Searches by id go through IndexOfSkin, which passes over empty entries
 * but counts them, so an index always means the place in the list.
 */
#include "characters/roster/CharacterSkinGroup.h"

#include "characters/roster/SkinData.h"
#include "effects/superpower/SuperpowerController.h"
#include "engine/content/ContentCheck.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "engine/values/Format.h"
#include "kinds/GadgetType.h"
#include "screens/kit/KitCheck.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The position alone makes a skin the default, so reordering the list changes it. A new
// CharacterState calls this for each group.
SkinData& CharacterSkinGroup::DefaultSkin() const { return *skins[0]; }

SkinData& CharacterSkinGroup::GetNormalSkinOrDefault() const {
    for (SkinData* skin : skins)
        if (skin && skin->type == SkinDataType::NoSuperpower) return *skin;
    // The fallback may well have a superpower, so callers can't take its absence for granted.
    return DefaultSkin();
}

int CharacterSkinGroup::IndexOfSkin(std::string_view skinId) const {
    // Given the entries a, empty and c, the answer for c is 2.
    for (int i = 0; i < skins.Count(); ++i)
        if (skins[i] && skins[i]->id == skinId) return i;
    return -1;
}

SkinData* CharacterSkinGroup::GetSkinDataByID(std::string_view skinId) const {
    const int index = IndexOfSkin(skinId);
    return index < 0 ? nullptr : skins[index].Get();
}

// The result points into the group's list and stays valid only as long as that list isn't changed.
// Null means that the group has no colours for this gadget.
const GadgetColorPair* CharacterSkinGroup::GetColorPairForGadgetType(GadgetType gadgetType) const {
    for (const GadgetColorPair& pair : gadgetColors)
        if (pair.gadgetType == gadgetType) return &pair;
    return nullptr;
}

void CharacterSkinGroup::Register() {
    // The record comes before the group because the group's gadgetColors field is a list of it.
    RecordClass<GadgetColorPair>("GadgetColorPair")
        .Field("gadgetType", &GadgetColorPair::gadgetType)
        .Field("lightColor", &GadgetColorPair::lightColor)
        .Field("wrapColor", &GadgetColorPair::wrapColor);
    using Self = CharacterSkinGroup;
    Class<Self, Asset>("CharacterSkinGroup")
        .Field("characterType", &Self::characterType)
        .Field("homeSceneSkinMarkerOffset", &Self::homeSceneSkinMarkerOffset)
        .Field("charSelectionSceneSkinMarkerOffset", &Self::charSelectionSceneSkinMarkerOffset)
        .Field("skins", &Self::skins)
        .Field("crystal", &Self::crystal)
        .Field("superpowerReference", &Self::superpowerReference)
        .Field("characterEffectsColor", &Self::characterEffectsColor)
        .Field("colorLight", &Self::colorLight)
        .Field("colorMiddle", &Self::colorMiddle)
        .Field("colorDark", &Self::colorDark)
        .Field("colorBackground", &Self::colorBackground)
        .Field("gadgetColors", &Self::gadgetColors)
        .Field("innerFlamePrimaryColor", &Self::innerFlamePrimaryColor)
        .Field("innerFlameSecondaryColor", &Self::innerFlameSecondaryColor)
        .Field("outerFlamePrimaryColor", &Self::outerFlamePrimaryColor)
        .Field("outerFlameSecondaryColor", &Self::outerFlameSecondaryColor);
    // The text key is made from the skin's place alone, without the hero: unlockable skins at 0
    // and 2 need character.outfit_0 and character.outfit_2. Groups therefore share these texts,
    // and moving a skin changes which one it needs.
    ContentCheck::Add(typeid(Self), [](Object& object, ContentCheck& check) {
        const auto& skins = static_cast<Self&>(object).skins;
        for (int i = 0; i < skins.Count(); ++i)
            if (skins[i] && skins[i]->IsUnlockable()) CheckText(Format("character.outfit_{0}", i), check);
    });
}

}
