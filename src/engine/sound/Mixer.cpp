#include "engine/sound/Sound.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {
constexpr float Silence = -80;
}

float Mixer::Volume::Now() const {
    if (set) return *set;
    if (seconds <= 0) return to;
    const auto part = static_cast<float>((Clock::SinceStart() - since) / seconds);
    return part >= 1 ? to : from + (to - from) * part;
}

const Mixer::Group* Mixer::Exposed(std::string_view name) const {
    if (!name.empty())
        for (const Group& group : groups)
            if (group.exposed == name) return &group;
    return nullptr;
}

Mixer::Volume& Mixer::VolumeOf(const Group& group) {
    auto found = volumes.find(group.name);
    if (found == volumes.end()) found = volumes.emplace(group.name, Volume{group.volume, group.volume, 0, 0, {}}).first;
    return found->second;
}

bool Mixer::SetFloat(std::string_view name, float decibels) {
    const Group* group = Exposed(name);
    if (group) VolumeOf(*group).set = decibels;
    return group != nullptr;
}

bool Mixer::GetFloat(std::string_view name, float& decibels) const {
    const Group* group = Exposed(name);
    if (!group) return false;
    const auto found = volumes.find(group->name);
    decibels = found == volumes.end() ? group->volume : found->second.Now();
    return true;
}

bool Mixer::MoveTo(std::string_view name, float seconds) {
    for (const Snapshot& snapshot : snapshots) {
        if (snapshot.name != name) continue;
        for (const Group& group : groups) {
            Volume& volume = VolumeOf(group);
            const std::optional<float> set = std::exchange(volume.set, std::nullopt);
            volume.from = volume.Now();
            volume.to = group.volume;
            for (const Setting& setting : snapshot.settings)
                if (setting.name == group.name) volume.to = setting.volume;
            volume.since = Clock::SinceStart();
            volume.seconds = seconds;
            volume.set = set; // what code set stays until it is cleared
        }
        return true;
    }
    return false;
}

float Mixer::Gain(std::string_view name) const {
    float gain = 1;
    // Groups may name each other in a ring by mistake: no chain is longer than the list.
    for (size_t steps = 0; !name.empty() && steps < groups.size(); ++steps) {
        const auto group = std::find_if(groups.begin(), groups.end(), [&](const Group& g) { return g.name == name; });
        if (group == groups.end()) break;
        const auto changed = volumes.find(name);
        const float decibels = changed == volumes.end() ? group->volume : changed->second.Now();
        gain *= decibels <= Silence ? 0 : std::pow(10.0f, decibels / 20);
        name = group->parent;
    }
    return gain;
}

}
