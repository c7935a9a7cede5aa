/*
 * Unfolds and folds a sail through its sequence and lets it glide from a given place to its own.
 * GlideFrom sets the offset, and EachLateFrame shrinks it to nothing.
 */
#include "characters/addons/KiteController.h"

#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "engine/time/ObjectClock.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

void KiteController::EnableKite(bool enable, bool instantly) {
    if (enable) GetObject().SetActive(true);
    // Cancels a glide in progress, so GlideFrom has to come after EnableKite.
    wayLeft = 0;
    GetTransform().SetLocalPosition(Engine::Zero);
    kiteSequence->Play(enable ? "Start" : "End", instantly);
    if (enable) kiteSequence->CustomUpdate(0); // takes the place of the road's in this very picture
}

void KiteController::GlideFrom(Engine::Vector3 place) {
    // Measured from the first mesh, which must exist, so that this mesh and not the object's
    // origin lands on `place`.
    way = place - meshRenderers[0]->GetTransform().Position();
    wayLeft = 1;
    GetTransform().SetPosition(GetTransform().Position() + way);
}

void KiteController::EachLateFrame() {
    constexpr float Seconds = 0.2f;
    if (wayLeft <= 0) return;
    // After 0.05 s a quarter of the glide is gone: 0.75 is left, and squared that is 0.5625 of the
    // way. The lower bound of 0 makes the last step end exactly in place.
    wayLeft = std::max(wayLeft - Engine::ObjectClock::FrameStep(*this) / Seconds, 0.0f);
    // Starts again from the parent's current place; otherwise the offsets would add up from frame
    // to frame.
    GetTransform().SetLocalPosition(Engine::Zero);
    GetTransform().SetPosition(GetTransform().Position() + way * (wayLeft * wayLeft));
}

void KiteController::Register() {
    Engine::Class<KiteController, AddOnController>("KiteController")
        .Field("kiteSequence", &KiteController::kiteSequence)
        .Uses({"Start", "End"});
}

}
