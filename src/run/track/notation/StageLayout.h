#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/objects/List.h"
#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class StageData;
class TrackPlan;
struct LaidBlocks;

/// Which blocks of a track plan a stage deals. See docs/blocks.md.
struct StageLayout {
    enum class Mirror : int { No, Yes, Both };

    Engine::Ref<TrackPlan> plan;     // without one, the stage's groups stay as they are written
    Engine::List<std::string> decks; // blocks with one of these words make the base group
    int blocks = 6;                  // how many of them the stage deals
    Mirror mirror = Mirror::No;
    bool inOrder = false; // as they are written instead of shuffled
    /// The words of the other groups that it fills, such as "start". Left out, it fills them all.
    std::optional<Engine::List<std::string>> groups;

    /// Adds the blocks to the stage's groups, for its speed. They live as long as what it gives back. Throws
    /// ContentError, with the block's file and line, for a block that can't be laid out.
    std::shared_ptr<LaidBlocks> Fill(StageData& stage) const;

    static void Register();
};

}
