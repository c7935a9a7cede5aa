#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

/// A node of a JSON document. Nodes are shared: a copy names the same node, and == compares identity.
///
/// Reading is lenient: a missing member, also of a missing parent, reads as 0, false or "" and has no members.
/// Numbers and flags may come as text. Members keep their order, whole numbers are exact to 64 bits, and the same
/// document always gives the same text.
class Json {
public:
    enum class Kind : uint8_t { Missing, Null, Bool, Int, UInt, Double, Text, Array, Object };

    Json() = default; // missing
    Json(std::nullptr_t);
    template <std::same_as<bool> T> Json(T value) : Json(FromBool(value)) {}
    template <std::integral T>
        requires(!std::same_as<T, bool>)
    Json(T value) : Json(std::signed_integral<T> ? FromInt(int64_t(value)) : FromUInt(uint64_t(value))) {}
    Json(double value);
    Json(float value); // reads and writes as the shortest text of the float
    Json(const char* value);
    Json(std::string_view value);
    Json(const std::string& value) : Json(std::string_view(value)) {}
    static Json Array(std::initializer_list<Json> items = {});
    static Json Object(std::initializer_list<std::pair<std::string_view, Json>> members = {});

    /// Throws FormatError with line and column. A depth over 200 is refused. Of members with one name the last counts.
    static Json Parse(std::string_view text);
    /// Missing for a text that is no JSON.
    static Json TryParse(std::string_view text);

    Kind GetKind() const;
    bool Exists() const { return node != nullptr; }
    bool IsNull() const { return GetKind() == Kind::Null; }
    bool IsArray() const { return GetKind() == Kind::Array; }
    bool IsObject() const { return GetKind() == Kind::Object; }
    bool IsText() const { return GetKind() == Kind::Text; }
    bool IsNumber() const { return GetKind() >= Kind::Int && GetKind() <= Kind::Double; }

    // What is missing, or doesn't read as such a value, is `otherwise`: name the default wherever it isn't 0 or false.
    // Flags are true and false, also as words in any letter case. Whole numbers have no fraction, and fit.
    bool AsBool(bool otherwise = false) const;
    int AsInt(int otherwise = 0) const;
    int64_t AsInt64(int64_t otherwise = 0) const;
    uint64_t AsUInt64(uint64_t otherwise = 0) const;
    float AsFloat(float otherwise = 0) const;
    double AsDouble(double otherwise = 0) const;
    std::string AsText() const; // the plain text of a scalar, "" otherwise

    Json operator[](std::string_view member) const;
    Json operator[](const char* member) const { return (*this)[std::string_view(member)]; }
    /// Items of an array or members of an object. A single value stands for an array of one, null for an empty one.
    Json operator[](int index) const;
    int Count() const;
    bool Has(std::string_view member) const;
    const std::string& NameAt(int index) const; // of an object's member
    std::vector<std::string> Names() const;
    /// The items of an array; an object or another single value counts as an array of one.
    std::vector<Json> Items() const;

    // Writing changes the shared node. A missing one becomes an object or array first; another kind throws.
    // A new member comes last, a known one keeps its place. A missing value removes the member, a missing item adds
    // none.
    Json& Set(std::string_view member, Json value);
    Json& Add(Json item);
    void Remove(std::string_view member);
    Json Copy() const; // deep

    /// Compact, numbers and flags bare: {"a":1,"b":true}
    std::string ToText() const;
    /// For people: two blanks a level.
    std::string ToPrettyText() const;
    /// The form of documents on the wire: every scalar in quotes, nothing as "": {"a":"1","b":"true"}
    std::string ToQuotedText() const;

    friend bool operator==(const Json& a, const Json& b) { return a.node == b.node; }
    /// Equal in content, whatever the order of members.
    bool Same(const Json& other) const;

private:
    struct Node;
    class Members;
    class Maker;
    class Writer;

    explicit Json(std::shared_ptr<Node> node) : node(std::move(node)) {}
    static Json FromBool(bool value);
    static Json FromInt(int64_t value);
    static Json FromUInt(uint64_t value);
    template <class T> T& Writable();
    std::shared_ptr<Node> node;
};

/// `text` between quotes, with JSON's escapes.
std::string QuoteJson(std::string_view text);

}
