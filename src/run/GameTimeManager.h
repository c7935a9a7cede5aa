#pragma once

namespace Brenvik::Velmora {

/// Not built yet: the time scales of a run.
class GameTimeManager {
public:
    static void Init() {}
};

}
