#pragma once

namespace Brenvik::Velmora::Runner {

/// How the character gets along. The game state of the same name is `Velmora::RunnerState`.
enum class RunnerState : int { Running, Kiting, Snowballing, Jetbiking, LaserShiping, SupersonicBoarding };

}
