#pragma once

#include "screens/states/Visit.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class CharacterSelectionController;
class CharacterSelectionUIController;
struct SkinPrice;

/// The choice of hero and skin. It lies over home, whose scene it borrows; the player changes a copy of the line-up,
/// which is saved by selecting or buying.
class CharacterSelectionState : public BaseGameState {
public:
    struct CharacterSelectionData {
        Engine::Ref<Pentaro::Orrin::OrrinSequence> characterScreenTransitionOrrinSequence;
        Engine::Ref<CharacterSelectionController> characterSelectionController;
        std::optional<std::string> selectedSkinId; // to show first, in place of the one that is worn
    };

    using BaseGameState::BaseGameState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnUpdate() override;
    void OnPreExit(BaseGameState* nextState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnUnload() override;

    void NavigateToHomeScreen();

private:
    void OnTransitionEnd() { now->isTransitioning = false; }
    void SwitchCharacter(int position);
    void OnSkinButton(int button);
    void PreviewNextSkin(bool right);
    void Leave();
    void Buy();
    void TryToBuySkin(const SkinPrice& price);
    void ReportPurchase(const std::string& skinId, int price);
    void OpenTokenEvent(bool autoTriggered);
    void EquipCharacter(bool withoutSelectAnimation);
    void SelectEquippedSkin();
    void TryCompleteTutorialStages();
    bool IsEquippedSkinPreviewed() const;

    struct Progress {
        Engine::Ref<CharacterSelectionController> scene;
        Engine::Ref<CharacterSelectionUIController> screen;
        Engine::Ref<Pentaro::Orrin::OrrinSequence> transition;
        bool isTransitioning = false; // actions are dropped
        float secondsToPriceCheck = 1;
    };
    Visit<Progress> now{*this};
};

}
