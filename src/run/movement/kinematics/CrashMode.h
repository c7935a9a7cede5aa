#pragma once

namespace Brenvik::Velmora {

/// How the character crashed or fell. It chooses the animation of the crash and of the save-me after it.
enum class CrashMode : int { Normal, Small, Fall, Large, Left, Right, FallWater, WallSlam };

}
