/*
 * Finds the pictures of skins and of their parts in lists filled in content. Ids arrive as text
 * and are compared with the names of the enumeration's values, entry by entry, and the first match
 * wins. A failed search is logged as an error and gives null, so callers must be ready for that.
 */
#include "economy/partner/skins/DMPartSpriteConfiguration.h"

#include "core/logging/KvLog.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

static constexpr const char* PartSpritesTag = "#DMPartSpriteConfiguration.GetSpriteForSkinId ";

Sprite* DMPartSpriteConfiguration::GetSpriteForSkinId(const std::string& skinId) const {
    for (const SkinSprites& skin : skinSprites)
        if (NameOf(skin.skinType) == skinId) return skin.sprite;
    // Reached when no entry has this id. An entry whose sprite is unset returns null above,
    // without a log.
    KvLog::ErrorT(PartSpritesTag, "Id:{0}的sprite为null", skinId);
    return nullptr;
}

// Both the skin and the part have to match. If an entry for the skin lacks the part, the search
// goes on, so the parts of one skin may be spread over several entries.
Sprite* DMPartSpriteConfiguration::GetSpriteForSkinIdAndPartName(const std::string& skinId, SkinPartType part) const {
    for (const SkinPartSprites& skin : skinPartSprites) {
        if (NameOf(skin.skinType) != skinId) continue;
        for (const SkinPartTypeName& icon : skin.skinPartTypeNames)
            if (icon.skinPartType == part) return icon.sprite;
    }
    KvLog::ErrorT(PartSpritesTag, "Id:{0}-SkinPartType:{1}的sprite为null", skinId, NameOf(part));
    return nullptr;
}

void DMPartSpriteConfiguration::Register() {
    using enum SkinEnum;
    // These names are how content refers to the skins, so a new value of the enumeration needs its
    // line here to be usable there.
    Enumeration<SkinEnum>("SkinEnum", {{"Kasimo1", Kasimo1},
                                       {"Kasimo2", Kasimo2},
                                       {"Kasimo3", Kasimo3},
                                       {"Kasimo4", Kasimo4},
                                       {"Kasimo5", Kasimo5},
                                       {"Mirena1", Mirena1},
                                       {"Mirena2", Mirena2},
                                       {"Mirena3", Mirena3},
                                       {"Dorvo1", Dorvo1},
                                       {"Dorvo2", Dorvo2},
                                       {"Dorvo3", Dorvo3},
                                       {"Osker1", Osker1},
                                       {"Tibbo1", Tibbo1}});
    RecordClass<SkinSprites>("SkinSprites")
        .Field("skinType", &SkinSprites::skinType)
        .Field("sprite", &SkinSprites::sprite);
    RecordClass<SkinPartTypeName>("SkinPartTypeName")
        .Field("skinPartType", &SkinPartTypeName::skinPartType)
        .Field("sprite", &SkinPartTypeName::sprite);
    // A record within a record: each skin holds its own list of parts, which the lookup by part
    // walks in its inner loop.
    RecordClass<SkinPartSprites>("SkinPartSprites")
        .Field("skinType", &SkinPartSprites::skinType)
        .Field("SkinPartTypeNames", &SkinPartSprites::skinPartTypeNames);
    using This = DMPartSpriteConfiguration;
    Class<This, Asset>("DMPartSpriteConfiguration")
        .Field("SkinSprites", &This::skinSprites)
        .Field("SkinPartSprites", &This::skinPartSprites);
}

}
