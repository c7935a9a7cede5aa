#pragma once

#include "screens/fitting/OffsetedUIController.h"
#include "ui_toolkit/scroll/ScrollViewController.h"

namespace Brenvik::Velmora {

class CurrencyUIController;
class DMOfferView;
class GameActionButton;
class ImageTextController;

/// A postcard of an offer.
class DMOfferScreen : public OffsetedUIController {
public:
    Engine::List<Engine::Ref<GameActionButton>> closeButtons;

    void OnAwake() override;

    /// Also registers the screens below.
    static void Register();
};

class DMFirstSpecialOfferUIController : public DMOfferScreen {
public:
    Engine::Ref<DMOfferView> offer;

    void Init();
};

class DMSaveMeFirstSpecialOfferUIController : public DMFirstSpecialOfferUIController {
public:
    Engine::Ref<ImageTextController> gemCurrencyTextController; // shows the player's tokens

    void Init();
};

class DMGemsSpecialOfferUIController : public DMOfferScreen {
public:
    Engine::Ref<DMOfferView> offer;
    Engine::Ref<ImageTextController> gemCurrencyTextController;

    void Init();
};

/// The list of the day's packs.
class DMIapSpecialOfferUIController : public DMOfferScreen {
public:
    Engine::Ref<ScrollViewController> scrollViewController;
    Engine::Ref<CurrencyUIController> currencyUiController;

    void ReloadScrollView();
    void InitCurrencyPanel(bool init);

private:
    void FitListTo(int tickets);
};

}
