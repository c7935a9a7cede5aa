#pragma once

#include "characters/CharacterType.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class CharacterManager;
class CharacterSelectionController;
class CharacterSpecialOfferButtonController;
class CharacterTutorialController;
class CurrencyUIController;
class DividersUiController;
class GameActionButton;
class Piece;
class ScrollController;
class SkinData;
class VqCharacterController;

enum class EquipButtonState : int { Locked, Select };

/// The heroes' screen: a button over each portal, the hero's skins as stamps, and what can be done with the skin that
/// shows. Two skins stand side by side; three or more go round, with the one that shows in the middle.
class CharacterSelectionUIController : public OffsetedUIController {
public:
    using Sequence = Pentaro::Orrin::OrrinSequence;
    using Objects = Engine::List<Engine::Ref<Engine::SceneObject>>;

    static inline Engine::CallbackList<> onCharacterSelectionTransitionEnd;

    // Authored.
    Engine::List<Engine::Ref<GameActionButton>> characterButtons; // of the positions from 1 on
    Engine::List<Engine::Ref<GameActionButton>> skinButtons;
    Engine::Ref<Engine::Rectangle> portalButtons; // what holds those
    Engine::Ref<GameActionButton> characterButtonSelected, closeButton, tokenButton, seasonalTokenButton;
    Engine::Ref<GameActionButton> previousSkinButton, nextSkinButton;
    Engine::Ref<GameActionButton> selectGameActionButton, buyGameActionButton, lockGameActionButton;
    Engine::Ref<GameActionButton> characterBoxOpenGameActionButton, bountyBoxGameActionButton;
    Engine::Ref<CharacterSpecialOfferButtonController> specialOfferButton;
    Engine::Ref<Engine::SceneObject> specialOfferHolder; // hidden while the screen comes and goes
    Objects skinMarkers, portalSkinMarkers, portalLocks;
    Engine::Ref<Engine::SceneObject> previousButtonMarker, nextButtonMarker;
    Engine::List<Engine::Ref<Engine::Transform>> portalSkinMarkersAnchors;
    Engine::List<Engine::Ref<DividersUiController>> progressBars; // by skin button
    Engine::Ref<Piece> heroName, skinNote;
    Engine::Ref<Sequence> skinSelectSeq, skinDeselectSeq, skinSelectThreeSkinsMode;
    Engine::Ref<Sequence> characterSelectionUIShowHide, characterBuySeq;
    Engine::Ref<CharacterTutorialController> tutorialController;
    Engine::Ref<ScrollController> skinsScrollController;
    Engine::Ref<CurrencyUIController> currencyUiController;

    void PreInit(CharacterSelectionController& sceneController);
    void Init();
    void OnEnter();
    void OnExit();
    void DeInit();
    void OnUpdate() override;
    void OnLateUpdate() override;

    void HideCharScreenSeq(bool instant, bool fromSelect, bool changeStateToHome);
    void OpenTryItDialog();
    /// While it is off, swipes are ignored too.
    void EnableUiForPortals(bool enable);
    void SelectCharacter(CharacterType type);

    // The skins.
    bool IsTwoSkinsMode() const;
    std::string GetSkinIdByButtonClicked(int button) const;
    /// -1 for the skin in the middle of three, and for one that doesn't show.
    int GetButtonBySkinIndex(int skinIndex) const;
    void RefreshSkinUI();
    void SelectSkin();
    void RefreshProgressBars();
    void StartSkinSelectionSequence(bool right);

    // What can be done.
    void ToggleEquipButton(EquipButtonState state, CharacterType type);
    void ToggleBuyButton(int price, const std::string& currencyId);
    void ToggleBoxOpenButton(bool hasBoxes);
    void PlayCharacterBuySeq(VqCharacterController& model);

    void DisablePortalSkinMarkers();
    void DisableSkinMarker(int position);

    static void Register();

private:
    CharacterManager& Characters() const;
    const Engine::List<Engine::Ref<SkinData>>& Skins() const;
    int SkinIndexOfButton(int button) const;
    void ShowSkinOnButton(int button, const SkinData& skin);
    void ShowSkinNote();
    void ShowOnly(std::initializer_list<const GameActionButton*> buttons);
    void ShowCurrency(bool seasonal);
    void RefreshMarkers();
    void RefreshPortals();
    void PlacePortalMarks();
    void KeepPortalsBelowHead();

    // For sequences.
    void PrepareSkinButtonForSequence(bool leftToRight);
    void UnlockCharacterAfterSkinPurchase();
    void TryStartCharacterTutorial();
    void ChangeStateToHomeScreen();
    void ShowBuilder();
    void OnShowTransitionEnd();

    Engine::Ref<CharacterSelectionController> scene;
    Engine::Ref<GameActionButton> selectedSkinButton; // of two
    std::string currentSkinId;                        // the stamps stand round it
    bool uiShown = false;
};

}
