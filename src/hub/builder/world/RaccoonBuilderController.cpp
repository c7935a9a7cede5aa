/*
 * Hangs props on a raccoon figure and passes calls on to the effects of those props. AddProp
 * spawns a prop under one of two joints and puts its effect in a shared list. The play, stop and
 * rotation calls then run through that list, so they reach just the props added before them and do
 * nothing while it is empty.
 */
#include "hub/builder/world/RaccoonBuilderController.h"

#include "core/util/Assert.h"
#include "effects/vfx/BuilderPropEffectController.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "engine/values/Text.h"
#include "hub/builder/world/RaccoonTypeData.h"
#include "run/setpieces/raccoons/RaccoonPropController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RaccoonBuilderController::AddProp(const RaccoonPropData& data, bool withEffect) {
    // An entry without a prop is skipped before its handle type is checked, so it may leave the
    // type Undefined.
    if (!data.prop) return;
    Assert::IsTrue(data.handleType != PropHandleType::Undefined,
                   "Handle type Undefined not handled in switch statement");
    // Every type but CharacterRootJoint ends up on the addon joint, so a newly added type would
    // hang there without an error.
    Transform* joint = data.handleType == PropHandleType::CharacterRootJoint ? characterRootJoint : characterAddonJoint;
    const RaccoonPropController& prop = Instantiate(*data.prop, joint);
    if (!prop.propEffect) return;
    prop.propEffect->OnSpawn(GetTransform(), withEffect);
    // An effect spawned with withEffect false still gets its OnSpawn but isn't listed, so later
    // clip events pass it by.
    if (withEffect) propEffects.push_back(prop.propEffect);
}

void RaccoonBuilderController::StopPropEffect() {
    for (const auto& effect : propEffects) effect->StopPropEffect();
}

void RaccoonBuilderController::PlayPropEffect() {
    for (const auto& effect : propEffects) effect->PlayPropEffect();
}

void RaccoonBuilderController::PlayPropEffectSequence(const std::string& bookmark) {
    for (const auto& effect : propEffects) effect->PlayPropEffectSequence(bookmark);
}

void RaccoonBuilderController::FreezeRotation() {
    for (const auto& effect : propEffects) effect->FreezeRotation();
}

void RaccoonBuilderController::UnFreezeRotation() {
    for (const auto& effect : propEffects) effect->UnFreezeRotation();
}

void RaccoonBuilderController::ToggleShadow(bool visible) {
    if (raccoonShadow) raccoonShadow->SetActive(visible);
}

void RaccoonBuilderController::SetBoundsForIntroAnimation() {
    // Names are compared in lower case, so "Body_LOD0" counts as body and keeps its bounds. Of the
    // others just the height of the centre moves; the size stays as it is.
    for (const auto& renderer : renderers)
        if (ToLower(renderer->Name()).find("body") == std::string::npos && renderer->localBounds)
            renderer->localBounds->centre.y = -0.6f;
}

void RaccoonBuilderController::Register() {
    using This = RaccoonBuilderController;
    Class<This, Component>("RaccoonBuilderController")
        .Field("RaccoonAnimation", &This::raccoonAnimation)
        .Field("RaccoonShadow", &This::raccoonShadow)
        .Field("Renderers", &This::renderers)
        .Field("CharacterRootJoint", &This::characterRootJoint)
        .Field("CharacterAddonJoint", &This::characterAddonJoint)
        .Call("PlayPropEffect", &This::PlayPropEffect)
        .Call("PlayPropEffectSequence", &This::PlayPropEffectSequence)
        .Call("FreezeRotation", &This::FreezeRotation)
        .Call("UnFreezeRotation", &This::UnFreezeRotation);
    // RaccoonTypeData's WorkerType field is of this type, so the names are registered ahead of
    // that class.
    Enumeration<RaccoonWorkerType>("RaccoonWorkerType",
                                   {{"Small", RaccoonWorkerType::Small}, {"Big", RaccoonWorkerType::Big}});
    Class<RaccoonTypeData, Asset>("RaccoonTypeData")
        .Field("WorkerType", &RaccoonTypeData::type)
        .Field("PrefabLOD0", &RaccoonTypeData::prefabLOD0)
        .Field("PrefabLOD1", &RaccoonTypeData::prefabLOD1);
}

}
