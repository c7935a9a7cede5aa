/*
 * Keeps one raccoon idling at a spot and switches it to its upgrade clip when the marker says so.
 * Init must run before TryPlay, which reads both the data and the settings. TryPlay draws a
 * configuration, spawns the figure and binds the clips; OnUpdate then counts down the current clip
 * and draws the next one. The raccoon reference is the shared state: while it is empty, OnUpdate
 * and TryStop do nothing.
 */
#include "hub/builder/world/RaccoonCrmAnimationsController.h"

#include "core/util/Assert.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/maths/Random.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/world/AnimationsHelper.h"
#include "hub/builder/world/BuilderPerformanceSettings.h"
#include "hub/builder/world/RaccoonBuilderController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RaccoonCrmAnimationsController::Init(const BuilderData& builderData, const BuilderPerformanceSettings& settings) {
    data = &builderData;
    performanceSettings = &settings;
}

// Draws by weight, so the probabilities needn't add up to 1. With weights 1 and 3 the sum is 4; a
// random 0.5 gives 2, which falls to 1 after the first entry and to -2 after the second, so the
// second is taken. The list must not be empty.
const RaccoonCrmData& RaccoonCrmAnimationsController::DrawConfiguration() const {
    float sum = 0;
    for (const RaccoonCrmData& configuration : raccoonCrmConfigurations) sum += configuration.probability;
    float drawn = static_cast<float>(Random::NextDouble()) * sum;
    for (const RaccoonCrmData& configuration : raccoonCrmConfigurations) {
        drawn -= configuration.probability;
        if (drawn < 0) return configuration;
    }
    // Reached when rounding leaves a rest of zero or more, or when all weights are 0; then the
    // weights no longer count.
    return raccoonCrmConfigurations[Random::Range(0, raccoonCrmConfigurations.Count())];
}

void RaccoonCrmAnimationsController::TryPlay() {
    if (raccoonInstance || raccoonCrmConfigurations.empty()) return;
    const RaccoonCrmData& first = DrawConfiguration();
    const RaccoonTypeData* kind = nullptr;
    // The loop doesn't stop at a match, so the last entry of the type wins.
    for (const auto& candidate : data->raccoonsDatas)
        if (candidate->type == first.raccoonType) kind = candidate;
    Assert::IsTrue(kind, "Data does not contain any Raccoon of type {0}", NameOf(first.raccoonType));

    raccoonInstance = &Instantiate(performanceSettings->fullDetailedRaccoons ? *kind->prefabLOD0 : *kind->prefabLOD1,
                                   &GetTransform());
    raccoonInstance->ToggleShadow(true);
    for (const RaccoonPropData& prop : first.propsData)
        raccoonInstance->AddProp(prop, performanceSettings->showIdleEffects);

    // All clips are bound now, so that going from one to the next takes no memory.
    ClipPlayer& player = *raccoonInstance->raccoonAnimation;
    for (const RaccoonCrmData& configuration : raccoonCrmConfigurations)
        player.Bind(player.Add(*configuration.animationClip, configuration.animationClip->Name()));
    idleClipsLoopingMode = true;
    // Started outright first, so that the cross-fade in PlayIdleClip has a running clip to begin
    // from.
    player.Play(first.animationClip->Name());
    PlayIdleClip(first);
}

void RaccoonCrmAnimationsController::PlayIdleClip(const RaccoonCrmData& configuration) {
    constexpr float Fade = 0.25f;
    constexpr float ShortestTurn = 2.5f; // short loops go round several times
    raccoonInstance->raccoonAnimation->CrossFade(configuration.animationClip->Name(), Fade);
    // A clip of length 1 gets 2.5 before the next draw, while one of length 4 keeps its 4.
    idleTimeLeft = std::max(configuration.animationClip->length, ShortestTurn);
}

void RaccoonCrmAnimationsController::TryStop() {
    // The reference is cleared before the object is destroyed, so a later TryPlay can spawn a new
    // raccoon.
    if (raccoonInstance) Destroy(&std::exchange(raccoonInstance, nullptr)->GetObject());
}

void RaccoonCrmAnimationsController::OnUpdate() {
    if (!raccoonInstance) return;
    const AnimClipDataObj marker = AnimationsHelper::GetAnimClipData(animClipTransform);
    // Stands before the check of the looping mode, so that the marker still shows and hides the
    // raccoon during and after the upgrade.
    raccoonInstance->GetObject().SetActive(marker.isVisible);
    if (!idleClipsLoopingMode) return;

    ClipPlayer& player = *raccoonInstance->raccoonAnimation;
    if (marker.clipIndex > 0) {
        // With the mode off this branch can't run again for this raccoon, and no idle clip cuts
        // in. TryPlay turns it on for the next one.
        idleClipsLoopingMode = false;
        raccoonInstance->StopPropEffect();
        raccoonInstance->ToggleShadow(false);
        player.Add(*upgradeAnimationClip, "upgrade").wrap = Clip::Wrap::Hold;
        player.Play("upgrade");
        return;
    }
    idleTimeLeft -= Clock::FrameStep();
    if (idleTimeLeft <= 0 || !player.IsPlaying()) PlayIdleClip(DrawConfiguration());
}

void RaccoonCrmAnimationsController::Register() {
    using This = RaccoonCrmAnimationsController;
    RecordClass<RaccoonCrmData>("RaccoonCrmData")
        .Field("Name", &RaccoonCrmData::name)
        .Field("AnimationClip", &RaccoonCrmData::animationClip)
        .Field("Probability", &RaccoonCrmData::probability)
        .Field("RaccoonType", &RaccoonCrmData::raccoonType)
        .Field("PropsData", &RaccoonCrmData::propsData);
    Class<This, Component>("RaccoonCrmAnimationsController")
        .Field("RaccoonCrmConfigurations", &This::raccoonCrmConfigurations)
        .Field("UpgradeAnimationClip", &This::upgradeAnimationClip)
        .Field("AnimClipTransform", &This::animClipTransform)
        .Field("ShowInIntroOnAllSettings", &This::showInIntroOnAllSettings);
}

}
