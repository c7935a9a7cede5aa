#pragma once

#include "engine/time/Clock.h"
#include "screens/shell/NativeState.h"

namespace Brenvik::Velmora {

/// The phone's notice that the allowed playing time is over, in which it asks for the player's identity card.
class DMAntiAddictionDialogState : public NativeState {
public:
    static constexpr double MaxSecond = 30; // between two questions to the phone

    using NativeState::NativeState;

    /// Opens it if the time is over, and answers whether it did.
    bool TryOpen();
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;

private:
    Engine::DateTime lastCheck = Engine::Clock::UtcNow();
};

}
