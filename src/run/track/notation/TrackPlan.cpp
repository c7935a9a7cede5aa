/*
 * Answers lookups of signs, letters and blocks for a track plan, and checks the plan once it is
 * loaded. Each lookup searches the plan's own lists first and goes on to the base only when they
 * hold no match, so a plan can replace single entries of its base. WhenLoaded refuses values that
 * the layout of blocks can't work with, and Register names the fields under which plans are
 * written.
 */
#include "run/track/notation/TrackPlan.h"

#include "engine/registry/Class.h"
#include "run/placeables/data/PlaceableProxyData.h"
#include "run/track/notation/BlockBook.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The first match in list order wins, and the pointer leads into the plan's own list, so it holds
// only while that list stays unchanged.
const BlockSign* TrackPlan::FindSign(std::string_view name) const {
    for (const BlockSign& sign : signs)
        if (sign.name == name) return &sign;
    return base ? base->FindSign(name) : nullptr;
}

const BlockSign* TrackPlan::FindLetter(char letter) const {
    for (const BlockSign& sign : signs)
        if (sign.letter.starts_with(letter)) return &sign;
    return base ? base->FindLetter(letter) : nullptr;
}

const BlockPattern* TrackPlan::FindPattern(std::string_view name) const {
    for (const Ref<BlockBook>& book : books)
        for (const BlockPattern& pattern : book->patterns)
            if (pattern.name == name) return &pattern;
    return base ? base->FindPattern(name) : nullptr;
}

// Plans aren't merged: if this one has a single "start" block and its base has three, the result
// is that single block. Within a plan, the blocks come in the order of the books and then of the
// patterns.
List<const BlockPattern*> TrackPlan::PatternsWith(const std::string& word) const {
    List<const BlockPattern*> found;
    for (const Ref<BlockBook>& book : books)
        for (const BlockPattern& pattern : book->patterns)
            if (pattern.words.Contains(word)) found.push_back(&pattern);
    return found.empty() && base ? base->PatternsWith(word) : found;
}

void TrackPlan::WhenLoaded() {
    // The least step along the track, for repeated pieces and for scenery alike: 0.05 is refused,
    // 0.1 passes.
    constexpr float Shortest = 0.1f;
    // If the chain of bases led back here, a lookup for a name that no plan has would recurse
    // without end.
    for (const TrackPlan* plan = base; plan; plan = plan->base)
        if (plan == this) throw ContentError("a plan can't be its own base");
    for (const BlockSign& sign : signs) {
        const auto refuse = [&](const std::string& why) { throw ContentError("the sign " + sign.name + " " + why); };
        // The sign counts itself too, so a letter of its own gives 1 and a shared one at least 2.
        // Only this plan's signs are compared: using a letter of the base again is allowed, and
        // hides the base's sign in FindLetter.
        const auto hasItsLetter = [&](const BlockSign& other) { return other.letter == sign.letter; };
        if (sign.letter.size() > 1) refuse("has more than one letter");
        if (!sign.letter.empty() && std::ranges::count_if(signs, hasItsLetter) > 1)
            refuse("shares the letter " + sign.letter + " with another one");
        // A sign may do without pieces if it has a movement node.
        if (sign.pieces.empty() && !sign.movementNode) refuse("has no pieces");
        for (const BlockSign::Piece& piece : sign.pieces) {
            // Only these two spreads step along by `length`; the others may leave it at 0.
            const bool repeats = piece.spread == BlockSign::Spread::Fill || piece.spread == BlockSign::Spread::Line;
            if (!piece.thing) refuse("has a piece without a thing");
            if (repeats && piece.length < Shortest) refuse("repeats a piece that has no length");
        }
    }
    // Taken out first: the plan's stages are laid out all the same.
    const auto isBad = [](const SceneryRow& row) { return row.things.empty() || row.spacing < Shortest; };
    // If no row is left after this, Scenery() gives the base's rows instead.
    if (std::erase_if(scenery, isBad) > 0) throw ContentError("scenery needs things and a spacing");
}

void TrackPlan::Register() {
    using Spread = BlockSign::Spread;
    using Lines = BlockSign::Lines;
    Enumeration<Spread>("BlockSpread", {{"Middle", Spread::Middle},
                                        {"Start", Spread::Start},
                                        {"End", Spread::End},
                                        {"Fill", Spread::Fill},
                                        {"Line", Spread::Line}});
    Enumeration<Lines>("BlockLines",
                       {{"Stop", Lines::Stop}, {"PassUnder", Lines::PassUnder}, {"ArcOver", Lines::ArcOver}});
    RecordClass<BlockSign::Piece>("BlockPiece")
        .Field("thing", &BlockSign::Piece::thing)
        .Field("spread", &BlockSign::Piece::spread)
        .Field("length", &BlockSign::Piece::length);
    RecordClass<BlockSign>("BlockSign")
        .Field("name", &BlockSign::name)
        .Field("letter", &BlockSign::letter)
        .Field("pieces", &BlockSign::pieces)
        .Field("movementNode", &BlockSign::movementNode)
        .Field("danger", &BlockSign::danger)
        .Field("lines", &BlockSign::lines)
        .Field("looksAtFreeLane", &BlockSign::looksAtFreeLane);
    RecordClass<SceneryRow>("SceneryRow")
        .Field("things", &SceneryRow::things)
        .Field("spacing", &SceneryRow::spacing)
        .Field("nearest", &SceneryRow::nearest)
        .Field("farthest", &SceneryRow::farthest)
        .Field("besideRooftops", &SceneryRow::besideRooftops);
    // RoofHeight has no field, being a constant of the code; a plan can only set `height`.
    Class<TrackPlan, Asset>("TrackPlan")
        .Field("base", &TrackPlan::base)
        .Field("books", &TrackPlan::books)
        .Field("height", &TrackPlan::height)
        .Field("signs", &TrackPlan::signs)
        .Field("scenery", &TrackPlan::scenery);
}

}
