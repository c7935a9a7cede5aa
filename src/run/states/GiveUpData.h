#pragma once

namespace Brenvik::Velmora {

/// The give-up state may be entered with this, or with nothing.
struct GiveUpData {
    bool isDebug = false; // every action only closes the dialog
};

}
