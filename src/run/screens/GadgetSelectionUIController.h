#pragma once

#include "screens/fitting/OffsetedUIController.h"

namespace Engine {
class Graphic;
}

namespace Brenvik::Velmora {

class CurrencyUIController;
class GadgetSelectionTutorialController;
class GameActionButton;
class Piece;
class ScrollController;

/// What the select button does.
enum class ClaimButtonActionTypes : int { Buy, WatchAd, Select };

/// The screen of the gadget selection: the gadget's name and stock on the sun, arrows, and a foot with one button.
class GadgetSelectionUIController : public OffsetedUIController {
public:
    static constexpr const char* WatchAd = "home.watch_ad";
    static constexpr const char* SelectKey = "character.select";

    Engine::Ref<CurrencyUIController> currencyUiController;
    Engine::Ref<ScrollController> scrollController;
    Engine::Ref<GadgetSelectionTutorialController> gadgetSelectionTutorialController;
    Engine::Ref<GameActionButton> closeButton, nextButton, prevButton, selectButton, buyButton;
    Engine::Ref<Piece> nameLabel, amountLabel, hintLabel;
    Engine::Ref<Engine::Sprite> videoSign;
    Engine::List<Engine::Ref<Engine::Graphic>> pageDots; // one for each gadget there is
    Engine::Ref<Pentaro::Orrin::OrrinSequence> showHideSequence;

    ClaimButtonActionTypes CurrentSelectionButtonState() const { return currentSelectionButtonState; }

    void Init();
    void OnEnter();
    void OnExit();
    void PlayShowHideAnimation(bool show, bool instant);
    void RefreshUi();
    void RefreshVideoClipAvailability(bool available);
    void ShowHideCurrencyPanel(bool show);
    void DMRefreshUi();

    static void Register();

private:
    void ChangeGadget(bool swipeRight);
    void RefreshSelectButton(bool isOwned);
    void RefreshPageDots();
    bool HasChoice() const;
    bool MaySwipe() const;

    ClaimButtonActionTypes currentSelectionButtonState = ClaimButtonActionTypes::Buy;
    bool isVideoClipAvailable = false;
    Engine::Ref<Engine::SceneObject> dmGadgetSkinPartUI;
};

}
