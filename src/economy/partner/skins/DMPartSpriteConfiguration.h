#pragma once

#include "characters/roster/SkinPartType.h"
#include "engine/drawing/Texture.h"
#include "engine/objects/Asset.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

/// The skins that can have icons, named like their ids.
enum class SkinEnum : int {
    Kasimo1,
    Kasimo2,
    Kasimo3,
    Kasimo4,
    Kasimo5,
    Mirena1,
    Mirena2,
    Mirena3,
    Dorvo1,
    Dorvo2,
    Dorvo3,
    Osker1,
    Tibbo1
};

/// The icons of the skins and parts that are sold for chips.
class DMPartSpriteConfiguration : public Engine::Asset {
public:
    struct SkinSprites {
        SkinEnum skinType = SkinEnum::Kasimo1;
        Engine::Ref<Engine::Sprite> sprite;
    };
    struct SkinPartTypeName {
        SkinPartType skinPartType = NoSkinParts;
        Engine::Ref<Engine::Sprite> sprite;
    };
    struct SkinPartSprites {
        SkinEnum skinType = SkinEnum::Kasimo1;
        Engine::List<SkinPartTypeName> skinPartTypeNames;
    };

    Engine::List<SkinSprites> skinSprites;
    Engine::List<SkinPartSprites> skinPartSprites;

    // For an icon that isn't there, these log an error and answer none.
    Engine::Sprite* GetSpriteForSkinId(const std::string& skinId) const;
    Engine::Sprite* GetSpriteForSkinIdAndPartName(const std::string& skinId, SkinPartType part) const;

    static void Register();
};

}
