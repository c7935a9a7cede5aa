#include "screens/touch/HastyTaps.h"

#include <algorithm>
#include <utility>
#include <vector>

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
    bool isTaken = false; // by a button
    bool isHasty = false;
    float age = 0;
};

std::vector<NotedTap> lastTaps;             // one of each finger that hasn't rested: both thumbs may tap in turn
const BaseGameState* stateOfTaps = nullptr; // only compared
float secondsOfState = 0;

/// A mission's banner leaves the taps to the screen below it.
const BaseGameState* StateThatIsTapped(const VqGameStateManager& game) {
    const BaseGameState* top = game.CurrentState();
    return top && top->GameState() == GameStates::Banner ? game.GetParentState() : top;
}

bool IsSamePlace(Vector2 one, Vector2 other) {
    return glm::distance(one, other) < PlaceSize * static_cast<float>(Window::Width());
}

void NoteTap(Vector2 pixel) {
    const EventSystem* events = EventSystem::Current();
    const NotedTap tap{pixel, events && events->Selected(), HastyTaps::Include(pixel, false)};
    std::erase_if(lastTaps, [&](const NotedTap& last) { return IsSamePlace(last.pixel, pixel); });
    lastTaps.push_back(tap);
}

}

void HastyTaps::OnUpdate(const VqGameStateManager& game, float frameSeconds) {
    for (NotedTap& tap : lastTaps) tap.age += frameSeconds;
    std::erase_if(lastTaps, [](const NotedTap& tap) { return tap.age > SecondsToRest; });
    const BaseGameState* state = StateThatIsTapped(game);
    secondsOfState = std::exchange(stateOfTaps, state) == state ? secondsOfState + frameSeconds : 0;
    if (Input::MousePressed(0)) NoteTap(Input::MousePosition());
    for (const Touch& touch : Input::Touches())
        if (touch.phase == Touch::Phase::Began) NoteTap(touch.position);
}

bool HastyTaps::Include(Vector2 pixel, bool closes) {
    if (secondsOfState > SecondsToSeeScreen) return false;
    return std::ranges::any_of(lastTaps, [&](const NotedTap& last) {
        if (closes && last.isTaken) return false;
        return IsSamePlace(pixel, last.pixel) && (last.isHasty || last.age > secondsOfState);
    });
}

}
