#include "screens/touch/HastyTaps.h"

#include <algorithm>
#include <utility>

#include "core/state/StateManager.h"
#include "engine/input/Input.h"
#include "engine/interface/EventSystem.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// After either of them the player still gets his usual look.
constexpr float SecondsToRest = 0.2f;
constexpr float SecondsOfHaste = 0.7f;

/// Whether a finger has just come down on nothing that takes it.
bool HasTappedInVain() {
    const auto begins = [](const Touch& touch) { return touch.phase == Touch::Phase::Began; };
    if (!Input::MousePressed(0) && std::ranges::none_of(Input::Touches(), begins)) return false;
    const EventSystem* events = EventSystem::Current();
    return !events || !events->Selected();
}

}

void HastyTaps::OnUpdate(const BaseGameState* state, float frameSeconds) {
    sinceTap = HasTappedInVain() ? 0 : sinceTap + frameSeconds;
    sinceChange = std::exchange(lastState, state) == state ? sinceChange + frameSeconds : 0;
    const bool isHasty = sinceTap < SecondsToRest && sinceChange < SecondsOfHaste;
    if (isHasty && !StateManager<>::IsSeen()) StateManager<>::ExpectLook();
}

}
