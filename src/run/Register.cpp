#include "run/Register.h"

#include "engine/registry/Class.h"
#include "run/ClearType.h"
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

void RegisterClearType() {
    using enum ClearType;
    Engine::Enumeration<ClearType>("ClearType", {{"Hit", Hit},
                                                 {"Shockwave", Shockwave},
                                                 {"SuperjumpSmash", SuperjumpSmash},
                                                 {"SaveMe", SaveMe},
                                                 {"SuperpowerBlast", SuperpowerBlast},
                                                 {"SuperpowerHit", SuperpowerHit},
                                                 {"SnowballHit", SnowballHit},
                                                 {"Shield", Shield},
                                                 {"RaccoonPushback", RaccoonPushback},
                                                 {"LaneClearBlast", LaneClearBlast},
                                                 {"MadScientistProjectile", MadScientistProjectile},
                                                 {"TeamworkFriendHit", TeamworkFriendHit},
                                                 {"RaccoonSmash", RaccoonSmash},
                                                 {"TeamworkFriendBlast", TeamworkFriendBlast},
                                                 {"LaserShipLaser", LaserShipLaser},
                                                 {"ExplosionBlast", ExplosionBlast}});
}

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
    RegisterClearType();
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
