#pragma once

#include <map>
#include <memory>

#include "engine/maths/Vectors.h"
#include "run/track/notation/BlockBook.h"
#include "run/track/notation/TrackPlan.h"

namespace Brenvik::Velmora {

class LevelBlockData;

/// What the blocks of one stage consist of. Its owner keeps them alive.
struct LaidBlocks {
    std::vector<std::unique_ptr<Engine::Object>> objects;
    /// Entries that several blocks may hold, by thing, mirroring and position.
    std::map<std::tuple<const PlaceableProxyData*, bool, float, float, float>, PlaceableProxyData*> shared;
};

/// Lays one written block out in space, for one speed, with its road and its scenery. The result is always the same.
class BlockLayout {
public:
    /// The block, without its entries until its own `LayOut` is called. Both are added to `made`. Throws ContentError
    /// for an unknown letter, and for a block that breaks a rule of docs/blocks.md.
    static LevelBlockData& Prepare(const BlockPattern& pattern, const TrackPlan& plan, int speed, bool mirrored,
                                   LaidBlocks& made);

private:
    using Piece = BlockSign::Piece;

    BlockLayout(const BlockPattern& pattern, const TrackPlan& plan, int speed, bool mirrored, LaidBlocks& made);

    void DefineOwnLetters();
    void LookUpCells();
    void CheckDangers() const;

    void Lay();
    void LayRoad();
    void LayRoofs();
    void LayCell(int row, int lane);
    int CountToFill(const Piece& piece, int row, int lane) const;
    void LayLine(const Piece& piece, int row, int lane);
    void LayScenery(const SceneryRow& scenery, int number);
    PlaceableProxyData& Put(const PlaceableProxyData& thing, Engine::Vector3 position);
    /// Most entries are coins and road, which lie at the same places in block after block.
    void PutShared(const PlaceableProxyData& thing, Engine::Vector3 position);

    int RowCount() const { return pattern.rows.Count(); }
    const BlockSign* SignAt(int row, int lane) const;
    const BlockSign& SignNamed(const std::string& name, int line) const;
    bool Holds(int row, int lane, const Piece& piece) const;
    const Piece* LineAt(int row, int lane) const;
    BlockSign::Lines LinesAt(int row, int lane) const;
    bool IsFreeLaneOnTheLeft(int row, int lane) const;
    BlockPattern::Level LevelAt(float z) const;
    float RoofLength() const;
    float MiddleOf(int row) const;
    float ArcAt(float z, int lane) const;
    Engine::Vector3 PlaceOf(int row, int lane, float z) const;

    const BlockPattern& pattern;
    const TrackPlan& plan;
    const bool mirrored;
    const float rowLength;
    LaidBlocks& made;
    LevelBlockData& block;
    std::map<char, BlockSign> ownSigns;
    Engine::List<std::array<const BlockSign*, 3>> cells; // mirrored already; none where nothing stands
};

}
