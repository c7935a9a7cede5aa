#pragma once

#include "screens/fitting/OffsetedUIController.h"
#include "settings/SettingsRows.h"

namespace Brenvik {
class ScrollViewController;
}

namespace Brenvik::Velmora {

class GameActionButton;
class SettingsFooterController;

/// The screen of the settings or of a legal page: a close button and the footer, and a list of rows or a seal between.
class SettingsPageUIController : public OffsetedUIController {
public:
    Engine::Ref<SettingsFooterController> footerController;

    void OnAwake() override;
    /// Replaces what the list shows.
    void ShowRows(SettingsRows value);

    static void Register();

protected:
    SettingsRows rows;

private:
    Engine::Ref<GameActionButton> closeButton;
    Engine::Ref<GameActionButton> sealButton; // optional; fires OpenUrl without an address
    Engine::Ref<ScrollViewController> scrollView;
};

}
