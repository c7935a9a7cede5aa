#pragma once

#include "economy/offers/OfferCountdown.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Component.h"

namespace Engine {
class Image;
class RawImage;
class Rectangle;
class Text;
class Texture;
}

namespace Brenvik::Velmora {

/// An offer's picture with its old price, its price and its time, as the offer lays them out. The dialog and the shop's
/// row both show one.
class OfferPicture : public Engine::Component {
public:
    Engine::Ref<Engine::RawImage> backgroundRawImage;
    Engine::Ref<Engine::Text> oldPriceText, newPriceText, timerText;
    Engine::Ref<Engine::Image> strikeThroughImage, tokenIcon, timerSign;
    Engine::Ref<Engine::Rectangle> timerRect;

    /// The offer's positions are parts of `area`. Its font sizes fit the picture, not the screen.
    void Show(std::shared_ptr<SpecialOfferHandler> offer, Engine::Vector2 area);
    /// Each frame. A time of a day or more shows only with `showsDays`.
    void UpdateTimer(bool showsDays);

    static void Register();

private:
    void ShowPrices();
    void ShowOldPrice(const std::string& price);

    std::shared_ptr<SpecialOfferHandler> handler;
    OfferCountdown countdown;
};

}
