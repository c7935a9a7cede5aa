#pragma once

#include "engine/interface/Pointer.h"

namespace Brenvik::Velmora {

/// Stands beside a button that costs something or leads away, and lies where players swipe. A stroke as long as a swipe
/// is no tap.
class TapNotSwipe : public Engine::Component, public Engine::TakesDrag {
public:
    void WhenDragMayBegin(Engine::PointerEvent& event) override { event.useThreshold = false; }
    void WhenDragged(Engine::PointerEvent& event) override;

    static void Register();
};

}
