#pragma once

#include <memory>

namespace Brenvik::Velmora {

struct BeUser;

/// One offer to restore a game. The offer and its confirmation share it.
struct RestoreData {
    enum class RestoreConfirmResolutions : int { Back, Restore, Discard, No };

    std::shared_ptr<BeUser> beState;      // the game that the backend has
    std::shared_ptr<BeUser> currentState; // the one on this phone
    bool isRestoreOld = false;            // the player chose the backend's
    RestoreConfirmResolutions restoreConfirmResolution = RestoreConfirmResolutions::Back;
};

}
