#pragma once

#include "engine/drawing/Texture.h"

namespace Brenvik::Velmora {

/// Pictures that stand for kinds of rewards.
class UIElementsConfiguration : public Engine::Asset {
public:
    Engine::Ref<Engine::Sprite> coinSprite, tokenSprite, gemSprite, premiumBoxSprite, freeBoxSprite, raccoonBoxSprite,
        gadgetBoxSprite, multiplierBoostSprite, headStartBoostSprite, fallbackCurrencySprite, jetBikeSprite,
        laserShipSprite, supersonicHoverboardSprite, dmSkinPartSprite;

    static void Register();
};

}
