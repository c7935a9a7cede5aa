#pragma once

#include "events/tokens/screen/TokenRowData.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Engine {
class Graphic;
class RawImage;
class Texture;
}

namespace Brenvik::Velmora {

class CurrencyUIController;
class GameActionButton;
class SeasonalTokenEventScrollerController;
class UIManager;

/// The token event's screen: a list of its picture, its timer and its deals, on a ground in the event's colours. A
/// colour that the event doesn't give stays as the template has it.
class SeasonalTokenEventUiController : public OffsetedUIController {
public:
    /// The list begins at its top again.
    void Init(UIManager& uiManager, const SeasonalTokenEvent::Config& config);
    void DeInit();
    void SetGradientsColor(std::optional<Engine::Colour> header, const std::optional<ColorPairData>& bottom);
    /// Builds all rows anew. The list stays where the player has left it.
    void GenerateList(const SeasonalTokenEvent::Config& config, Engine::DateTime endTime, const DealSegments& deals);

    /// Glides to the end, and then shakes the rows that lead to more tokens.
    void ScrollToBottom() { scrollToBottom = true; }

    void OnAwake() override;
    void OnUpdate() override;
    static void Register();

private:
    static constexpr float ScrollTime = 0.3f, WobbleDelay = 0.3f, RefreshTreshold = 1; // seconds

    void SetDotAndVignetteColor(const std::optional<ColorPairData>& vignette,
                                const std::optional<ColorPairData>& bottom);
    /// Null hides the pattern.
    void SetBackgroundPattern(std::shared_ptr<Engine::Texture> texture);
    void StepScroll(float seconds);

    Engine::Ref<CurrencyUIController> currencyUiController;
    Engine::Ref<Engine::RawImage> backgroundImage, backgroundPatternImage;
    Engine::Ref<Engine::Graphic> vignetteImage, dotsImageTop, dotsImageBottom, bottomScrollVignetteImage;
    Engine::Ref<Engine::Graphic> headerGradientImage; // behind the chips, once the picture scrolls away
    Engine::Ref<SeasonalTokenEventScrollerController> seasonalTokenEventScroller;
    Engine::Ref<GameActionButton> buttonClose, plusButtonFotTokens;

    bool scrollToBottom = false;
    std::optional<float> timeToWobble;
    float refreshTime = 0;
};

}
