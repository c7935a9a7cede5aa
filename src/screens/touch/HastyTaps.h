#pragma once

namespace Brenvik::Velmora {

class BaseGameState;

/// A finger that goes on tapping from the last screen. What has come under it doesn't count until it rests for half a
/// second, or the screen has stood there for one: so it neither buys nor gives up what the player hasn't seen.
class HastyTaps {
public:
    /// Once a frame, with the state that takes the taps.
    void OnUpdate(const BaseGameState* state, float frameSeconds);

private:
    const BaseGameState* lastState = nullptr; // only compared
    float sinceChange = 0, sinceTap = 1;
};

}
