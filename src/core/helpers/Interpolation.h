#pragma once

namespace Brenvik {

/// From one value to another while t goes from 0 to 1; outside it stays at the ends.
class Interpolation {
public:
    static float Acceleration(float from, float to, float t) {
        return t < 0 ? from : t > 1 ? to : from + (to - from) * t * t;
    }
    static float Deceleration(float from, float to, float t) {
        return t < 0 ? from : t > 1 ? to : from + (to - from) * (1 - (1 - t) * (1 - t));
    }
};

}
