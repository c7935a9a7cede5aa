/*
 * Holds the texts that name a video's flow. They are sent to analytics, and `TypeOfVideoFlow`
 * throws for a text it has no case for.
 */
#pragma once

#include <string>

/// The places where the game offers a video.
namespace Brenvik::Velmora::VideoFlow {

inline const std::string RandomReward = "random-reward";
inline const std::string ContinueRun = "continue-run";
inline const std::string RaccoonsBox = "raccoons-box";
inline const std::string RepairMonument = "repair-monument";
inline const std::string FreeBox = "free-box";
inline const std::string InstantGadget = "instant-gadget";
inline const std::string NewMission = "new-mission";

}
