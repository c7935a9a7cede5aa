/*
 * Lists ways to spoil a tree of JSON documents and applies them one at a time. ListMutations walks
 * the tree with Collect, which asks ChangesOf for wrong values at each new kind of place.
 * DealToStarts spreads the result over groups in which no mutation may hide another, and With
 * makes the changed copy. Texts can hold documents or lists of their own: Collect and Replaced
 * both open them with Unfolded, so a path found by one leads the other to the same place.
 */
#include "Mutations.h"

#include <random>
#include <set>
#include <span>

#include "engine/values/DateTime.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"

namespace Mutants {
namespace {

using namespace Engine;
using Changes = std::vector<std::pair<const char*, Json>>;

bool IsContainer(const Json& node) { return node.IsObject() || node.IsArray(); }

bool IsBinary(const std::string& text) { return text.find('\0') != text.npos; }

// "3,5,8" is a list, but "Hello, you" is not, because of its space.
bool IsCommaList(const std::string& text) {
    return text.find(',') != text.npos && text.find_first_of(" {[") == text.npos && !IsBinary(text);
}

/// What a text holds: a document or a list. Any other node stays as it is.
Json Unfolded(const Json& node) {
    if (!node.IsText()) return node;
    // Only an object or an array counts: the text "7" parses too, but stays a text.
    if (const Json inner = Json::TryParse(node.AsText()); IsContainer(inner)) return inner;
    if (!IsCommaList(node.AsText())) return node;
    Json items = Json::Array();
    for (const std::string& item : Split(node.AsText(), ',', true)) items.Add(item);
    return items;
}

// The old text decides the form: a comma list is joined again without quotes or brackets, anything
// else is written as JSON.
std::string FoldedLike(const std::string& text, const Json& inner) {
    if (!IsCommaList(text)) return inner.ToText();
    std::vector<std::string> items;
    for (const Json& item : inner.Items()) items.push_back(item.IsText() ? item.AsText() : item.ToText());
    return Join(items, ",");
}

// Copies the containers along the path and changes nothing in `node` itself. A text that was
// opened on the way is folded into a text again.
Json Replaced(const Json& node, std::span<const std::string> path, const Json& value) {
    if (path.empty()) return value;
    const Json inner = Unfolded(node);
    Json result = inner.IsArray() ? Json::Array() : Json::Object();
    if (inner.IsArray()) {
        const int index = ParseInt(path[0]).value();
        // An index past the end lengthens the array: index 4 in an array of 2 gives 5 items.
        for (int i = 0; i < std::max(inner.Count(), index + 1); ++i)
            result.Add(i == index ? Replaced(inner[i], path.subspan(1), value) : inner[i]);
    } else {
        for (const std::string& name : inner.Names()) result.Set(name, inner[name]);
        result.Set(path[0], Replaced(inner[path[0]], path.subspan(1), value));
    }
    return node.IsText() ? Json(FoldedLike(node.AsText(), result)) : result;
}

// What can be wrong with a value

Changes ChangesOfNumber(const Json& number) {
    Changes changes{{"zero", 0}, {"negative", -1}, {"huge", INT32_MAX}};
    const double size = std::abs(number.AsDouble());
    if (number.AsText().find('.') != std::string::npos)
        changes.insert(changes.end(), {{"least", -3e38}, {"vast", 3e38}});
    else if (size > INT32_MAX || number.IsText())
        changes.insert(changes.end(), {{"least", size > INT32_MAX ? INT64_MIN : INT32_MIN}, {"vast", INT64_MAX}});
    else
        changes.emplace_back("least", INT32_MIN);
    // So large a number is a date: in ticks, or else in milliseconds.
    if (size > 1e12)
        changes.emplace_back("last-date", size > 1e17 ? DateTime::Most.Ticks() : DateTime::Most.UnixMilliseconds());
    // Has to come before the wrong type is added, or the 7 meant as a real number would become a
    // text as well.
    if (number.IsText())
        for (auto& [kind, value] : changes) value = value.AsText();
    changes.emplace_back("wrong-type", number.IsText() ? Json(7) : Json("seven"));
    return changes;
}

Changes ChangesOfBinary(const std::string& bytes) {
    // Overwrites up to 16 bytes but always puts in 16, so the data can grow: 10 bytes filled from
    // 4 become 20. `from` may not exceed the size, or replace throws, hence the min below.
    const auto filled = [&bytes](size_t from, char byte) { return std::string(bytes).replace(from, 16, 16, byte); };
    return {{"zero", ""},
            {"cut", bytes.substr(0, bytes.size() / 2)},
            {"wrong-type", "<html>Not here</html>"},
            {"huge", filled(std::min<size_t>(4, bytes.size()), '\x7f')},
            {"negative", filled(bytes.size() / 2, '\xff')}};
}

Changes ChangesOfText(const std::string& text) {
    Changes changes{{"zero", ""}, {"cut", text.substr(0, text.size() / 2)}, {"wrong-type", Json::Array({7, "a"})}};
    if (text.size() >= 10 && DateTime::Parse(text)) {
        changes.insert(changes.end(), {{"least", "0001-01-01T00:00:00"}, {"last-date", "9999-12-31T23:59:59"}});
        return changes;
    }
    // The added tail is never empty, so the doubling ends even for an empty text.
    std::string huge = text + "{9}{ <b><size=99999>../%s-2147483648|";
    while (huge.size() < 10'000) huge += huge;
    changes.emplace_back("huge", huge);
    return changes;
}

Changes ChangesOfContainer(const Json& node) {
    const Json other = node.IsArray() ? Json::Object({{"a", 7}}) : Json::Array({7, "a", nullptr});
    Changes changes{{"zero", node.IsArray() ? Json::Array() : Json::Object()}, {"wrong-type", other}, {"negative", -1}};
    if (!node.IsArray() || node.Count() == 0) return changes;
    Json cut = Json::Array();
    for (int i = 0; i < node.Count() / 2; ++i) cut.Add(node[i]);
    // Half of a single item is none, which "zero" covers already.
    if (cut.Count() > 0) changes.emplace_back("cut", cut);
    Json huge = Json::Array();
    for (int i = 0; i < 200; ++i) huge.Add(node[i % node.Count()]);
    changes.emplace_back("huge", huge);
    return changes;
}

// The order of the tests decides: bytes go before all readings as text, and a number before a
// list, so "1.5" is never taken apart. What is folded in a text is changed inside and folded
// again, then the text itself is torn and emptied.
Changes ChangesOf(const Json& node) {
    const std::string text = node.AsText();
    if (IsContainer(node)) return ChangesOfContainer(node);
    if (IsBinary(text)) return ChangesOfBinary(text);
    if (ToLower(text) == "true" || ToLower(text) == "false") {
        const Json opposite = !node.AsBool();
        return {{"opposite", node.IsText() ? Json(opposite.AsText()) : opposite}, {"wrong-type", -1}};
    }
    if (ParseDouble(text)) return ChangesOfNumber(node);
    const Json inner = Unfolded(node);
    if (!IsContainer(inner)) return ChangesOfText(text);
    Changes changes = ChangesOfContainer(inner);
    for (auto& [kind, value] : changes) value = FoldedLike(text, value);
    changes.emplace_back("torn", text.substr(0, text.size() / 2));
    changes.emplace_back("empty", "");
    return changes;
}

/// `shape` is the path with the items' types in place of their numbers.
void Collect(const Json& node, Path& path, const std::string& shape, std::set<std::string>& shapes, Mutations& all) {
    // Items of the same type share a shape, so only the first of them is changed. Paths of one
    // step, the documents themselves, are left out; MayHideEachOther relies on that when it reads
    // the second step.
    if (path.size() > 1 && shapes.insert(shape).second) {
        all.push_back({path, "missing", Json()});
        for (const auto& [kind, value] : ChangesOf(node))
            if (!value.Same(node)) all.push_back({path, kind, value});
    }
    // Goes on even below a shape already seen, as a later item can have fields that the first one
    // lacks.
    const Json inner = Unfolded(node);
    for (int i = 0; IsContainer(inner) && i < inner.Count(); ++i) {
        path.push_back(inner.IsArray() ? std::to_string(i) : inner.NameAt(i));
        const std::string type = inner[i]["params_config"]["activityType"].AsText();
        Collect(inner[i], path, shape + "/" + (inner.IsArray() ? type : path.back()), shapes, all);
        path.pop_back();
    }
}

/// How many steps of a path lead to the record that a parser takes or refuses as a whole.
size_t RecordLength(const Path& path) {
    const bool isSetting = path[0] == "configuration";
    size_t length = std::min<size_t>(!isSetting ? 2 : path.size() > 2 && path[2] == "gE" ? 4 : 3, path.size());
    if (length < path.size() && path[length] == "data") ++length; // of the partner's list
    const bool isItem = length < path.size() && ParseInt(path[length]);
    const bool standsAlone = isSetting || path[length - 1] == "data";
    // For other/a/data/2/x the record is the item, 4 steps; for other/a/2/x it is the whole list,
    // 2 steps.
    return isItem && standsAlone ? length + 1 : length;
}

bool MayHideEachOther(const Mutation& a, const Mutation& b) {
    if (a.path[1] != b.path[1]) return false;
    // The shorter record decides, so a mutation of a whole list also clashes with one inside an
    // item of it.
    const auto common = static_cast<std::ptrdiff_t>(std::min(RecordLength(a.path), RecordLength(b.path)));
    return std::equal(a.path.begin(), a.path.begin() + common, b.path.begin());
}

}

std::string Mutation::Name() const { return Join(path, "/") + "=" + kind; }

Mutations ListMutations(const Json& documents) {
    Path path;
    std::set<std::string> shapes;
    Mutations all;
    Collect(documents, path, "", shapes, all);
    return all;
}

// Each mutation goes into the first start that has room and no clash, or else opens a new one.
// With a limit of 0 each gets a start of its own.
std::vector<Mutations> DealToStarts(Mutations mutations, size_t mostInOneStart, uint64_t seed) {
    std::ranges::shuffle(mutations, std::mt19937_64(seed));
    std::vector<Mutations> starts;
    for (const Mutation& mutation : mutations) {
        const auto start = std::ranges::find_if(starts, [&](const Mutations& others) {
            return others.size() < mostInOneStart &&
                   std::ranges::none_of(
                       others, [&](const Mutation& other) { return MayHideEachOther(mutation, other); });
        });
        (start == starts.end() ? starts.emplace_back() : *start).push_back(mutation);
    }
    return starts;
}

Json With(const Json& document, const Path& path, const Json& value) { return Replaced(document, path, value); }

}
