#pragma once

#include <array>
#include <optional>

#include "engine/objects/Asset.h"
#include "engine/objects/List.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

/// One block as it is written: in rows of time, for no speed and no world in particular. See docs/blocks.md.
struct BlockPattern {
    static constexpr float RowSeconds = 0.25f;
    static constexpr char Nothing = '.';

    enum class Level { Street, Roof, Gap };
    struct Row {
        std::array<char, 3> cells{}; // from the left
        Level level = Level::Street;
        int line = 0; // in its file
    };
    /// A letter of this block alone: a sign of the legend, with other values for its first piece.
    struct Letter {
        char letter = Nothing;
        std::string sign;
        Engine::Json values;
        int line = 0;
    };

    std::string name;
    Engine::List<std::string> words; // the decks and groups it belongs to
    int weight = 10;
    std::optional<int> firstFrom;   // from this speed on, it comes before all that have none
    int deals = 1;                  // how many blocks its group supplies, if that is not the base group
    Engine::List<int> speeds;       // the only ones it is dealt at; empty means all
    Engine::List<std::string> next; // the blocks that may follow it
    std::string road = "road";      // the sign that is laid along it; empty means none
    Engine::List<Row> rows;         // the first that the player meets comes first
    Engine::List<Letter> letters;

    std::string file;
    int line = 0;

    /// Throws ContentError that names the file, the line and the block.
    [[noreturn]] void Refuse(int atLine, const std::string& why) const;
};

/// A file of blocks in the notation, with the ending ".blocks".
class BlockBook : public Engine::Asset {
public:
    Engine::List<BlockPattern> patterns;

    /// Throws ContentError at the first line that can't be read.
    void Read(std::string_view text, const std::string& file);

    static void Register();
};

}
