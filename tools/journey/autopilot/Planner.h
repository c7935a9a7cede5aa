#pragma once

#include <array>

#include "Sight.h"

namespace Journey {

enum class Move { None, Left, Right, Up, Down };

enum class Aim {
    Survive, // and collect on the way
    Dodge,   // with no eye for coins
    Crash,
};

/// The time ahead is cut into ticks, and a plan holds a swipe or none for the start of each.
constexpr int TicksPerSecond = 20;
constexpr float TickSeconds = 1.0f / TicksPerSecond;
constexpr int TicksInSight = 30;
using Plan = std::array<Move, TicksInSight>;

// A person's limits.
constexpr int TicksToReact = 5;
constexpr int TicksBetweenSwipes = 4;

/// Tries every sequence of swipes on a rough model of the hero, and gives the best. It is too late to change the first
/// `TicksToReact` ticks of the plan so far. If every sequence ends in a hit, it gives the one that puts it off longest.
Plan MakePlan(const View& view, Aim aim, const Plan& soFar, int ticksSinceSwipe);

}
