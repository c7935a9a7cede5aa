#include "run/effects/SewersFloodingWaterWaveController.h"

#include "effects/timeline/TimelinePlayerExtensions.h"
#include "engine/registry/Class.h"
#include "run/record/RunnerEvents.h"
#include "run/setpieces/gadgets/stages/SupersonicBoardWorldState.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SewersFloodingWaterWaveController::StartRun() {
    EndRun();
    RunnerEvents::onSupersonicBoardWorldStateChange.Add(this, &SewersFloodingWaterWaveController::OnWorldStateChange);
}

void SewersFloodingWaterWaveController::EndRun() {
    RunnerEvents::onSupersonicBoardWorldStateChange.Remove(this,
                                                           &SewersFloodingWaterWaveController::OnWorldStateChange);
    if (std::exchange(isPaused, false) || waterFloodDirector->IsPlaying())
        TimelinePlayerExtensions::StopAndReset(*waterFloodDirector);
}

void SewersFloodingWaterWaveController::Pause(bool pause) {
    if (pause && waterFloodDirector->IsPlaying()) {
        isPaused = true;
        waterFloodDirector->Pause();
    } else if (!pause && std::exchange(isPaused, false)) {
        waterFloodDirector->Play();
    }
}

void SewersFloodingWaterWaveController::OnWorldStateChange(SupersonicBoardWorldState state) {
    if (state == SupersonicBoardWorldState::FloodIntro) TimelinePlayerExtensions::PlayFromStart(*waterFloodDirector);
}

void SewersFloodingWaterWaveController::OnFullScreenWipe() {
    RunnerEvents::onSupersonicBoardWorldStateChange(SupersonicBoardWorldState::Flooded);
}

void SewersFloodingWaterWaveController::Register() {
    using This = SewersFloodingWaterWaveController;
    Class<This, Component>("SewersFloodingWaterWaveController")
        .Field("waterFloodDirector", &This::waterFloodDirector)
        .Call("OnFullScreenWipe", &This::OnFullScreenWipe)
        .MustBeCalled();
}

}
