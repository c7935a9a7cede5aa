#include "screens/widgets/SmallWidgets.h"

#include "engine/registry/Class.h"
#include "screens/widgets/CameraFreezer.h"
#include "screens/widgets/UIParticleSystemController.h"

namespace Brenvik::Velmora {

void RegisterSmallWidgets() {
    using namespace Engine;
    Class<ManualUpdateLayoutGroup, LayoutGroup>("ManualUpdateLayoutGroup");
    Class<SpecialOfferButtonAnimationController, Component>("SpecialOfferButtonAnimationController")
        .Field("animator", &SpecialOfferButtonAnimationController::animator)
        .Call("EnableSeq", &SpecialOfferButtonAnimationController::EnableSeq);
    Class<AudioEventPlayController, Component>("AudioEventPlayController")
        .Field("OpenAudioEventData", &AudioEventPlayController::openAudioEventData)
        .Call("PlayAudio", &AudioEventPlayController::PlayAudio);
    Class<JSONContainer, Asset>("JSONContainer").Field("JSON", &JSONContainer::json);
    Class<closePanel, Component>("ClosePanel");
    Class<CameraFreezer, Component>("CameraFreezer");
    Class<UIParticleSystem, Graphic>("UIParticleSystem");
    Class<UIParticleSystemController, Component>("UIParticleSystemController")
        .Field("ParticleSystems", &UIParticleSystemController::particleSystems);
}

}
