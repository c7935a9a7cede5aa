#include "effects/superpower/HeroSuperpowerControllers.h"

#include "effects/vfx/GrowingEffect.h"
#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "screens/performance/PerformanceManager.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

// Kasimo --------------------------------------------------------------------------------------------------------------

void KasimoSuperpowerController::Init(Joint rootJoint, Joint bodyJoint, Joint addonJoint, Joint leftHandJoint,
                                      Joint rightHandJoint) {
    SuperpowerController::Init(rootJoint, bodyJoint, addonJoint, leftHandJoint, rightHandJoint);
    handFlare->SetActive(false);
    Attach(*handFlare, rightHandJoint);
}

void KasimoSuperpowerController::OnSuperpowerStart() {
    SuperpowerController::OnSuperpowerStart();
    GrowingEffect::Show(*handFlare, true);
}

void KasimoSuperpowerController::OnSuperpowerIntroEnd() { GrowingEffect::Show(*handFlare, false); }
void KasimoSuperpowerController::OnSuperpowerForwardEnd() { GrowingEffect::Show(*handFlare, false); }

void KasimoSuperpowerController::OnSuperpowerEnd() {
    SuperpowerController::OnSuperpowerEnd();
    GrowingEffect::Show(*handFlare, false);
}

// Dorvo ---------------------------------------------------------------------------------------------------------------

void DorvoSuperpowerController::Init(Joint rootJoint, Joint bodyJoint, Joint addonJoint, Joint leftHandJoint,
                                     Joint rightHandJoint) {
    SuperpowerController::Init(rootJoint, bodyJoint, addonJoint, leftHandJoint, rightHandJoint);
    shockwave->GetTransform().SetParent(nullptr); // its waves stay where they were made
    donut->SetActive(false);
    Attach(*donut, addonJoint);
    donutTrail->SetActive(false);
    Attach(*donutTrail, rootJoint);
}

void DorvoSuperpowerController::WhenDestroyed() {
    if (shockwave && !shockwave->GetTransform().Parent()) Engine::Destroy(&shockwave->GetObject());
}

void DorvoSuperpowerController::OnSuperpowerStart() {
    SuperpowerController::OnSuperpowerStart();
    donutTrail->SetActive(true);
    GrowingEffect::Show(*donut, true);
    spiralTrails->SetActive(!IsLowQualityDevice());
    puff->Stop();
}

void DorvoSuperpowerController::OnSuperpowerEnd() {
    SuperpowerController::OnSuperpowerEnd();
    donutTrail->SetActive(false);
    donutTrail->GetTransform().SetLocalPosition(Engine::Zero);
    GrowingEffect::Show(*donut, false);
}

void DorvoSuperpowerController::OnOffset(float offset) {
    Engine::Transform& trail = donutTrail->GetTransform();
    trail.SetLocalPosition(trail.LocalPosition() + Engine::Forward * offset);
}

void DorvoSuperpowerController::OnDonutFloorSmash(bool last) {
    const Engine::Vector3 at = GetClearPosition();
    if (last) {
        puff->GetTransform().SetPosition({at.x, 1, at.z - 5});
        puff->Play();
    } else {
        shockwave->GetTransform().SetPosition({at.x, 0.25f, at.z + 3});
        shockwave->Emit(1);
        splash->Emit(1);
    }
}

Engine::Vector3 DorvoSuperpowerController::GetClearPosition() const { return donut->GetTransform().Position(); }

// Tibbo ---------------------------------------------------------------------------------------------------------------

void TibboSuperpowerController::Init(Joint rootJoint, Joint bodyJoint, Joint addonJoint, Joint leftHandJoint,
                                     Joint rightHandJoint) {
    SuperpowerController::Init(rootJoint, bodyJoint, addonJoint, leftHandJoint, rightHandJoint);
    boardGlow->SetActive(false);
    Attach(*boardGlow, addonJoint);
}

void TibboSuperpowerController::SetBoard(Engine::SceneObject* specialItem) {
    board = specialItem;
    const Engine::Transform& place = board->GetTransform();
    onHisBack = {place.LocalPosition(), place.LocalRotation(), place.LocalScale()};
}

void TibboSuperpowerController::PutBoard(const BoardPlace& place) {
    Engine::Transform& transform = board->GetTransform();
    transform.SetLocalPosition(place.position);
    transform.SetLocalRotation(place.rotation);
    transform.SetLocalScale(place.scale);
}

void TibboSuperpowerController::OnSuperpowerStart() {
    SuperpowerController::OnSuperpowerStart();
    if (board) {
        PutBoard({{0, -0.02f, 0}, Engine::FromEuler({90, 0, 0}), {2.4f, 3.2f, 0.45f}}); // flat below his feet
        board->SetActive(true);
    }
    GrowingEffect::Show(*boardGlow, !IsLowQualityDevice());
}

void TibboSuperpowerController::OnSuperpowerEnd() {
    SuperpowerController::OnSuperpowerEnd();
    if (board) {
        PutBoard(onHisBack);
        board->SetActive(false);
    }
    GrowingEffect::Show(*boardGlow, false);
}

// Osker ---------------------------------------------------------------------------------------------------------------

void OskerSuperpowerController::Init(Joint rootJoint, Joint bodyJoint, Joint addonJoint, Joint leftHandJoint,
                                     Joint rightHandJoint) {
    SuperpowerController::Init(rootJoint, bodyJoint, addonJoint, leftHandJoint, rightHandJoint);
    Attach(*electricityBlast, rootJoint);
    Attach(*electricityHand, leftHandJoint);
}

void OskerSuperpowerController::OnSuperpowerIntroEnd() {
    if (electricityAttackSequence) electricityAttackSequence->Play("Start", false);
}

void OskerSuperpowerController::OnSuperpowerForwardEnd() {
    if (electricityAttackSequence) electricityAttackSequence->Play("End", false);
}

void OskerSuperpowerController::OnSuperpowerEnd() {
    SuperpowerController::OnSuperpowerEnd();
    if (electricityAttackSequence)
        electricityAttackSequence->Play("End", true, Pentaro::Orrin::OrrinSequencePlayFlags::kPlayIfDisabled);
}

void RegisterHeroSuperpowerControllers() {
    using Engine::Class;
    Class<KasimoSuperpowerController, SuperpowerController>("KasimoSuperpowerController")
        .Field("HandFlare", &KasimoSuperpowerController::handFlare);
    Class<MirenaSuperpowerController, SuperpowerController>("MirenaSuperpowerController");
    Class<DorvoSuperpowerController, SuperpowerController>("DorvoSuperpowerController")
        .Field("DonutTrail", &DorvoSuperpowerController::donutTrail)
        .Field("Donut", &DorvoSuperpowerController::donut)
        .Field("SpiralTrails", &DorvoSuperpowerController::spiralTrails)
        .Field("Shockwave", &DorvoSuperpowerController::shockwave)
        .Field("Splash", &DorvoSuperpowerController::splash)
        .Field("Puff", &DorvoSuperpowerController::puff);
    Class<TibboSuperpowerController, SuperpowerController>("TibboSuperpowerController")
        .Field("BoardGlow", &TibboSuperpowerController::boardGlow);
    Class<OskerSuperpowerController, SuperpowerController>("OskerSuperpowerController")
        .Field("ElectricityAttackSequence", &OskerSuperpowerController::electricityAttackSequence)
        .Uses({"Start", "End"})
        .Field("ElectricityBlast", &OskerSuperpowerController::electricityBlast)
        .Field("ElectricityHand", &OskerSuperpowerController::electricityHand);
}

}
