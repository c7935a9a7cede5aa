#pragma once

namespace Brenvik::Velmora {

/// How far the flood in the board's world has come.
enum class SupersonicBoardWorldState : int { FloodIntro, Flooded, Outro };

}
