#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/values/DateTime.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Engine {
class Sprite;
class Text;
}

namespace Brenvik::Velmora {

struct IAPBoxPanelCellData;
class BountyBoxesTutorialController;
class CurrencyUIController;
class GameActionButton;
class Piece;
class ProgressBarController;
class ShopCellViewIAPBoxCellView;

struct BountyBoxesUiData {
    int numberOfRaccoonBoxes = 0;
    int openNowPrice = 0;
    bool canOfferSuperForFree = false;
};

/// The screen of the player's boxes: what can be done with the next raccoon box, and the boxes on sale.
class BountyBoxesUIController : public OffsetedUIController {
public:
    using Sequence = Pentaro::Orrin::OrrinSequence;

    Engine::Ref<GameActionButton> closeButton, shopButton, tokenButton, infoButton, videoButton, openNowButton;
    Engine::Ref<GameActionButton> openRaccoonBoxButton; // the box itself
    Engine::Ref<GameActionButton> readyButton;          // does the same, and shows when the box is ready
    Engine::Ref<Piece> openNowPiece, raccoonBoxTimer, statusText;
    Engine::Ref<Engine::Sprite> tokenSprite;
    Engine::Ref<ProgressBarController> crackingArc, raccoonsProgressBar;
    Engine::Ref<Engine::SceneObject> raccoonsProgress;
    Engine::Ref<Engine::Text> raccoonsProgressText;
    Engine::Ref<Engine::SceneObject> smallBoxesRow;
    Engine::List<Engine::Ref<Sequence>> smallBoxes; // each stands on its box, and shows it arriving
    Engine::Ref<ShopCellViewIAPBoxCellView> boxPanel;
    Engine::Ref<CurrencyUIController> currencyUIController;
    Engine::Ref<Engine::SceneObject> touchBlocker;
    Engine::Ref<Sequence> sequence;
    Engine::Ref<BountyBoxesTutorialController> tutorialController;

    /// Called whenever the offers are looked at, with whether a video is offered.
    Engine::Callback<bool> onFreeBoxOfferShow;
    /// The same, and whether the box can be opened for tokens.
    Engine::Callback<bool, bool> onRaccoonBoxOfferShow;

    void OnAwake() override;
    void Init(const BountyBoxesUiData& uiData, bool tutorial);
    void InitCurrencyPanel();
    void DeInitCurrencyPanel();
    void ShowUi(bool initBackground);
    void HideUi(bool showBox);
    void DisableTouches();

    bool IsNonVideoOptionAvailable() const { return isNonVideoOptionAvailable; }
    void UpdateBalance(int raccoons, int raccoonsPerBox);
    void UpdateMiddlePanel(int raccoonBoxes);
    void UpdateRaccoonBoxVideoAvailability();
    void UpdateOpenNowPrice(int price);
    void UpdateTimers(std::optional<Engine::TimeSpan> freeBoxTimeLeft, Engine::TimeSpan raccoonBoxTimeLeft);
    void OnStartOpeningRaccoonBox(int price);
    void OnRaccoonBoxReadyToOpen() { UpdateMiddlePanel(data.numberOfRaccoonBoxes); }
    void OnRaccoonBoxPurchased(int raccoonBoxes);

    static void Register();

private:
    void ShowSmallRaccoonsBoxes(int raccoonBoxes);
    void ShowOpenNowLabel();

    BountyBoxesUiData data;
    std::shared_ptr<IAPBoxPanelCellData> boxPanelData;
    bool isTutorial = false;
    bool isNonVideoOptionAvailable = false;
    float timeSinceBoxesVideoCheck = 3;
    int64_t shownSeconds = -1;
};

}
