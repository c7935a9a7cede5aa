#pragma once

namespace Brenvik::Velmora {

/// A move that the player asks for, or a set of allowed moves. Only the four swipes are queued and filtered.
enum class MoveActions : int {
    None = 0,
    Left = 1,
    Right = 2,
    Up = 4,
    Down = 8,
    All = Left | Right | Up | Down,
    SpeedChange = 16,
    Crash = 32,
    Overdrive = 64
};

constexpr MoveActions operator|(MoveActions a, MoveActions b) {
    return static_cast<MoveActions>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr MoveActions operator&(MoveActions a, MoveActions b) {
    return static_cast<MoveActions>(static_cast<int>(a) & static_cast<int>(b));
}
/// The swipes that are not in `moves`.
constexpr MoveActions operator~(MoveActions moves) {
    return static_cast<MoveActions>(~static_cast<int>(moves)) & MoveActions::All;
}
constexpr bool Allows(MoveActions filter, MoveActions move) { return (filter & move) != MoveActions::None; }

}
