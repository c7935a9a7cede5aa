/*
 * Turns a written BlockPattern into a LevelBlockData for one speed, mirrored or not. Prepare
 * measures the block, finds the sign of each cell and refuses mistakes, but leaves the placing to
 * Lay, which the block holds as a function. Lay adds the road, roofs, cells and scenery to the
 * block's placeables and sorts them by distance. LaidBlocks owns all objects made on the way, and
 * the placeables only point to them, so it must outlive the block's use. Rows become distances
 * through rowLength, and lanes count from 0 on the left.
 */
#include "run/track/notation/BlockLayout.h"

#include "engine/content/Content.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/registry/FieldReader.h"
#include "engine/values/Format.h"
#include "run/placeables/data/PlaceableProxyData.h"
#include "run/track/LevelBlockData.h"
#include "run/track/Road.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

using RowLevel = BlockPattern::Level;

constexpr int QuietRows = 3; // at both ends, so that any block may follow any other
constexpr int MostDangersInRow = 2;
// Lines follow a jump that is at its highest above what it clears.
constexpr float JumpRows = 0.8f / BlockPattern::RowSeconds;
constexpr float JumpArcHeight = 1.3f;

template <class T> T& Own(LaidBlocks& made, T* object) {
    // Takes over an object made with new. The reference returned stays good while the list grows,
    // because the list holds pointers and the object doesn't move.
    made.objects.emplace_back(object);
    return *object;
}

PlaceableProxyData& CopyOfThing(const PlaceableProxyData& thing, LaidBlocks& made) {
    // The copy may be moved, flipped or given other values, while the thing in the plan stays as
    // it is for other blocks.
    return Own(made, static_cast<PlaceableProxyData*>(&InstantiateObject(thing)));
}

/// Reads the values of a block's own letter.
class LetterValuesReader : public FieldReader {
public:
    LetterValuesReader(const BlockPattern& pattern, int line) : FieldReader(true), pattern(pattern), line(line) {}
    // Refuse throws, so the first wrong value ends the reading and is reported at the letter's own
    // line.
    void Mistake(std::string_view what) override { pattern.Refuse(line, PlaceText() + ": " + std::string(what)); }

protected:
    void ReadReference(const Json& json, const ValueType& type, AnyRef& at) override {
        at = AnyRef(Content::LoadObject(json.AsText(), type.GetType()));
        if (!at.Target()) Mistake("there is no " + json.ToText());
    }

private:
    const BlockPattern& pattern;
    const int line;
};

/// The same on every machine, which std::hash is not.
uint64_t SeedOfName(std::string_view name) {
    uint64_t seed = 0;
    // "ab" gives 97 * 131 + 98 = 12805. Long names wrap around, which is well defined for unsigned
    // numbers. The cast matters because plain char is signed on some machines and not on others.
    for (const char letter : name) seed = seed * 131 + static_cast<unsigned char>(letter);
    return seed;
}

}

// The order of steps counts: LookUpCells points into the signs that DefineOwnLetters makes, and
// CheckDangers reads the cells that LookUpCells fills. All three run now, so that a mistake in
// letters or dangers shows before the block is dealt.
LevelBlockData& BlockLayout::Prepare(const BlockPattern& pattern, const TrackPlan& plan, int speed, bool mirrored,
                                     LaidBlocks& made) {
    const std::shared_ptr<BlockLayout> layout(new BlockLayout(pattern, plan, speed, mirrored, made));
    layout->DefineOwnLetters();
    layout->LookUpCells();
    layout->CheckDangers();
    // The shared pointer in the function keeps the layout alive until the laying, which needs the
    // cells and signs gathered here.
    layout->block.lay = [layout] { layout->Lay(); };
    return layout->block;
}

BlockLayout::BlockLayout(const BlockPattern& pattern, const TrackPlan& plan, int speed, bool mirrored, LaidBlocks& made)
    : pattern(pattern), plan(plan), mirrored(mirrored), rowLength(static_cast<float>(speed) * BlockPattern::RowSeconds),
      made(made), block(Own(made, new LevelBlockData())) {
    // Later steps divide by the row length, which must therefore be above 0.
    if (speed <= 0) pattern.Refuse(pattern.line, "its stage has no PlayerSpeed, so its length would be 0");
    // The length is rounded up to whole road pieces. At speed 20 a row is 5 long, so 12 rows take
    // 60; if a road piece were 8 long, the block would get 8 pieces and a length of 64.
    const float roadPieces = std::ceil(rowLength * static_cast<float>(RowCount()) / Road::LaneLength);
    // A mirrored block at speed 20 is called like "Bridge@20m". The name also seeds the scenery,
    // so each speed and each side has its own.
    block.SetName(Format("{0}@{1}{2}", pattern.name, speed, mirrored ? "m" : ""));
    block.length = RoundToInt(roadPieces * Road::LaneLength);
    block.playerSpeed = speed;
}

// Reading the letters ---------------------------------------------------------------------------------------------

void BlockLayout::DefineOwnLetters() {
    for (const BlockPattern::Letter& letter : pattern.letters) {
        // A copy of the sign, so that the legend keeps its values for other blocks. Only the first
        // piece gets a thing of its own; the others still share theirs with the legend.
        BlockSign sign = SignNamed(letter.sign, letter.line);
        if (sign.pieces.empty()) pattern.Refuse(letter.line, "the sign has no piece to give values to");
        PlaceableProxyData& thing = CopyOfThing(*sign.pieces[0].thing, made);
        LetterValuesReader(pattern, letter.line).ReadFields(letter.values, thing.GetType(), &thing);
        sign.pieces[0].thing = &thing;
        ownSigns[letter.letter] = std::move(sign);
    }
}

void BlockLayout::LookUpCells() {
    for (const BlockPattern::Row& row : pattern.rows) {
        auto& signs = cells.emplace_back();
        for (size_t lane = 0; lane < signs.size(); ++lane) {
            const char letter = row.cells[lane];
            if (letter == BlockPattern::Nothing) continue;
            // The block's own letters go before those of the plan, so a block may give a known
            // letter another meaning.
            signs[lane] = ownSigns.contains(letter) ? &ownSigns[letter] : plan.FindLetter(letter);
            if (!signs[lane]) pattern.Refuse(row.line, std::string("no sign has the letter ") + letter);
        }
        // The lanes are swapped once, here. From now on lane 0 is the left one of the finished
        // block, and the checks and the laying needn't think of mirroring.
        if (mirrored) std::ranges::reverse(signs);
    }
}

void BlockLayout::CheckDangers() const {
    for (int row = 0; row < RowCount(); ++row) {
        const BlockPattern::Row& written = pattern.rows[row];
        const auto dangers = std::ranges::count_if(cells[row], [](auto* sign) { return sign && sign->danger; });
        if (dangers > MostDangersInRow) pattern.Refuse(written.line, "a row holds two dangers at most");
        // Of 12 rows, these are 0 to 2 and 9 to 11. A block of up to 6 rows is quiet throughout. A
        // gap counts like a danger, since it has to be jumped.
        const bool mustBeQuiet = row < QuietRows || row >= RowCount() - QuietRows;
        if (mustBeQuiet && (dangers > 0 || written.level == RowLevel::Gap))
            pattern.Refuse(written.line, "the first and the last three rows hold no danger");
    }
}

// Laying ----------------------------------------------------------------------------------------------------------

void BlockLayout::Lay() {
    // Each part only appends to the block's placeables, so a second call would lay everything
    // twice.
    LayRoad();
    LayRoofs();
    for (int row = 0; row < RowCount(); ++row)
        for (int lane = 0; lane < Road::LaneCount; ++lane) LayCell(row, lane);
    for (int i = 0; i < plan.Scenery().Count(); ++i) LayScenery(plan.Scenery()[i], i);
    // Cells are laid row by row, but their pieces can start before or reach beyond their row, so
    // the order by z has to be made at the end. Being stable, the sort keeps road before roofs,
    // cells and scenery at the same z.
    std::ranges::stable_sort(block.placeables, {}, [](const auto& entry) { return entry->position.z; });
}

void BlockLayout::LayRoad() {
    if (pattern.road.empty()) return;
    for (const Piece& piece : SignNamed(pattern.road, pattern.line).pieces) {
        // A piece without a length still moves on by one road piece, or the loop would never end.
        const float step = std::max(piece.length, Road::LaneLength);
        for (float z = 0; z < static_cast<float>(block.length); z += step) PutShared(*piece.thing, {0, 0, z});
    }
}

/// Roofs lie on a grid of their own length, so that they meet across blocks. A gap leaves out exactly one.
void BlockLayout::LayRoofs() {
    // Leaves before RoofLength is asked, so a plan without a roof sign is fine for blocks that
    // stay on the street.
    if (std::ranges::count(pattern.rows, RowLevel::Street, &BlockPattern::Row::level) == RowCount()) return;
    const float step = RoofLength();
    for (float z = 0; z < static_cast<float>(block.length); z += step) {
        // The row under the middle of a roof decides whether it is laid.
        if (LevelAt(z + step / 2) == RowLevel::Street) continue;
        bool isGap = false;
        // MiddleOf moves a gap to the middle of one roof, so it lies inside exactly one step and
        // never on an edge. Two gap rows over the same roof leave out only that one.
        for (int row = 0; row < RowCount(); ++row)
            isGap |= pattern.rows[row].level == RowLevel::Gap && MiddleOf(row) > z && MiddleOf(row) < z + step;
        for (const Piece& piece : SignNamed(isGap ? "gap" : "roof", pattern.line).pieces)
            PutShared(*piece.thing, {0, 0, z});
    }
}

void BlockLayout::LayCell(int row, int lane) {
    if (const Piece* line = LineAt(row, lane)) {
        LayLine(*line, row, lane);
    } else if (LinesAt(row, lane) != BlockSign::Lines::Stop) {
        // A line is carried on into a neighbouring row that has none, over an obstacle or a gap.
        // Only signs count, not lines carried on before: of three such rows between two lines, the
        // middle one stays empty. Rows outside the block have no line.
        const Piece* touching = LineAt(row - 1, lane) ? LineAt(row - 1, lane) : LineAt(row + 1, lane);
        if (touching) LayLine(*touching, row, lane);
    }

    const BlockSign* sign = SignAt(row, lane);
    if (!sign) return;
    const float start = static_cast<float>(row) * rowLength;
    if (sign->movementNode) block.movementNodes.push_back(PlaceOf(row, lane, start) + *sign->movementNode);
    for (const Piece& piece : sign->pieces) {
        const auto putAt = [&](float z) {
            // Put rather than PutShared, because the flip below depends on this cell and would
            // otherwise change the entry for other blocks too.
            PlaceableProxyData& entry = Put(*piece.thing, PlaceOf(row, lane, z));
            if (sign->looksAtFreeLane) entry.renderFlipX = IsFreeLaneOnTheLeft(row, lane);
        };
        switch (piece.spread) {
        case BlockSign::Spread::Middle:
            // With a row of 5 and a piece of 2, Middle starts at 1.5, Start at 0 and End at 3
            // within the row. A piece longer than the row reaches out on both sides in Middle, and
            // backward in End.
            putAt(start + (rowLength - piece.length) / 2);
            break;
        case BlockSign::Spread::Start:
            putAt(start);
            break;
        case BlockSign::Spread::End:
            putAt(start + rowLength - piece.length);
            break;
        case BlockSign::Spread::Fill:
            for (int i = 0; i < CountToFill(piece, row, lane); ++i) putAt(start + static_cast<float>(i) * piece.length);
            break;
        // Already laid at the top, on the grid of the whole block.
        case BlockSign::Spread::Line:
            break;
        }
    }
}

/// The first of the rows that hold the piece lays the copies for all of them.
int BlockLayout::CountToFill(const Piece& piece, int row, int lane) const {
    // Rows belong together when they hold the same thing, not the same letter. A letter with
    // values of its own has a copied first thing, so it doesn't join the sign it came from.
    if (Holds(row - 1, lane, piece)) return 0;
    int rows = 1;
    while (Holds(row + rows, lane, piece)) ++rows;
    // Three rows of 5 with a piece of 4 make 15 / 4 = 3.75, so 4 copies are laid from the first
    // row on. At least one is laid, however long the piece is.
    return std::max(1, RoundToInt(static_cast<float>(rows) * rowLength / piece.length));
}

/// All lines of a block share one grid, so they run on evenly from row to row.
void BlockLayout::LayLine(const Piece& piece, int row, int lane) {
    // Copies are centred at (i + 0.5) times the length, and a row takes those from its start up
    // to, but not including, the start of the next. With rows of 5 and a piece of 2, row 0 gets 1
    // and 3, row 1 gets 5, 7 and 9. So no copy is laid twice or left out between rows.
    const auto firstFrom = [&](int at) { return std::ceil(static_cast<float>(at) * rowLength / piece.length - 0.5f); };
    for (float i = firstFrom(row); i < firstFrom(row + 1); ++i) {
        const float z = (i + 0.5f) * piece.length;
        PutShared(*piece.thing, PlaceOf(row, lane, z) + Vector3(0, ArcAt(z, lane), 0));
    }
}

void BlockLayout::LayScenery(const SceneryRow& scenery, int number) {
    // The seed comes from the name and the number of the scenery row, so a block looks the same
    // whenever it is laid, and its scenery rows differ from each other.
    RandomSource random(SeedOfName(block.Name()), static_cast<uint64_t>(number));
    // An even count, so that the sides go on taking turns in the next block.
    const int count = 2 * std::max(1, RoundToInt(static_cast<float>(block.length) / scenery.spacing / 2));
    // The step is stretched to fit the block exactly: a length of 64 with a spacing of 10 gives 6
    // places, 10.67 apart.
    const float step = static_cast<float>(block.length) / static_cast<float>(count);
    const int kinds = scenery.things.Count();
    int kind = random.Range(0, kinds);
    for (int i = 0; i < count; ++i) {
        // Staying between a quarter and three quarters of the step keeps neighbours at least half
        // a step apart, also across the border of two blocks with equal steps.
        const float z = (static_cast<float>(i) + random.Range(0.25f, 0.75f)) * step;
        const float side = (i + number) % 2 == 0 ? -1.0f : 1.0f;
        const float x = side * random.Range(scenery.nearest, scenery.farthest);
        kind = (kind + random.Range(1, kinds)) % kinds; // never the same twice in a row
        // The random numbers are drawn before this test, so a place that is left out doesn't
        // change those after it. Gaps count as rooftops here.
        if (scenery.besideRooftops == (LevelAt(z) != RowLevel::Street)) Put(*scenery.things[kind], {x, 0, z});
    }
}

PlaceableProxyData& BlockLayout::Put(const PlaceableProxyData& thing, Vector3 position) {
    PlaceableProxyData& entry = CopyOfThing(thing, made);
    // Only the thing's own offset is flipped, because the given position already is on the right
    // side: an offset of 0.5 at x = -2 ends at -2.5. Flipping after the addition would swap the
    // lanes back.
    if (mirrored) entry.position.x = -entry.position.x;
    entry.position += position;
    entry.OnLaidOut(static_cast<float>(block.playerSpeed));
    block.placeables.push_back(&entry);
    return entry;
}

void BlockLayout::PutShared(const PlaceableProxyData& thing, Vector3 position) {
    // One entry serves every block with the same thing at exactly the same place, so it must not
    // be changed afterwards. A new key starts out as null.
    PlaceableProxyData*& entry = made.shared[{&thing, mirrored, position.x, position.y, position.z}];
    // Put adds a new entry to the block by itself, so only one that was found has to be added
    // here.
    if (entry)
        block.placeables.push_back(entry);
    else
        entry = &Put(thing, position);
}

// Questions about the rows ----------------------------------------------------------------------------------------

const BlockSign* BlockLayout::SignAt(int row, int lane) const {
    // Gives null for rows outside the block, so that callers may ask for the row before or after
    // without a test of their own.
    return row >= 0 && row < RowCount() ? cells[row][lane] : nullptr;
}

const BlockSign& BlockLayout::SignNamed(const std::string& name, int line) const {
    const BlockSign* sign = plan.FindSign(name);
    if (!sign) pattern.Refuse(line, "there is no sign " + QuoteJson(name));
    return *sign;
}

bool BlockLayout::Holds(int row, int lane, const Piece& piece) const {
    const BlockSign* sign = SignAt(row, lane);
    return sign && std::ranges::any_of(sign->pieces, [&](const Piece& own) { return own.thing == piece.thing; });
}

const BlockSign::Piece* BlockLayout::LineAt(int row, int lane) const {
    if (const BlockSign* sign = SignAt(row, lane))
        for (const Piece& piece : sign->pieces)
            if (piece.spread == BlockSign::Spread::Line) return &piece;
    return nullptr;
}

BlockSign::Lines BlockLayout::LinesAt(int row, int lane) const {
    // A gap overrules the sign, so lines arc over it in all three lanes. Unlike SignAt, this needs
    // a row inside the block.
    if (pattern.rows[row].level == RowLevel::Gap) return BlockSign::Lines::ArcOver;
    const BlockSign* sign = SignAt(row, lane);
    return sign ? sign->lines : BlockSign::Lines::Stop;
}

bool BlockLayout::IsFreeLaneOnTheLeft(int row, int lane) const {
    // An outer lane has a neighbour on one side only: from lane 0 the way is to the right, from
    // lane 2 to the left.
    if (lane != 1) return lane == 2;
    // A lane that the coins lead into is the best way, and one without a danger the next best.
    const auto appeal = [&](int side) {
        const BlockSign* sign = SignAt(row, side);
        // Coins are worth 2 and the lack of a danger 1, so a lane with both coins and a danger (2)
        // still beats an empty one (1). On a tie the answer is the right.
        return (LineAt(row - 1, side) ? 2 : 0) + (sign && sign->danger ? 0 : 1);
    };
    return appeal(0) > appeal(2);
}

BlockPattern::Level BlockLayout::LevelAt(float z) const {
    // The length is rounded up to whole road pieces, so z can lie behind the last row. That rest
    // takes the level of the last row.
    return pattern.rows[std::min(static_cast<int>(z / rowLength), RowCount() - 1)].level;
}

// Never below 1, because LayRoofs steps by this length and MiddleOf divides by it.
float BlockLayout::RoofLength() const { return std::max(SignNamed("roof", pattern.line).pieces[0].length, 1.0f); }

/// That of a gap is the middle of the roof that it leaves out.
float BlockLayout::MiddleOf(int row) const {
    const float middle = (static_cast<float>(row) + 0.5f) * rowLength;
    if (pattern.rows[row].level != RowLevel::Gap) return middle;
    // With rows of 5 and roofs of 10, the middle of row 3 is 17.5, which lies in the roof from 10
    // to 20, so the gap's middle becomes 15.
    return (std::floor(middle / RoofLength()) + 0.5f) * RoofLength();
}

float BlockLayout::ArcAt(float z, int lane) const {
    float height = 0;
    for (int row = 0; row < RowCount(); ++row) {
        if (LinesAt(row, lane) != BlockSign::Lines::ArcOver) continue;
        // Half a jump is 1.6 rows, or 8 at speed 20. The height is then 1.3 above the middle,
        // 0.975 at 4 away and 0 at 8. Farther out the curve turns negative, which the maximum with
        // 0 cuts off. Where two arcs overlap, the higher one counts.
        const float away = (z - MiddleOf(row)) / (JumpRows / 2 * rowLength);
        height = std::max(height, JumpArcHeight * (1 - away * away));
    }
    return height;
}

Vector3 BlockLayout::PlaceOf(int row, int lane, float z) const {
    // Gap rows have the height of the roof too, so things keep their level on the way across.
    const float ground = pattern.rows[row].level == RowLevel::Street ? plan.height : TrackPlan::RoofHeight;
    return {static_cast<float>(lane - 1) * Road::LaneWidth, ground, z};
}

}
