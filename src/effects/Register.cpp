/*
 * Registers the classes of the effects folder in one pass, so that content can refer to them by
 * name. Each call hands over to a static Register or to a function that registers a whole group.
 * The shown Register methods of the two audio classes tell what such a call does: it ties text
 * names to fields and callable methods. A new class of this folder needs its header above and its
 * call in the list.
 */
#include "effects/Register.h"

#include "effects/audio/AudioEventMusicController.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/BuilderShaderController.h"
#include "effects/environment/DipToOrrinSequenceController.h"
#include "effects/environment/DipToWhiteController.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/environment/FadeInFadeOutController.h"
#include "effects/environment/SkyVeil.h"
#include "effects/environment/StillEnvironment.h"
#include "effects/environment/SunburstVeil.h"
#include "effects/environment/WorldShading.h"
#include "effects/projectiles/ClearingEffect.h"
#include "effects/projectiles/ProjectilesConfiguration.h"
#include "effects/scenery/BarShadow.h"
#include "effects/scenery/Floating.h"
#include "effects/scenery/Landscape.h"
#include "effects/scenery/MistBars.h"
#include "effects/scenery/NameSign.h"
#include "effects/scenery/PictureLens.h"
#include "effects/scenery/PictureSprite.h"
#include "effects/scenery/WorldLook.h"
#include "effects/superpower/HeroSuperpowerControllers.h"
#include "effects/timeline/Register.h"
#include "effects/trails/Trail.h"
#include "effects/tunnels/TunnelController.h"
#include "effects/tunnels/TunnelRings.h"
#include "effects/vfx/AuthoringAids.h"
#include "effects/vfx/BuilderEffectController.h"
#include "effects/vfx/BuilderPropEffectController.h"
#include "effects/vfx/CameraOverdrawMonitor.h"
#include "effects/vfx/EffectController.h"
#include "effects/vfx/GrowingEffect.h"
#include "effects/vfx/ParticleSystemEffect.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void RegisterEffects() {
    WorldShading::Register();
    WorldLook::Register();
    PictureLens::Register();
    PictureSprite::Register();
    Landscape::Register();
    MistBars::Register();
    BarShadow::Register();
    Floating::Register();
    GrowingEffect::Register();
    NameSign::Register();

    // EnvironmentConfig has no header of its own among the includes. The same goes for ScreenFade,
    // TrailController, SuperpowerController and ClearingEffectConfig, which come in through other
    // headers.
    EnvironmentConfig::Register();
    EnvironmentShaderController::Register();
    BuilderShaderController::Register();
    StillEnvironment::Register();
    ScreenFade::Register();
    SkyVeil::Register();
    SunburstVeil::Register();
    FadeInFadeOutController::Register();
    DipToWhiteController::Register();
    DipToOrrinSequenceController::Register();
    // Also registers the MusicState enumeration, the music records and PreloadAudioHolder, which
    // therefore have no call of their own here. The manager has a field for the
    // AudioEventMusicController, yet is registered before it.
    GameAudioEventManager::Register();
    // A group function: new timeline tracks belong in it, not in this list.
    RegisterTimelineTracks();
    EffectController::Register();
    ParticleSystemEffect::Register();
    BuilderEffectController::Register();
    BuilderPropEffectController::Register();
    CameraOverdrawMonitor::Register();
    RegisterAuthoringAids();
    AudioEventMusicController::Register();
    Trail::Register();
    TrailController::Register();
    SuperpowerController::Register();
    RegisterHeroSuperpowerControllers();
    ClearingEffect::Register();
    ClearingEffectConfig::Register();
    ProjectilesConfiguration::Register();
    TunnelRings::Register();
    TunnelController::Register();
}

}
