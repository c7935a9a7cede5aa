#include "run/Register.h"

#include "engine/registry/Class.h"
#include "run/CollidableTypes.h"
#include "run/GameTimeManager.h"
#include "run/PickUpsController.h"
#include "run/RunnerController.h"
#include "run/SeasonalConfigType.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/camera/CameraShakeController.h"
#include "run/screens/Register.h"
#include "run/track/Register.h"

namespace Brenvik::Velmora {

namespace {

void RegisterCollidableTypes() {
    using enum CollidableTypes;
    Engine::Enumeration<CollidableTypes>("CollidableTypes", {{"Indestructible", Indestructible},
                                                             {"Climb", Climb},
                                                             {"NonClimb", NonClimb},
                                                             {"Slide", Slide},
                                                             {"Ramp", Ramp},
                                                             {"Tunnel", Tunnel},
                                                             {"Barrier", Barrier},
                                                             {"Portal", Portal},
                                                             {"Trigger", Trigger},
                                                             {"Rooftop", Rooftop},
                                                             {"Raccoon", Raccoon},
                                                             {"AudioTrigger", AudioTrigger},
                                                             {"Moving", Moving},
                                                             {"Ropes", Ropes},
                                                             {"Projectile", Projectile}});
}

void RegisterSeasonalConfigType() {
    using enum SeasonalConfigType;
    Engine::Enumeration<SeasonalConfigType>(
        "SeasonalConfigType",
        {{"Default", Default}, {"Halloween", Halloween}, {"Christmas", Christmas}, {"ChineseNewYear", ChineseNewYear}});
}

}

void RegisterRun() {
    RegisterCollidableTypes();
    RegisterSeasonalConfigType();
    PausableComponent::Register();
    CameraFollowPlayerConfig::Register();
    CameraShakeController::Register();
    RegisterTrack();
    CameraFollowPlayer::Register();
    PickUpsController::Register();
    RunnerController::Register();
    RegisterRunScreens();
}

}
