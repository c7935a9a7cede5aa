/*
 * Gives the engine's registry the text names for the video types and for the fields of the two
 * records, so that values can be matched to members by name. The names are independent of the C++
 * identifiers.
 */
#include "economy/videos/RewardedVideoConfig.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void RewardedVideoConfig::Register() {
    using enum RewardedVideoType;
    // `Last` only marks the end of the enum and gets no name; a new type needs an entry here as
    // well as in the header.
    Engine::Enumeration<RewardedVideoType>("RewardedVideoType", {{"RandomReward", RandomReward},
                                                                 {"SaveMe", SaveMe},
                                                                 {"RaccoonBox", RaccoonBox},
                                                                 {"Builder", Builder},
                                                                 {"FreeBox", FreeBox},
                                                                 {"Gadget", Gadget},
                                                                 {"ScoreEvent", ScoreEvent},
                                                                 {"Mission", Mission}});
    Engine::RecordClass<RewardedVideoData>("RewardedVideoData")
        .Field("Type", &RewardedVideoData::type)
        .Field("DailyCap", &RewardedVideoData::dailyCap)
        .Field("CooldownTime", &RewardedVideoData::cooldownTime);
    Engine::RecordClass<RewardedVideoConfig>("RewardedVideoConfig")
        .Field("RewardedVideosDatas", &RewardedVideoConfig::rewardedVideosDatas);
}

}
