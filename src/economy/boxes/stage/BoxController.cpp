#include "economy/boxes/stage/BoxController.h"

#include "engine/animation/Animator.h"
#include "engine/objects/SceneObject.h"
#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void BoxController::SetType(BoxType type) {
    freeBox->SetActive(type == BoxType::Free);
    raccoonBox->SetActive(type == BoxType::Raccoon);
    premiumBox->SetActive(type == BoxType::Premium);
    gadgetBox->SetActive(type == BoxType::Gadget);
    animator->SetFlag("Premium", IsPremium(type));
}

void BoxController::EnableGlow(bool enable, BoxType type) {
    raccoonBoxGlow->SetActive(enable && type == BoxType::Raccoon);
    premiumBoxGlow->SetActive(enable && type == BoxType::Premium);
    gadgetBoxGlow->SetActive(enable && type == BoxType::Gadget);
}

void BoxController::PlayFlash() {
    flash->Stop();
    flash->Play();
}

void BoxController::PLayIdleShine() { idleShine->Play(); }
void BoxController::PLayIdleShinePremium() { idleShinePremium->Play(); }

void BoxController::Register() {
    using This = BoxController;
    Engine::Class<This, Engine::Component>("BoxController")
        .Field("Animator", &This::animator)
        .Field("FreeBox", &This::freeBox)
        .Field("RaccoonBox", &This::raccoonBox)
        .Field("PremiumBox", &This::premiumBox)
        .Field("GadgetBox", &This::gadgetBox)
        .Field("RaccoonBoxGlow", &This::raccoonBoxGlow)
        .Field("PremiumBoxGlow", &This::premiumBoxGlow)
        .Field("GadgetBoxGlow", &This::gadgetBoxGlow)
        .Field("Pile", &This::pile)
        .Field("Shadow", &This::shadow)
        .Field("BoxLight", &This::boxLight)
        .Field("LaserBeam", &This::laserBeam)
        .Field("Flash", &This::flash)
        .Field("IdleShine", &This::idleShine)
        .Field("IdleShinePremium", &This::idleShinePremium)
        .Field("KnockSound", &This::knockSound)
        .Field("OpenSound", &This::openSound)
        .Call("PlayFlash", &This::PlayFlash)
        .Call("PLayIdleShine", &This::PLayIdleShine)
        .Call("PLayIdleShinePremium", &This::PLayIdleShinePremium)
        .Call("PlayKnockSound", &This::PlayKnockSound)
        .Call("PlayOpenSound", &This::PlayOpenSound);
}

}
