#pragma once

namespace Brenvik {

class IAgeGate {
public:
    virtual ~IAgeGate() = default;
    virtual bool IsPassed() = 0;
};

}
