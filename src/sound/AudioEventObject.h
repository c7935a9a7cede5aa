#pragma once

namespace Brenvik {

/// Not built yet: a sound event that content chose, with volume and pitch.
class AudioEventObject {
public:
    bool HasData() const { return false; }
    void Play() {}
};

}
