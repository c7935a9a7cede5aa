#pragma once

#include "engine/objects/Asset.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

class BlockBook;
class PlaceableProxyData;
struct BlockPattern;

/// What a letter of the notation stands for.
struct BlockSign {
    /// How the copies of a piece are spread over the rows that hold it.
    enum class Spread : int {
        Middle, // one in the middle of each row
        Start,  // one at the start of each row
        End,    // one that ends where the row ends
        Fill,   // end to end, as many as fit best into the rows that follow one another
        Line,   // one every `length` units, as coins are
    };
    /// What a line does that touches this sign from before or behind.
    enum class Lines : int { Stop, PassUnder, ArcOver };

    struct Piece {
        Engine::Ref<PlaceableProxyData> thing; // is copied; its own position counts from the place that it gets
        Spread spread = Spread::Middle;
        float length = 0; // along the track, in world units
    };

    std::string name;
    std::string letter; // without one, a block has to give it its own
    Engine::List<Piece> pieces;
    std::optional<Engine::Vector3> movementNode; // a gadget stage's thief flies through this point above its place
    bool danger = false;
    Lines lines = Lines::Stop;
    bool looksAtFreeLane = false; // it looks to the right, and is mirrored when the way past it is on the left
};

/// Things that stand along the track, left and right by turns.
struct SceneryRow {
    Engine::List<Engine::Ref<PlaceableProxyData>> things;
    float spacing = 12; // along the track
    float nearest = 5;  // to the middle of the road
    float farthest = 8;
    bool besideRooftops = false; // there, and nowhere else
};

/// All that turns blocks in the notation into a world's track: the blocks, the legend of their letters, and the
/// scenery. What a plan doesn't have itself, it takes from its base. See docs/blocks.md.
class TrackPlan : public Engine::Asset {
public:
    /// The top of the upper viaduct. The heroes' climb and descent are made for this height.
    static constexpr float RoofHeight = 8.14f;

    Engine::Ref<TrackPlan> base;
    Engine::List<Engine::Ref<BlockBook>> books;
    Engine::List<BlockSign> signs;
    Engine::List<SceneryRow> scenery;
    float height = 0; // of the rows, for a track that is flown; a base's doesn't count

    // Each gives none when neither this plan nor a base has it.
    const BlockSign* FindSign(std::string_view name) const;
    const BlockSign* FindLetter(char letter) const;
    const BlockPattern* FindPattern(std::string_view name) const;

    /// The blocks with that word, from the nearest plan that has any.
    Engine::List<const BlockPattern*> PatternsWith(const std::string& word) const;
    const Engine::List<SceneryRow>& Scenery() const { return scenery.empty() && base ? base->Scenery() : scenery; }

    void WhenLoaded() override;
    static void Register();
};

}
