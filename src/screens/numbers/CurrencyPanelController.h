#pragma once

#include "screens/numbers/ImageTextController.h"

namespace Engine {
class TimelinePlayer;
}

namespace Brenvik::Velmora {

/// One balance of the currency bar. It bumps when the balance changes.
class CurrencyPanelController : public Engine::Component {
public:
    Engine::Ref<ImageTextController> imageTextController;
    Engine::Ref<Engine::TimelinePlayer> director;

    void UpdateBalance(int newBalance);
    void Enable(bool enable);

    static void Register();

private:
    int balance = -1; // none shown yet
};

class SeasonalTokensCurrencyPanelController : public CurrencyPanelController {
public:
    Engine::Ref<Engine::Image> iconImage;

    void SetIcon(Engine::Sprite* sprite) {
        if (sprite) iconImage->SetSprite(sprite);
    }
};

}
