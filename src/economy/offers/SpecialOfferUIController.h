#pragma once

#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class GameActionButton;
class OfferPicture;
class SpecialOfferHandler;

/// The postcard of a general offer. Its whole picture is the button that buys.
class SpecialOfferUIController : public OffsetedUIController {
public:
    Engine::Ref<OfferPicture> picture;
    Engine::Ref<GameActionButton> buttonBackground, buttonClose;
    Engine::List<Engine::Ref<GameActionButton>> declineButtons;

    void SetData(std::shared_ptr<SpecialOfferHandler> handler);
    void OnAwake() override;
    void OnUpdate() override;

    static void Register();
};

}
