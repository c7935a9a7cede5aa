#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;
class VqGameStateManager;

/// The foot of the settings and the legal pages: two links, and the game's name, which hides the id of the device.
class SettingsFooterController : public Engine::Component {
public:
    void Init(VqGameStateManager& manager);
    void SetUdid(std::string value) { udid = std::move(value); }
    /// Whoever looks the id up is about to talk to the support, so the backend gets the latest state.
    void ToggleUdid();
    static std::string GetAppNameAndVersion();

    static void Register();

private:
    Engine::Ref<GameActionButton> brenvikButton, othersButton, udidButton;
    Engine::Ref<Piece> text;

    Engine::Wired<VqGameStateManager> gameStateManager;
    std::string udid;
    bool isUdidDisplayed = false;
};

}
