// Components of figures and scenes that content may use, and no scene of this pack does.

#include "animation/AnimationStateMachineHelper.h"
#include "animation/GameTimeManager.h"
#include "animation/clips/AnimationClipImportSettings.h"
#include "animation/clips/AnimationLocomotionClip.h"
#include "characters/addons/AnimatedAddOnController.h"
#include "characters/addons/JointsController.h"
#include "effects/vfx/AuthoringAids.h"
#include "effects/vfx/BuilderEffectController.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Content.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/particles/Particles.h"
#include "events/common/TokenEventUtils.h"
#include "events/missions/SpecialEventGlobeController.h"
#include "events/tokens/meshes/MeshConfigurationModuleHelper.h"
#include "events/tokens/meshes/TokenEventDatabase.h"
#include "hub/selection/CharacterRimLightAnimationController.h"
#include "kinds/Worlds.h"
#include "run/placeables/instancing/CachedMeshModuleHelper.h"
#include "run/placeables/triggers/RunConfigurationTrigger.h"
#include "sequencer/OrrinSequence.h"
#include "support/TemplateTest.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;
using SpareEffects = TemplateTest;

const Colour Red(1, 0, 0, 1), Blue(0, 0, 1, 1);

TEST_F(SpareEffects, TheRimLightSweepsAndGivesASharedMaterialItsRimBack) {
    auto& light = Make<CharacterRimLightAnimationController>(R"({
        "CharacterRimLightAnimationController": {"MeshRenderers": ["./A", "./B"], "Duration": 0.5, "MinimumValue": 0},
        "children": [{"name": "A", "MeshRenderer": {"materials": "builder/materials/fur"}},
                     {"name": "B", "MeshRenderer": {"materials": "builder/materials/fur"}}]})");
    ShaderValues& values = light.meshRenderers[0]->SharedMaterial()->values;
    values.SetFloat("_RimOffset", 0.75f);
    Pass(1);
    light.Play();
    light.Play();
    for (int frame = 0; frame < 5; ++frame) light.OnUpdate();
    EXPECT_EQ(values.GetFloat("_RimOffset"), 0.5f);
    EXPECT_NEAR(values.GetFloat("_RimSmooth"), 0.5f, 0.001f);
    for (int frame = 0; frame < 3; ++frame) light.OnUpdate();
    EXPECT_FALSE(light.Playing());
    EXPECT_EQ(values.GetFloat("_RimOffset"), 0.75f);
}

TEST_F(SpareEffects, AnAnimatedAddOnHearsActionsByTheirPlaceInItsLists) {
    using Action = AnimatedAddOnController::Action;
    auto& addOn = Make<AnimatedAddOnController>(R"({"ClipPlayer": {},
        "AnimatedAddOnController": {"animationStateMachine": ".", "supportedActions": ["None", "GameOver", "Start"],
                                    "supportedHitActions": ["None", "Feet"]},
        "AnimationStateMachine": {"targetAnimation": ".", "updateTime": false,
          "parameters": {"Action": "int trigger", "HitAction": "int trigger"},
          "layers": {"Base": {"states": {"Folded": {"go": "Action == 2 -> Open"}, "Open": {"go": "HitAction == 1 -> Torn"},
                                         "Torn": {}}}}}})");
    const auto state = [&] {
        for (int frame = 0; frame < 3; ++frame) addOn.OnUpdate(0.1f);
        return addOn.animationStateMachine->layers[0].currentState->name;
    };
    JointsController joints;
    addOn.Init(joints, false);
    EXPECT_FALSE(addOn.GetObject().ActiveSelf());
    addOn.Enable(true);
    addOn.TrySetAnimationAction(Action::Jump);
    addOn.TrySetAnimationAction(Action::GameOver);
    EXPECT_EQ(state(), "Folded");
    addOn.TrySetAnimationAction(Action::Start);
    EXPECT_EQ(state(), "Open");
    addOn.TrySetHitAnimationAction(AnimatedAddOnController::HitAction::Feet);
    EXPECT_EQ(state(), "Torn");
}

TEST_F(SpareEffects, ClipRecordsKeepTheirCurvesInOrderAndTheirNamesInAnyCase) {
    AnimationLocomotionClip clip;
    clip.animationCurves.resize(10);
    for (size_t i = 1; i < 10; ++i) clip.animationCurves[i] = Curve::Line(0, 0, 1, static_cast<float>(i));
    Vector3 position, scale;
    Rotation rotation;
    clip.GetTransformAtTime(position, rotation, scale, 1);
    EXPECT_EQ(position, Vector3(0, 1, 2));
    EXPECT_EQ(Vector4(rotation.x, rotation.y, rotation.z, rotation.w), Vector4(3, 4, 5, 6));
    EXPECT_EQ(scale, Vector3(7, 8, 9));

    AnimationClipImportSettings settings;
    settings.importSettings.emplace_back().name = "Élan";
    EXPECT_TRUE(settings.FindAnimationClipImportSettings("éLAN"));
    EXPECT_FALSE(settings.FindAnimationClipImportSettings("Élans"));
}

TEST_F(SpareEffects, WhatIsPausableFollowsTheRunsTimeWhileItsComponentLives) {
    auto& pausable = Make<PausableComponent>(R"({
        "Particles": {}, "OrrinSequence": {"duration": 1}, "ClipPlayer": {"clip": "models/raccoon#idle"},
        "PausableComponent": {"particleSystems": ".", "animations": ".", "sequences": "."}})");
    const Particles& particles = *pausable.GetComponent<Particles>();
    const ClipPlayer& player = *pausable.GetComponent<ClipPlayer>();
    Pass(1);
    GameTimeManager::SetTimeScale(0.5f);
    EXPECT_EQ(particles.simulationSpeed, 0.5f);
    EXPECT_EQ(player.Find("idle")->speed, 0.5f);
    GameTimeManager::Follow({&pausable.GetTransform()});
    GameTimeManager::SetTimeScale(0.5f);
    EXPECT_EQ(particles.simulationSpeed, 1) << "its place in the run slows it down already";
    GameTimeManager::Follow({});
    GameTimeManager::SetTimeScale(0.5f);
    DestroyNow(&pausable);
    GameTimeManager::SetTimeScale(1);
    EXPECT_EQ(particles.simulationSpeed, 0.5f);
}

TEST_F(SpareEffects, AnUpgradesParticlesWaitForTheirSpawn) {
    auto& effect = Make<BuilderParticlesEffectController>(R"({"Particles": {"playAtStart": false, "ratePerSecond": 40},
        "BuilderParticlesEffectController": {"ParticleSystems": "."}})");
    Pass(2);
    EXPECT_TRUE(effect.particleSystems[0]->Living().empty());
    effect.OnSpawn();
    Pass(2);
    EXPECT_FALSE(effect.particleSystems[0]->Living().empty());
}

TEST_F(SpareEffects, AnAuthorsSceneStaysFlat) {
    Make<GlobalCurvatureZeroSetter>(R"({"GlobalCurvatureZeroSetter": {},
        "StillEnvironment": {"environmentConfig": {"WorldCurvatureFactorDistanceOffset": [0, 1, 0, 0]}}})");
    Pass(1);
    EXPECT_EQ(ShaderGlobals::Values().GetVector("_WorldCurvatureFactor"), Vector4(0));
}

TEST_F(SpareEffects, AnAuthorTriesATokenInTheHubAndOnTheTrack) {
    auto& helper = Make<MeshConfigurationModuleHelper>(R"({
        "MeshConfigurationModuleHelper": {"BackgroundFlare": "./Flare", "BackgroundGlow": "./Glow", "TokenTransform": "./Token"},
        "children": [{"name": "Flare", "MeshRenderer": {"materials": "scenery/thing"}},
                     {"name": "Glow", "MeshRenderer": {"materials": "scenery/thing"}},
                     {"name": "Token", "MeshRenderer": {}, "CachedMeshModuleHelper": {}}]})");
    const auto flare = [&] {
        helper.SetValues(Up, -Up, {.foreground = Red, .background = Blue}, {Worlds::World2, Worlds::AllWorlds},
                         {White, Blue}, {White, Red});
        return helper.backgroundFlare->OwnMaterial().values.GetColour("_MultColor0");
    };
    EXPECT_EQ(flare(), Red * TokenEventUtils::FlareIntensity);
    EXPECT_EQ(helper.backgroundGlow->OwnMaterial().values.GetColour("_Color"), Blue);
    helper.tokenType = MeshConfigurationModuleHelper::Type::Runner;
    EXPECT_EQ(flare(), Blue * TokenEventUtils::FlareIntensity);
    EXPECT_EQ(helper.tokenTransform->LocalPosition(), -Up);

    Mesh* pot = Content::Load<Mesh>("models/raccoon_things#pot");
    Below<CachedMeshModuleHelper>(helper, "Token").SetMesh(pot);
    EXPECT_EQ(Below<MeshRenderer>(helper, "Token").mesh.Get(), pot);

    const auto& events = Read<TokenEventDatabase>(R"({"type": "TokenEventDatabase", "Definitions": [
        {"type": "TokenEventDefinition", "TokenId": "shell"},
        {"type": "TokenEventDefinition", "TokenId": "leaf",
         "FlareColorPairsPerWorld": {"World": "World2", "FlareColorPair": {"ColorOne": "#FF0000"}}}]})");
    EXPECT_FALSE(events.GetDefinitionByTokenId("star"));
    EXPECT_EQ(events.GetDefinitionByTokenId("leaf")->GetFlareColorPairForWorld(Worlds::World2).colorOne, Red);
    EXPECT_EQ(events.GetDefinitionByTokenId("leaf")->GetFlareColorPairForWorld(Worlds::World1).colorOne, Colour(0));
}

TEST_F(SpareEffects, TheGlobeOfTheMissionsTurnsOnlyWhileItIsOn) {
    auto& globe = Make<SpecialEventGlobeController>(R"({
        "SpecialEventGlobeController": {
          "ActiveGlobeMaterial": "scenery/thing", "ActiveContinentsMaterial": "scenery/thing",
          "InactiveGlobeMaterial": "scenery/thing", "InactiveContinentsMaterial": "scenery/thing",
          "GlobeMeshRenderer": "./Sea", "ContinentsMeshRenderer": "./Land", "GlobeToRotate": ".",
          "GlobeSparkle": "./Sparkle", "RotateVector": [0, 2, 0]},
        "children": [{"name": "Sea", "MeshRenderer": {}}, {"name": "Land", "MeshRenderer": {}}, {"name": "Sparkle"}]})");
    for (const bool isOn : {true, false}) {
        globe.ToggleGlobe(isOn);
        globe.OnUpdate();
        EXPECT_EQ(globe.GetTransform().LocalRotation() != NoRotation, isOn);
    }
}

TEST_F(SpareEffects, AConfigurationTriggerTakesItsRecordsValues) {
    auto& trigger = Make<RunConfigurationTrigger>(R"({"RunConfigurationTrigger": {}})");
    RunConfigurationProxyData data;
    data.customFov = 70;
    trigger.ApplyPlaceableProxyData(&data, Zero);
    EXPECT_EQ(trigger.customFov, 70);
    EXPECT_EQ(trigger.CorrespondingType().GetName(), "RunConfigurationProxyData");
}

}
}
