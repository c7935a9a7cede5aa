/*
 * Sets mixer parameters, at once or as a blend over time, and counts mutes for each. Mute goes
 * through SetFloat, which records a blend in the parameter's GroupState, and OnUpdate carries it
 * on frame by frame.
 */
#include "sound/AudioMixerExtension.h"

#include "engine/maths/Maths.h"
#include "engine/sound/Sound.h"

namespace Brenvik::AudioMixerExtension {
namespace {

constexpr float MutedVolume = -80, FullVolume = 0; // dB
constexpr float MuteFadeTime = 0.75f;

/// One exposed parameter that has been muted or blended.
struct GroupState {
    Engine::Ref<Engine::Mixer> mixer;
    std::string name;
    int mutedRefCount = 0;
    float startValue = 0, targetValue = 0;
    float blendTime = 0, blendTimer = 0; // it blends while the timer is below the time
};

std::vector<GroupState>& GroupStates() {
    static auto& states = *new std::vector<GroupState>;
    return states;
}

GroupState& StateOf(const Engine::Mixer& mixer, std::string_view name) {
    for (GroupState& state : GroupStates())
        if (state.mixer.Get() == &mixer && state.name == name) return state;
    // Adding an entry can move the others, so a reference from an earlier call may not be used
    // after a new parameter is added.
    return GroupStates().emplace_back(GroupState{.mixer = &mixer, .name = std::string(name)});
}

}

void OnInit() {
    std::erase_if(GroupStates(), [](const GroupState& state) { return !state.mixer; });
}

void OnUpdate(float deltaTime) {
    for (GroupState& state : GroupStates()) {
        // A time of 0 is skipped here too, which keeps the division below from meeting it.
        if (!state.mixer || state.blendTimer >= state.blendTime) continue;
        state.blendTimer += deltaTime;
        const float progress = state.blendTimer / state.blendTime;
        state.mixer->SetFloat(state.name, Engine::Lerp(state.startValue, state.targetValue, progress));
    }
}

void Mute(Engine::Mixer& mixer, std::string_view name, bool mute, bool instant) {
    int& count = StateOf(mixer, name).mutedRefCount;
    count = mute ? count + 1 : std::max(count - 1, 0);
    // Of two mutes only the first starts a fade; taking one back leaves 1 and changes nothing, and
    // the second take-back brings the volume up.
    if (count == (mute ? 1 : 0)) SetFloat(mixer, name, mute ? MutedVolume : FullVolume, instant ? 0 : MuteFadeTime);
}

bool IsMuted(const Engine::Mixer& mixer, std::string_view name) { return StateOf(mixer, name).mutedRefCount > 0; }

bool SetFloat(Engine::Mixer& mixer, std::string_view name, float targetValue, float blendTime) {
    GroupState& state = StateOf(mixer, name);
    state.targetValue = targetValue;
    state.blendTime = blendTime;
    state.blendTimer = 0;
    // A blend starts from the mixer's present value, so one that replaces another goes on from the
    // level reached.
    return blendTime > 0 ? mixer.GetFloat(name, state.startValue) : mixer.SetFloat(name, targetValue);
}

}
