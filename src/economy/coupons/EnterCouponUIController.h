#pragma once

#include "engine/objects/Callbacks.h"
#include "screens/stack/UIController.h"

namespace Brenvik {
class SubmitInputField;
}

namespace Brenvik::Velmora {

class GameActionButton;

/// The coupon dialog: a panel with the field for the code, and one that says that it was refused.
class EnterCouponUIController : public UIController {
public:
    Engine::Ref<GameActionButton> closeButton, skipButton, okButton, confirmButton;
    Engine::Ref<SubmitInputField> inputField;
    Engine::Ref<Engine::SceneObject> textEnterPanel, errorPanel;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> enterCouponSequence, errorSequence, keyboardChangeSequence;

    void OnAwake() override;
    void OnUpdate() override;

    /// True from the start of editing until the keyboard has gone.
    bool HasInputFieldFocus() const { return hasInputFieldFocus; }
    void RemoveInputFieldFocus();
    const std::string& GetInputFieldContent() const;
    /// The handler hears the keyboard's Done.
    void RegisterOnInputFieldSubmit(Engine::Callback<const std::string&> handler);
    void DeregisterOnInputFieldSubmit();

    void SetErrorPanel(bool show);
    /// The confirm button is off while a code is on its way.
    void SetLoadingState(bool isLoading);

    static void Register();

private:
    void ShowInCapitals(const std::string& text);
    void ExitTypingTweenFinished();

    bool previousInputFocusState = false;
    bool hasInputFieldFocus = false;
};

}
