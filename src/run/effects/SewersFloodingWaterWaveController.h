#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class TimelinePlayer;
}

namespace Brenvik::Velmora {

enum class SupersonicBoardWorldState : int;

/// The wave that washes over the picture when the board's canal floods. The water rises while it hides everything.
class SewersFloodingWaterWaveController : public Engine::Component {
public:
    Engine::Ref<Engine::TimelinePlayer> waterFloodDirector;

    void StartRun();
    void EndRun();
    void Pause(bool pause);
    /// The timeline calls it when the wave fills the picture.
    void OnFullScreenWipe();

    static void Register();

private:
    void OnWorldStateChange(SupersonicBoardWorldState state);

    bool isPaused = false;
};

}
