#include "screens/buttons/UIElementsConfiguration.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void UIElementsConfiguration::Register() {
    using This = UIElementsConfiguration;
    Engine::Class<This, Engine::Asset>("UIElementsConfiguration")
        .Field("CoinSprite", &This::coinSprite)
        .Field("TokenSprite", &This::tokenSprite)
        .Field("GemSprite", &This::gemSprite)
        .Field("PremiumBoxSprite", &This::premiumBoxSprite)
        .Field("FreeBoxSprite", &This::freeBoxSprite)
        .Field("GadgetBoxSprite", &This::gadgetBoxSprite)
        .Field("RaccoonBoxSprite", &This::raccoonBoxSprite)
        .Field("MultiplierBoostSprite", &This::multiplierBoostSprite)
        .Field("HeadStartBoostSprite", &This::headStartBoostSprite)
        .Field("FallbackCurrencySprite", &This::fallbackCurrencySprite)
        .Field("JetBikeSprite", &This::jetBikeSprite)
        .Field("LaserShipSprite", &This::laserShipSprite)
        .Field("SupersonicHoverboardSprite", &This::supersonicHoverboardSprite)
        .Field("DMSkinPartSprite", &This::dmSkinPartSprite);
}

}
