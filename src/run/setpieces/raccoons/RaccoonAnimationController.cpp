/*
 * Turns a raccoon's state, type, level and the like into integer parameters of its own copy of a
 * state machine, and steps that copy by hand. `Preload` or `Init`, whichever comes first, makes
 * the copy; from then on the setters write parameters and `OnUpdate` advances the machine before
 * the events component has its turn. Props stand apart from the machine: they are made on demand,
 * one for an animation type, and then shown or hidden. `Register` also adds a content check that
 * compares a machine with the parameters used here.
 */
#include "run/setpieces/raccoons/RaccoonAnimationController.h"

#include "animation/AnimationStateMachineHelper.h"
#include "animation/machine/StateMachineCheck.h"
#include "core/util/StaticRandom.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/ContentCheck.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "run/setpieces/raccoons/RaccoonAnimationEvents.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

struct RaccoonParameter {
    const char* name;
    bool isTrigger;
};

// In the order of the controller's `Parameter`.
constexpr RaccoonParameter RaccoonParameters[]{{"AnimType", true},
                                               {"State", true},
                                               {"RaccoonType", true},
                                               {"RaccoonLevel", false},
                                               {"PerformanceQuality", false},
                                               {"ChangeLane", true},
                                               {"AnimationIndex", true},
                                               {"VideoAvailable", false}};

// All raccoons share this one map. `Preload` fills it, and each new machine copy is then handed
// the clips from it.
AnimationClipInfoMap& PreloadedRaccoonClips() {
    static AnimationClipInfoMap clips;
    return clips;
}

}

const RaccoonPropData* RaccoonAnimationController::RaccoonPropConfig::GetRandomProp() const {
    return raccoonProps.empty() ? nullptr : &StaticRandom::NextElement(raccoonProps);
}

// A config of the wanted season ends the search at once, even if its list is empty, and then the
// result is null with no fall back to the default props. Without such a config the last default
// one counts: of Default A, Default B and another season's config, a season with none of its own
// draws from B.
const RaccoonPropData* RaccoonAnimationController::AnimationPropPair::GetRandomProp(SeasonalConfigType season) const {
    const RaccoonPropConfig* fallback = nullptr;
    for (const RaccoonPropConfig& config : raccoonPropConfigs) {
        if (config.seasonalConfigType == season) return config.GetRandomProp();
        if (config.seasonalConfigType == SeasonalConfigType::Default) fallback = &config;
    }
    return fallback ? fallback->GetRandomProp() : nullptr;
}

Transform& RaccoonAnimationController::SharedASMParent() {
    static Ref<SceneObject> root;
    // The root is kept across scenes, so one is enough for all raccoons. It is made at the first
    // request, and again should the reference ever be empty.
    if (!root) {
        root = &SceneObject::Create("RaccoonASMRoot");
        Scene::Keep(*root);
    }
    return root->GetTransform();
}

void RaccoonAnimationController::Preload(const AnimationStateMachine& machine) {
    AnimationStateMachineHelper::PreloadAllGameStateAnimations(machine, PreloadedRaccoonClips());
    InitializeASM(machine);
    // The season isn't known yet, so only the props that are the same in all seasons can be made now.
    for (const AnimationPropPair& pair : animationPropPairs)
        if (pair.raccoonPropConfigs.size() == 1) TrySetProp(pair.animationType);
    // `TrySetProp` leaves the prop that it made visible, so the last one has to be hidden here.
    DisableProps();
}

void RaccoonAnimationController::Init(const AnimationStateMachine& machine, SeasonalConfigType season) {
    // The season is stored even if `Preload` has already made the machine; later calls of
    // `TrySetProp` choose by it.
    seasonalConfigType = season;
    InitializeASM(machine);
}

void RaccoonAnimationController::InitializeASM(const AnimationStateMachine& machine) {
    // The first template wins. A second call, such as `Init` after `Preload`, keeps the existing
    // copy and its parameter values.
    if (animationStateMachine) return;
    AnimationStateMachine& own = Instantiate(machine, &SharedASMParent());
    animationStateMachine = &own;
    raccoonAnimationEvents = own.GetComponent<RaccoonAnimationEvents>();
    // The machine stands under the shared root, away from the raccoon, so sounds need the
    // raccoon's own transform to come from the right place.
    raccoonAnimationEvents->soundEmitingTransform = &GetTransform();
    own.SetTargetAnimation(animation);
    // The copy must not advance by itself, because `OnUpdate` steps it through `CustomUpdate`;
    // otherwise its time would count twice.
    own.updateTime = false;
    own.updateIfPaused = false;
    AnimationStateMachineHelper::TakePreloadedClips(own, PreloadedRaccoonClips());
    // This guards the length of the table but not its order. Two swapped names would still
    // compile, and `Set` would then write to the wrong parameter.
    static_assert(std::size(RaccoonParameters) == static_cast<size_t>(Parameter::Count));
    for (size_t i = 0; i < parameterIndices.size(); ++i)
        parameterIndices[i] = own.FindParameterIndex(RaccoonParameters[i].name);
}

void RaccoonAnimationController::OnUpdate(float deltaTime) {
    animationStateMachine->CustomUpdate(deltaTime);
    raccoonAnimationEvents->OnUpdate();
}

void RaccoonAnimationController::Reset() {
    // A raccoon whose animation was never enabled may have no machine, so a reset must cope with
    // that.
    if (!animationStateMachine || !raccoonAnimationEvents) return;
    animationStateMachine->Reset();
    raccoonAnimationEvents->Reset();
}

void RaccoonAnimationController::WhenDestroyed() {
    // The copy is no child of this raccoon, so it would outlive it under the shared root if it
    // weren't destroyed here.
    if (animationStateMachine) Destroy(&animationStateMachine->GetObject());
}

void RaccoonAnimationController::Set(Parameter parameter, int value) {
    animationStateMachine->SetIntParameter(parameterIndices[static_cast<size_t>(parameter)], value);
}

void RaccoonAnimationController::SetAnimationState(AnimationState state, std::optional<RaccoonType> raccoonType) {
    // The type is written before the state, so that it is in place when the state changes. Without
    // a type the machine keeps the one that it was given last.
    if (raccoonType) Set(Parameter::RaccoonType, static_cast<int>(*raccoonType));
    Set(Parameter::State, static_cast<int>(state));
}

void RaccoonAnimationController::SetAnimationType(AnimationType animationType) {
    Set(Parameter::AnimType, static_cast<int>(animationType));
}

void RaccoonAnimationController::SetChangeLane(ChangeLane lane, RaccoonType raccoonType) {
    // State, type and lane are all written with no machine update between them, so the next update
    // sees them together.
    SetAnimationState(AnimationState::ChangingLane, raccoonType);
    Set(Parameter::ChangeLane, static_cast<int>(lane));
}

void RaccoonAnimationController::SetRaccoonLevel(RaccoonLevel level) {
    Set(Parameter::RaccoonLevel, static_cast<int>(level));
}

void RaccoonAnimationController::SetPerformanceQualityLevel(PerformanceManager::Quality quality) {
    Set(Parameter::PerformanceQuality, static_cast<int>(quality));
}

void RaccoonAnimationController::TrySetProp(AnimationType animationType) {
    // Hiding comes first, so an animation type without a prop, or one whose prop can't be made,
    // leaves none showing.
    DisableProps();
    const auto pair = std::ranges::find(animationPropPairs, animationType, &AnimationPropPair::animationType);
    const RaccoonPropData* data = pair == animationPropPairs.end() ? nullptr : pair->GetRandomProp(seasonalConfigType);
    if (!data) return;
    // A prop is made once for an animation type and then kept. On a later call the random pick
    // only tells whether there is a prop at all, and the one made first is shown again.
    if (!spawnedProps.contains(animationType)) {
        if (!data->propHandle) throw ArgumentError("PropHandle for " + data->prop->Name() + " is null");
        spawnedProps.emplace(animationType, &Instantiate(*data->prop, data->propHandle.Get()));
    }
    RaccoonPropController& prop = *spawnedProps[animationType];
    prop.GetObject().SetActive(true);
    // A kept prop may have been moved since it was last shown, so it is put back exactly onto its
    // joint.
    prop.GetTransform().SetLocalPosition(Vector3(0));
    prop.GetTransform().SetLocalRotation(NoRotation);
    prop.GetTransform().SetLocalScale(Vector3(1));
}

void RaccoonAnimationController::DisableProps() {
    for (const auto& [animationType, prop] : spawnedProps) prop->GetObject().SetActive(false);
}

void RaccoonAnimationController::Check(const AnimationStateMachine& machine, ContentCheck& check) {
    const Animation::StateMachineCheck expected(machine, check);
    for (const RaccoonParameter& parameter : RaccoonParameters)
        expected.HasParameter(parameter.name, parameter.isTrigger);
    // A defeat has to raise both events, since listeners of `onRaccoonDisappear` and `onDespawn`
    // hear of it in no other way from the clips.
    expected.Raises("State", static_cast<int>(AnimationState::Defeat), "Defeat", {"RaccoonDisappear", "Despawn"});
}

void RaccoonAnimationController::Register() {
    using Self = RaccoonAnimationController;
    Enumeration<AnimationState>("RaccoonAnimationState", {{"None", AnimationState::None},
                                                          {"Idle", AnimationState::Idle},
                                                          {"Alert", AnimationState::Alert},
                                                          {"AlertAction", AnimationState::AlertAction},
                                                          {"Defeat", AnimationState::Defeat},
                                                          {"DefeatOnScreen", AnimationState::DefeatOnScreen},
                                                          {"GameOver", AnimationState::GameOver},
                                                          {"Recover", AnimationState::Recover},
                                                          {"Running", AnimationState::Running},
                                                          {"ChangingLane", AnimationState::ChangingLane},
                                                          {"SpawnFromSky", AnimationState::SpawnFromSky}});
    Enumeration<AnimationType>("RaccoonAnimationType", {{"Jumping", AnimationType::Jumping},
                                                        {"JackHammer", AnimationType::JackHammer},
                                                        {"Baseball", AnimationType::Baseball},
                                                        {"Floatie", AnimationType::Floatie}});
    Enumeration<ChangeLane>("RaccoonChangeLane", {{"Left", ChangeLane::Left}, {"Right", ChangeLane::Right}});
    RecordClass<RaccoonPropConfig>("RaccoonPropConfig")
        .Field("seasonalConfigType", &RaccoonPropConfig::seasonalConfigType)
        .Field("raccoonProps", &RaccoonPropConfig::raccoonProps);
    RecordClass<AnimationPropPair>("AnimationPropPair")
        .Field("raccoonPropConfigs", &AnimationPropPair::raccoonPropConfigs)
        .Field("animationType", &AnimationPropPair::animationType);
    Class<Self, Component>("RaccoonAnimationController")
        .Field("animation", &Self::animation)
        .Field("animationPropPairs", &Self::animationPropPairs);

    // The check hangs on the events component because that one stands beside the machine. Where
    // there is no machine beside it, nothing is checked.
    ContentCheck::Add(typeid(RaccoonAnimationEvents), [](Object& events, ContentCheck& check) {
        const auto* machine = static_cast<Component&>(events).GetComponent<AnimationStateMachine>();
        if (machine) Check(*machine, check);
    });
}

}
