#pragma once

#include "engine/objects/Component.h"
#include "events/tokens/screen/TokenRowData.h"

namespace Engine {
class Image;
class RawImage;
class Sprite;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;

/// The card of one deal. Its button sends the deal with `Buy`, `Box` or `Character`.
class CellController : public Engine::Component {
public:
    /// Nothing stays of the deal that the card showed before.
    void Init(const DealCellData& cell, const ColorPairData& priceColors, Engine::Vector2 spriteOffset,
              VqGameStateManager& game);
    /// Changes the token in the price. Does nothing for a deal that costs another currency.
    void OverrideData(Engine::Sprite* token, Engine::Vector2 offset);
    void ActivateWobble();
    void ToggleExclamationMark(bool shows);

    void WhenCreated() override;
    static void Register();

private:
    void ShowTitle(const ColorPairData& colours);
    void ShowPriceIcon(Engine::Sprite* sprite, Engine::Vector2 offset);

    Engine::Ref<GameActionButton> cellButton;
    Engine::Ref<Engine::SceneObject> exclamationMark, buttonCheckmark;
    Engine::Ref<Engine::RawImage> mainIcon;
    Engine::Ref<Engine::Image> priceIcon;
    Engine::Ref<Piece> titleText, priceText;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> wobbleAnimator;
    int titleSize = 20, amountSize = 23; // the second for the title of a plain currency

    Engine::Colour titleColour{0}; // as the template has it
    std::shared_ptr<SeasonalTokenEvent::Deal> dealData;
};

/// Lets content try another token on a card: it applies once the sprite and both offsets have come, in any order.
class CellControllerHelper : public Engine::Component {
public:
    Engine::Ref<CellController> cellController;

    void SetTokenIcon(Engine::Sprite* sprite);
    void SetOffsetX(float x);
    void SetOffsetY(float y);

    static void Register();

private:
    void TryOverride();

    std::optional<Engine::Ref<Engine::Sprite>> token;
    std::optional<float> offsetX, offsetY;
};

}
