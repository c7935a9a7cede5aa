#pragma once

#include "characters/roster/SkinPartType.h"
#include "engine/objects/Asset.h"
#include "engine/values/DateTime.h"

namespace Engine {
class Sprite;
}

namespace Brenvik::Velmora {

class VqCharacterController;

/// A skin of type `NoSuperpower` has neither superpower nor add-ons, and players can't collect it.
enum class SkinDataType : int { Normal, NoSuperpower };

/// One skin of one hero.
class SkinData : public Engine::Asset {
public:
    static constexpr const char* PreregistrationSkinId = "Kasimo2";

    std::string id; // unique in the roster
    int extraLives = 0;
    SkinPartType skinParts = NoSkinParts;
    Engine::Ref<VqCharacterController> character; // the model's template
    int scoreMultiplierBonus = 0;
    bool earsHidden = false;
    Engine::Ref<Engine::Sprite> spriteForSkin;
    Engine::Ref<Engine::Sprite> dazedSprite; // after a crash
    SkinDataType type = SkinDataType::Normal;
    int64_t unlockDate = 0; // milliseconds since 1970

    bool IsPreregistrationReward() const { return id == PreregistrationSkinId; }
    Engine::DateTime UnlockDate() const;
    /// The date is compared with what the device's clock reads, whatever its time zone.
    bool IsReleased() const;
    bool IsUnlockable() const { return type != SkinDataType::NoSuperpower; }
    bool HasAddons() const { return type != SkinDataType::NoSuperpower; }
    int SkinPartCount() const;

    static void Register();
};

}
