#include "screens/touch/HastyTaps.h"

#include <utility>

#include "engine/drawing/Window.h"
#include "engine/input/Input.h"
#include "engine/interface/EventSystem.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr float SecondsToSeeScreen = 1;
constexpr float SecondsToRest = 0.6f;
constexpr float PlaceSize = 0.2f; // of the display's width

struct NotedTap {
    Vector2 pixel{0};
    float age = SecondsToRest + 1;
    bool isTaken = false; // by a button
    bool isHasty = false;
};

NotedTap lastTap;
const BaseGameState* stateOfTaps = nullptr; // only compared
float secondsOfState = 0;

/// A mission's banner leaves the taps to the screen below it.
const BaseGameState* StateThatIsTapped(const VqGameStateManager& game) {
    const BaseGameState* top = game.CurrentState();
    return top && top->GameState() == GameStates::Banner ? game.GetParentState() : top;
}

void NoteTap(Vector2 pixel) {
    const EventSystem* events = EventSystem::Current();
    lastTap = {pixel, 0, events && events->Selected(), HastyTaps::Include(pixel, false)};
}

}

void HastyTaps::OnUpdate(const VqGameStateManager& game, float frameSeconds) {
    lastTap.age += frameSeconds;
    const BaseGameState* state = StateThatIsTapped(game);
    secondsOfState = std::exchange(stateOfTaps, state) == state ? secondsOfState + frameSeconds : 0;
    if (Input::MousePressed(0)) NoteTap(Input::MousePosition());
    for (const Touch& touch : Input::Touches())
        if (touch.phase == Touch::Phase::Began) NoteTap(touch.position);
}

bool HastyTaps::Include(Vector2 pixel, bool closes) {
    if (secondsOfState > SecondsToSeeScreen || lastTap.age > SecondsToRest) return false;
    if (closes && lastTap.isTaken) return false;
    const bool isSameFinger = glm::distance(pixel, lastTap.pixel) < PlaceSize * static_cast<float>(Window::Width());
    return isSameFinger && (lastTap.isHasty || lastTap.age > secondsOfState);
}

}
