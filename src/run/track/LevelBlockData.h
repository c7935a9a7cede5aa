#pragma once

#include <functional>

#include "engine/maths/Vectors.h"
#include "engine/objects/Asset.h"
#include "engine/objects/List.h"
#include "kinds/Worlds.h"

namespace Brenvik::Velmora {

class PlaceableProxyData;

enum class LevelBlockType : int {
    Basic,
    RunStart,
    Special,
    TeamworkCheckpoint,
    Boss,
    Portal,
    Test,
    Checkpoint,
    PortalTransition,
    None, // no type is chosen, or no override applies
    GadgetIntro,
};

/// One stretch of track with all that stands on it. Most are laid out from the notation of docs/blocks.md.
class LevelBlockData : public Engine::Asset {
public:
    using Types = LevelBlockType;
    enum class SubTypes : int { Normal, Start, Intro, Outro, Portal };

    int length = 0;      // along z, in world units
    int playerSpeed = 0; // units a second
    Types type = Types::Basic;
    SubTypes subType = SubTypes::Normal;
    Worlds allowedWorlds = Worlds::None; // a note for designers
    /// When there are any, the next block of the same stage is one of them.
    Engine::List<Engine::Ref<LevelBlockData>> sucessors;
    /// In the order in which they are placed, so the nearest first. Positions count from the start of the block. Empty
    /// before `LayOut`.
    Engine::List<Engine::Ref<PlaceableProxyData>> placeables;
    /// The path of the thief in gadget stages.
    Engine::List<Engine::Vector3> movementNodes;

    /// Fills in what stands on a block in the notation, the first time that it is called: there are hundreds of blocks,
    /// and a run meets few.
    void LayOut();
    std::function<void()> lay; // none when there is nothing to fill in

    static void Register();
};

}
