#pragma once

#include <string>

namespace Brenvik::Velmora {

class BaseGameState;

/// What the state manager tells analytics about changes of screen.
class ScreenTracker {
public:
    virtual ~ScreenTracker() = default;
    virtual void StartScreenChange(const BaseGameState* newState) = 0;
    virtual void TryAddScreenEnterEvent(const std::string& previousScreen, const std::string& currentScreen,
                                        const std::string& lastAction) = 0;
};

}
