/*
 * Turns the text of a ".blocks" file into the patterns of a BlockBook. Read cuts the text into
 * lines and words, and PatternReader stores each line in the newest pattern: first a heading, then
 * letters and rows in any order. Only when all lines are read does Read check that each block has
 * rows and a name of its own. Mistakes leave through BlockPattern::Refuse, which throws, so
 * reading ends at the first one.
 */
#include "run/track/notation/BlockBook.h"

#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

using Words = List<std::string>;

constexpr char StartsNote = ';';
// Limits one written line, not the block. At 0.25 seconds a row, 200 rows are 50 seconds of
// running.
constexpr int MostRowsAtOnce = 200;

/// The pieces between the separators; empty ones only if they are asked for.
Words SplitAt(std::string_view text, std::string_view separators, bool keepEmpty = false) {
    Words pieces;
    // The end itself is still a valid start, so "a," with empty pieces kept gives "a" and "". When
    // no separator is left, `to` is the size and `from` passes it, which ends the loop.
    for (size_t from = 0; from <= text.size();) {
        const size_t to = std::min(text.find_first_of(separators, from), text.size());
        if (keepEmpty || to > from) pieces.emplace_back(text.substr(from, to - from));
        from = to + 1;
    }
    return pieces;
}

/// Reads the lines of one block.
class PatternReader {
public:
    explicit PatternReader(BlockPattern& pattern) : pattern(pattern) {}

    void ReadLine(const Words& words, int number) {
        line = number;
        // An empty name means that the heading is still to come. The words must not be empty,
        // which Read makes sure of. A letter line starts with a word such as "a:", whose two
        // characters can't be a row of three or five.
        if (pattern.name.empty())
            ReadHeading(words);
        else if (words[0].size() == 2 && words[0][1] == ':')
            ReadLetter(words);
        else
            ReadRow(words);
    }

private:
    void ReadHeading(const Words& words) {
        // Name and line are set before the settings are read, because Refuse puts them in its
        // message.
        pattern.name = words[0];
        pattern.line = line;
        for (int i = 1; i < words.Count(); ++i) {
            // "Bridge easy weight=5" gives the name Bridge, the word easy and a weight of 5. The
            // first "=" divides, so a value may hold more of them.
            const size_t equals = words[i].find('=');
            if (equals == std::string::npos)
                pattern.words.push_back(words[i]);
            else
                ReadSetting(words[i].substr(0, equals), words[i].substr(equals + 1));
        }
    }

    void ReadSetting(const std::string& name, const std::string& value) {
        if (name == "weight") {
            pattern.weight = Number(value);
        } else if (name == "first") {
            pattern.firstFrom = Number(value);
        } else if (name == "deals") {
            pattern.deals = Number(value);
        } else if (name == "speeds") {
            // Speeds add up if the setting is written twice, while for the other settings the last
            // one counts.
            for (const std::string& speed : SplitAt(value, ",")) pattern.speeds.push_back(Number(speed));
        } else if (name == "next") {
            pattern.next = SplitAt(value, ",");
        } else if (name == "road") {
            pattern.road = value == "none" ? "" : value;
        } else {
            pattern.Refuse(line, "there is no setting " + QuoteJson(name) +
                                     ": use weight, first, deals, speeds, next or road");
        }
    }

    void ReadLetter(const Words& words) {
        if (words.Count() < 2) pattern.Refuse(line, "name the sign that the letter stands for");
        Json values = Json::Object();
        for (int i = 2; i < words.Count(); ++i) {
            const size_t equals = words[i].find('=');
            if (equals == std::string::npos) pattern.Refuse(line, QuoteJson(words[i]) + " should be Name=value");
            const std::string text = words[i].substr(equals + 1);
            // Whatever reads as JSON keeps its type, and the rest becomes text: "size=2" gives the
            // number 2, "look=red" the text "red". Values can't hold blanks, because the line is
            // already split at them.
            const Json value = Json::TryParse(text);
            values.Set(words[i].substr(0, equals), value.Exists() ? value : Json(text));
        }
        // Neither the sign nor the values are checked here; BlockLayout does that once it has a
        // plan, and needs the line for its message.
        pattern.letters.push_back({.letter = words[0][0], .sign = words[1], .values = values, .line = line});
    }

    void ReadRow(const Words& words) {
        BlockPattern::Row row{.line = line};
        std::string_view cells = words[0];
        // "|a.b|" is a row on the roof and ":a.b:" one over a gap. If the two ends differ, the
        // word keeps its five characters and is refused below.
        if (cells.size() == 5 && cells.front() == cells.back() && (cells[0] == '|' || cells[0] == ':')) {
            row.level = cells[0] == '|' ? BlockPattern::Level::Roof : BlockPattern::Level::Gap;
            cells = cells.substr(1, 3);
        }
        if (cells.size() != 3 || words.Count() > 2)
            pattern.Refuse(line, "a row is three letters, and a number if it repeats; an empty line ends a block");
        std::ranges::copy(cells, row.cells.begin());

        const int count = words.Count() == 2 ? Number(words[1]) : 1;
        if (count > MostRowsAtOnce) pattern.Refuse(line, "that is too many rows");
        // The line written last becomes the first row: "aaa" followed by "b.b 2" gives b.b, b.b,
        // aaa.
        pattern.rows.insert(pattern.rows.begin(), count, row); // blocks are read upward
    }

    int Number(const std::string& text) const {
        const std::optional<int> number = ParseInt(text);
        // Refuse doesn't return, so the value below exists. Zero is refused as well, since a count
        // of 0 would drop a row without a word.
        if (!number || *number < 1) pattern.Refuse(line, QuoteJson(text) + " should be a whole number above 0");
        return *number;
    }

    BlockPattern& pattern;
    int line = 0;
};

}

void BlockPattern::Refuse(int atLine, const std::string& why) const {
    const std::string where = file.empty() ? "" : file + ": ";
    throw ContentError(Format("{0}line {1}, block {2}: {3}", where, atLine, name, why));
}

void BlockBook::Read(std::string_view text, const std::string& file) {
    bool inBlock = false;
    int number = 0;
    // Empty lines must be kept: they end blocks, and without them the line numbers in messages
    // would be too low.
    for (const std::string& line : SplitAt(text, "\n", true)) {
        ++number;
        const size_t note = line.find(StartsNote);
        // With no note, `note` is npos and the whole line is taken. The "\r" among the separators
        // lets files with Windows line ends read the same.
        const Words words = SplitAt(std::string_view(line).substr(0, note), " \t\r");
        if (words.empty()) {
            // A line that holds only a note doesn't end the block; only a blank one does.
            if (note == std::string::npos) inBlock = false;
            continue;
        }
        if (!inBlock) patterns.emplace_back();
        inBlock = true;
        // A new reader for each line is enough, because what must be remembered is in the pattern.
        // It also keeps no reference to a pattern while the list grows.
        PatternReader(patterns.back()).ReadLine(words, number);
    }
    for (const BlockPattern& pattern : patterns) {
        if (pattern.rows.empty()) pattern.Refuse(pattern.line, "it has no rows, so its length would be 0");
        // Each pattern finds itself once, so more than 1 means a double. The first of the two is
        // the one reported.
        if (std::ranges::count(patterns, pattern.name, &BlockPattern::name) > 1)
            pattern.Refuse(pattern.line, "another block has the same name");
    }
    for (BlockPattern& pattern : patterns) pattern.file = file; // until now, whoever reads it tells that by itself
}

void BlockBook::Register() {
    Class<BlockBook, Asset>("BlockBook");
    Content::AddReader("blocks", typeid(BlockBook), [](const Bytes& file, std::string_view path) {
        auto book = std::make_unique<BlockBook>();
        book->Read(std::string(file.begin(), file.end()), std::string(path) + ".blocks");
        return book;
    });
}

}
