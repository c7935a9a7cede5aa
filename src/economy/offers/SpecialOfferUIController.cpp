#include "economy/offers/SpecialOfferUIController.h"

#include "economy/offers/OfferPicture.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/UIManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SpecialOfferUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    buttonBackground->RegisterClick(*gameStateManager, GameAction::Confirm);
    buttonClose->RegisterClick(*gameStateManager, GameAction::Close);
    for (auto& button : declineButtons) button->RegisterClick(*gameStateManager, GameAction::Close);
}

void SpecialOfferUIController::SetData(std::shared_ptr<SpecialOfferHandler> handler) {
    // Labels are laid out in parts of the screen and grow with its height. The picture has to grow with them, so the
    // whole dialog does, as far as the screen's width allows.
    constexpr float DialogWidth = 450;
    const UIManager& uiManager = *gameStateManager->uiManager;
    const Vector2 screen = uiManager.UiScreenSize();
    const float referenceHeight = uiManager.UiReferenceResolution().y;
    const float scale = std::min(screen.y / referenceHeight, screen.x / DialogWidth);
    GetTransform().SetLocalScale(Vector3(scale));
    picture->Show(std::move(handler), Vector2(screen.x / scale, referenceHeight));
}

void SpecialOfferUIController::OnUpdate() {
    OffsetedUIController::OnUpdate();
    picture->UpdateTimer(false);
}

void SpecialOfferUIController::Register() {
    using This = SpecialOfferUIController;
    Class<This, OffsetedUIController>("SpecialOfferUIController")
        .Field("Picture", &This::picture)
        .Field("ButtonBackground", &This::buttonBackground)
        .Field("ButtonClose", &This::buttonClose)
        .Field("DeclineButtons", &This::declineButtons);
}

}
