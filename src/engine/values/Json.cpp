#include "engine/values/Json.h"

#include <algorithm>
#include <random>
#include <variant>

#ifdef __clang__ // its empty stack adds to a null pointer
#pragma clang attribute push(__attribute__((no_sanitize("pointer-overflow"))), apply_to = function)
#endif
#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/reader.h>
#ifdef __clang__
#pragma clang attribute pop
#endif
#include <xxhash.h>

#include "engine/base/Error.h"
#include "engine/objects/List.h"
#include "engine/values/Numbers.h"
#include "engine/values/Text.h"

namespace Engine {
namespace {

constexpr size_t GreatestJsonDepth = 200;
using JsonItems = std::vector<Json>;

}

/// An object's members in order. Many of them have a hash table beside, so that finding one stays quick.
class Json::Members {
public:
    std::vector<std::pair<std::string, Json>> all;

    Json* Find(std::string_view name) {
        if (places.empty()) {
            auto found = std::find_if(all.begin(), all.end(), [&](auto& member) { return member.first == name; });
            return found == all.end() ? nullptr : &found->second;
        }
        for (size_t at = Hash(name);; ++at) {
            uint32_t place = places[at % places.size()];
            if (place == Free) return nullptr;
            if (all[place].first == name) return &all[place].second;
        }
    }

    void Append(std::string_view name, Json value) {
        all.emplace_back(name, std::move(value));
        if (all.size() > 16 && all.size() * 2 > places.size())
            MakePlaces();
        else if (!places.empty())
            TakePlace(all.size() - 1);
    }

    void Remove(std::string_view name) {
        if (std::erase_if(all, [&](auto& member) { return member.first == name; })) MakePlaces();
    }

private:
    static constexpr uint32_t Free = UINT32_MAX;

    static size_t Hash(std::string_view name) {
        static const uint64_t seed = std::random_device{}(); // nobody can prepare names that all share one slot
        return XXH3_64bits_withSeed(name.data(), name.size(), seed);
    }
    void MakePlaces() {
        places.assign(all.size() > 16 ? all.size() * 4 : 0, Free);
        for (size_t i = 0; !places.empty() && i < all.size(); ++i) TakePlace(i);
    }
    void TakePlace(size_t index) {
        size_t at = Hash(all[index].first);
        while (places[at % places.size()] != Free) ++at;
        places[at % places.size()] = static_cast<uint32_t>(index);
    }

    std::vector<uint32_t> places;
};

struct Json::Node {
    /// In the order of Kind.
    std::variant<std::nullptr_t, bool, int64_t, uint64_t, double, std::string, JsonItems, Members> value;
};

Json::Json(std::nullptr_t) : node(std::make_shared<Node>(Node{nullptr})) {}
Json::Json(double value) : node(std::make_shared<Node>(Node{value})) {}
Json::Json(float value) : Json(ParseDouble(Engine::ToText(value)).value_or(value)) {
    if (AsFloat() != value) node->value = static_cast<double>(value);
}
Json::Json(const char* value) : Json(value ? Json(std::string_view(value)) : Json(nullptr)) {}
Json::Json(std::string_view value) : node(std::make_shared<Node>(Node{std::string(value)})) {}
Json Json::FromBool(bool value) { return Json(std::make_shared<Node>(Node{value})); }
Json Json::FromInt(int64_t value) { return Json(std::make_shared<Node>(Node{value})); }
Json Json::FromUInt(uint64_t value) {
    return value <= INT64_MAX ? FromInt(static_cast<int64_t>(value)) : Json(std::make_shared<Node>(Node{value}));
}

Json Json::Array(std::initializer_list<Json> items) {
    Json result(std::make_shared<Node>(Node{JsonItems()}));
    for (const Json& item : items) result.Add(item);
    return result;
}

Json Json::Object(std::initializer_list<std::pair<std::string_view, Json>> members) {
    Json result(std::make_shared<Node>(Node{Members()}));
    for (auto& [name, value] : members) result.Set(name, value);
    return result;
}

/// Takes what the parser finds.
class Json::Maker {
public:
    Json root;
    bool tooDeep = false;

    bool Null() { return Take(Json(nullptr)); }
    bool Bool(bool value) { return Take(Json(value)); }
    bool Int(int value) { return Take(Json(value)); }
    bool Uint(unsigned value) { return Take(Json(value)); }
    bool Int64(int64_t value) { return Take(Json(value)); }
    bool Uint64(uint64_t value) { return Take(Json(value)); }
    bool Double(double value) { return Take(Json(value)); }
    bool RawNumber(const char*, rapidjson::SizeType, bool) { return false; }
    bool String(const char* text, rapidjson::SizeType length, bool) {
        return Take(Json(std::string_view(text, length)));
    }
    bool Key(const char* text, rapidjson::SizeType length, bool) {
        name.assign(text, length);
        return true;
    }
    bool StartObject() { return Open(Object()); }
    bool StartArray() { return Open(Array()); }
    bool EndObject(rapidjson::SizeType) {
        open.pop_back();
        return true;
    }
    bool EndArray(rapidjson::SizeType) {
        open.pop_back();
        return true;
    }

private:
    bool Take(Json value) {
        if (open.empty())
            root = std::move(value);
        else if (open.back().IsArray())
            open.back().Add(std::move(value));
        else
            open.back().Set(name, std::move(value));
        return true;
    }
    bool Open(Json container) {
        tooDeep = open.size() == GreatestJsonDepth;
        if (tooDeep) return false;
        Take(container);
        open.push_back(std::move(container));
        return true;
    }

    std::vector<Json> open;
    std::string name;
};

Json Json::Parse(std::string_view text) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    Maker maker;
    rapidjson::MemoryStream stream(text.data(), text.size());
    rapidjson::Reader reader;
    auto result = reader.Parse<rapidjson::kParseFullPrecisionFlag>(stream, maker);
    if (!result.IsError() && stream.Tell() == text.size()) return maker.root;

    size_t place = std::min(result.IsError() ? result.Offset() : stream.Tell(), text.size());
    std::string_view before = text.substr(0, place);
    size_t lineStart = before.rfind('\n') + 1; // 0 without one
    const char* what = maker.tooDeep      ? "nested too deeply"
                       : result.IsError() ? rapidjson::GetParseError_En(result.Code())
                                          : "a zero byte";
    throw FormatError("line " + std::to_string(std::count(before.begin(), before.end(), '\n') + 1) + ", column " +
                      std::to_string(place - lineStart + 1) + ": " + what);
}

Json Json::TryParse(std::string_view text) {
    try {
        return Parse(text);
    } catch (const FormatError&) {
        return {};
    }
}

Json::Kind Json::GetKind() const { return node ? static_cast<Kind>(node->value.index() + 1) : Kind::Missing; }

bool Json::AsBool(bool otherwise) const {
    if (GetKind() == Kind::Bool) return std::get<bool>(node->value);
    if (!IsText()) return otherwise;
    const std::string& word = std::get<std::string>(node->value);
    return SameLetters(word, "true") || (otherwise && !SameLetters(word, "false"));
}

int Json::AsInt(int otherwise) const {
    const int64_t value = AsInt64(otherwise);
    return value >= INT32_MIN && value <= INT32_MAX ? static_cast<int>(value) : otherwise;
}

int64_t Json::AsInt64(int64_t otherwise) const {
    return GetKind() == Kind::Int ? std::get<int64_t>(node->value) : ParseInt64(AsText()).value_or(otherwise);
}

uint64_t Json::AsUInt64(uint64_t otherwise) const { return ParseUInt64(AsText()).value_or(otherwise); }

float Json::AsFloat(float otherwise) const {
    return IsText() ? ParseFloat(std::get<std::string>(node->value)).value_or(otherwise)
                    : static_cast<float>(AsDouble(otherwise));
}

double Json::AsDouble(double otherwise) const {
    switch (GetKind()) {
    case Kind::Int:
        return static_cast<double>(std::get<int64_t>(node->value));
    case Kind::UInt:
        return static_cast<double>(std::get<uint64_t>(node->value));
    case Kind::Double:
        return std::get<double>(node->value);
    case Kind::Text:
        return ParseDouble(std::get<std::string>(node->value)).value_or(otherwise);
    default:
        return otherwise;
    }
}

std::string Json::AsText() const {
    switch (GetKind()) {
    case Kind::Bool:
        return std::get<bool>(node->value) ? "true" : "false";
    case Kind::Int:
        return std::to_string(std::get<int64_t>(node->value));
    case Kind::UInt:
        return std::to_string(std::get<uint64_t>(node->value));
    case Kind::Double:
        return Engine::ToText(std::get<double>(node->value));
    case Kind::Text:
        return std::get<std::string>(node->value);
    default:
        return {};
    }
}

Json Json::operator[](std::string_view member) const {
    Json* found = IsObject() ? std::get<Members>(node->value).Find(member) : nullptr;
    return found ? *found : Json();
}

Json Json::operator[](int index) const {
    if (index < 0 || index >= Count()) return {};
    if (IsArray()) return std::get<JsonItems>(node->value)[static_cast<size_t>(index)];
    return IsObject() ? std::get<Members>(node->value).all[static_cast<size_t>(index)].second : *this;
}

int Json::Count() const {
    switch (GetKind()) {
    case Kind::Missing:
    case Kind::Null:
        return 0;
    case Kind::Array:
        return static_cast<int>(std::get<JsonItems>(node->value).size());
    case Kind::Object:
        return static_cast<int>(std::get<Members>(node->value).all.size());
    default:
        return 1;
    }
}

bool Json::Has(std::string_view member) const { return (*this)[member].Exists(); }

const std::string& Json::NameAt(int index) const {
    size_t count = IsObject() ? std::get<Members>(node->value).all.size() : 0;
    if (static_cast<size_t>(index) >= count) ThrowIndex(static_cast<size_t>(index), count);
    return std::get<Members>(node->value).all[static_cast<size_t>(index)].first;
}

std::vector<std::string> Json::Names() const {
    std::vector<std::string> names;
    for (int i = 0; IsObject() && i < Count(); ++i) names.push_back(NameAt(i));
    return names;
}

std::vector<Json> Json::Items() const {
    if (IsArray()) return std::get<JsonItems>(node->value);
    return Exists() && !IsNull() ? std::vector{*this} : std::vector<Json>();
}

template <class T> T& Json::Writable() {
    if (!node) node = std::make_shared<Node>(Node{T()});
    if (T* container = std::get_if<T>(&node->value)) return *container;
    throw InvalidOperationError("a JSON " +
                                std::string(IsObject()  ? "object"
                                            : IsArray() ? "array"
                                                        : "value") +
                                " was written to as if it were something else");
}

Json& Json::Set(std::string_view member, Json value) {
    Members& members = Writable<Members>();
    if (!value.Exists())
        members.Remove(member);
    else if (Json* old = members.Find(member))
        *old = std::move(value);
    else
        members.Append(member, std::move(value));
    return *this;
}

Json& Json::Add(Json item) {
    JsonItems& items = Writable<JsonItems>();
    if (item.Exists()) items.push_back(std::move(item));
    return *this;
}

void Json::Remove(std::string_view member) {
    if (IsObject()) std::get<Members>(node->value).Remove(member);
}

Json Json::Copy() const {
    if (!IsArray() && !IsObject()) return *this; // nothing can change a scalar
    Json copy(std::make_shared<Node>(*node));
    if (IsArray())
        for (Json& item : std::get<JsonItems>(copy.node->value)) item = item.Copy();
    else
        for (auto& member : std::get<Members>(copy.node->value).all) member.second = member.second.Copy();
    return copy;
}

bool Json::Same(const Json& other) const {
    if (node == other.node) return true;
    if (IsNumber() && other.IsNumber()) return AsText() == other.AsText();
    if (GetKind() != other.GetKind() || Count() != other.Count()) return false;
    if (!IsArray() && !IsObject()) return AsText() == other.AsText();
    for (int i = 0; i < Count(); ++i)
        if (!(*this)[i].Same(IsArray() ? other[i] : other[NameAt(i)])) return false;
    return true;
}

class Json::Writer {
public:
    enum Style { Bare, Pretty, Quoted };
    explicit Writer(Style style) : style(style) {}
    std::string text;

    void Write(const Json& json) {
        switch (json.GetKind()) {
        case Kind::Array:
            WriteContainer("[]", std::get<JsonItems>(json.node->value), [this](const Json& item) { Write(item); });
            break;
        case Kind::Object:
            WriteContainer("{}", std::get<Members>(json.node->value).all, [this](const auto& member) {
                text += QuoteJson(member.first) + (style == Pretty ? ": " : ":");
                Write(member.second);
            });
            break;
        case Kind::Missing:
            break;
        default:
            WriteScalar(json);
        }
    }

private:
    template <class T, class F> void WriteContainer(const char* brackets, const T& all, F write) {
        text += brackets[0];
        ++depth;
        for (auto& one : all) {
            if (&one != &all.front()) text += ',';
            StartLine();
            write(one);
        }
        --depth;
        if (!all.empty()) StartLine();
        text += brackets[1];
    }
    void WriteScalar(const Json& json) {
        double number = json.GetKind() == Kind::Double ? json.AsDouble() : 0;
        bool quotes = json.IsText() || style == Quoted || number - number != 0; // NaN and infinities have no bare form
        if (quotes)
            text += QuoteJson(json.AsText());
        else
            text += json.IsNull() ? "null" : json.AsText();
    }
    void StartLine() {
        if (style == Pretty) text.append(1, '\n').append(static_cast<size_t>(depth) * 2, ' ');
    }

    Style style;
    int depth = 0;
};

std::string Json::ToText() const {
    Writer writer(Writer::Bare);
    writer.Write(*this);
    return std::move(writer.text);
}
std::string Json::ToPrettyText() const {
    Writer writer(Writer::Pretty);
    writer.Write(*this);
    return std::move(writer.text);
}
std::string Json::ToQuotedText() const {
    Writer writer(Writer::Quoted);
    writer.Write(*this);
    return std::move(writer.text);
}

std::string QuoteJson(std::string_view text) {
    std::string result = "\"";
    result.reserve(text.size() + 2);
    for (char c : text) {
        constexpr std::string_view named = "\"\\\b\f\n\r\t", letters = "\"\\bfnrt";
        if (size_t at = named.find(c); at != std::string_view::npos) {
            result += '\\';
            result += letters[at];
        } else if (static_cast<uint8_t>(c) < 0x20)
            result += "\\u00" + ToText(static_cast<uint8_t>(c), "x2");
        else
            result += c;
    }
    return result += '"';
}

}
