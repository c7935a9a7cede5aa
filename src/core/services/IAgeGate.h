#pragma once

namespace Brenvik {

/// Whether the player is old enough for the phone's game services.
class IAgeGate {
public:
    virtual ~IAgeGate() = default;
    virtual bool IsPassed() = 0;
};

}
