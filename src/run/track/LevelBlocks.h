#pragma once

#include "engine/objects/Ref.h"
#include "run/track/SelectionGroup.h"

namespace Brenvik::Velmora {

class LevelBlockData;

using LevelBlockItem = SelectionItem<Engine::Ref<LevelBlockData>>;

/// A group of level blocks that a stage deals from.
struct LevelBlocks : SelectionGroup<LevelBlockItem> {
    int numberOfLevels = 5; // how many blocks in a row it supplies once it is the stage's current group

    bool IsValid() const { return !selectionItems.empty(); }
};

}
