#pragma once

#include "engine/objects/Ref.h"

namespace Engine {
class Transform;
}

namespace Dromel {

class DromelOfferManager;

/// Gives the plan offers a place on a screen of the game. Without plans it shows nothing.
class PlanOfferHost {
public:
    /// The entry buttons go to the top of that column.
    void Enter(Engine::Transform& column);
    /// The buttons stay where they are, for a screen that shows below another or leaves with all that stands on it.
    void CloseDialogs();
    /// Closes the dialogs and takes the buttons back, before the screen is destroyed.
    void Leave();
    /// Every frame. A new day or the end of an offer changes the buttons.
    void Update();
    /// The screen opens no pop-up of its own meanwhile.
    bool IsDialogOpen() const;
    /// For the back key. False if no dialog is open.
    bool TryCloseDialog();

private:
    Engine::Ref<DromelOfferManager> offers; // none unless it has been entered
    float secondsToRefresh = 0;
};

}
