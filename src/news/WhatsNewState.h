#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Tells once what a new version brings. Patches don't count, and a player who is still new hears nothing.
class WhatsNewState : public BaseGameState {
public:
    static constexpr const char* PrefsKey = "WhatsNewState.ShownVersion";

    using BaseGameState::BaseGameState;

    void Init();
    bool CanOpen() const;
    bool TryOpen();

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

    /// "1.4" for "1.4.2", and "2.0" for "2". A text that is no version stands for itself.
    static std::string MajorAndMinorOf(const std::string& version);

private:
    void MarkShown();

    std::string appVersion;
    bool alreadyShown = true;
};

}
