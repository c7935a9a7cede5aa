#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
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
    Json(bool value);
    Json(int value);
    Json(int64_t value);
    Json(uint64_t value);
    Json(double value);
    Json(float value);
    Json(const char* value);
    Json(std::string_view value);
    Json(const std::string& value);
    static Json Array();
    static Json Object();
    static Json Array(std::initializer_list<Json> items);
    static Json Object(std::initializer_list<std::pair<std::string_view, Json>> members);

    /// Throws FormatError with line and column. A depth over 200 is refused.
    static Json Parse(std::string_view text);
    /// Missing for a text that is no JSON.
    static Json TryParse(std::string_view text);

    Kind GetKind() const;
    bool Exists() const { return node != nullptr; }
    bool IsNull() const { return GetKind() == Kind::Null; }
    bool IsArray() const { return GetKind() == Kind::Array; }
    bool IsObject() const { return GetKind() == Kind::Object; }
    bool IsText() const { return GetKind() == Kind::Text; }
    bool IsNumber() const;

    // A flag is true only for true or the word "true" in any letter case; a text that is no whole number reads 0.
    bool AsBool() const;
    int AsInt() const;       // out of range reads 0 from text and saturates from a number
    int64_t AsInt64() const;
    uint64_t AsUInt64() const;
    float AsFloat() const;
    double AsDouble() const;
    std::string AsText() const; // the plain text of a scalar, "" otherwise

    Json operator[](std::string_view member) const;
    Json operator[](const char* member) const { return (*this)[std::string_view(member)]; }
    /// Counts items of an array and members of an object. A single value stands for an array of one.
    Json operator[](int index) const;
    int Count() const;
    bool Has(std::string_view member) const;
    const std::string& NameAt(int index) const; // of an object's member
    std::vector<std::string> Names() const;
    /// The items of an array; a single value that exists counts as an array of one.
    std::vector<Json> Items() const;

    // Writing changes the shared node. A missing node becomes an object or array first.
    Json& Set(std::string_view member, Json value); // at the end, or in the old place; a missing value leaves it out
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
    /// Equal in content.
    bool Same(const Json& other) const;

    struct Node;

private:
    explicit Json(std::shared_ptr<Node> node) : node(std::move(node)) {}
    Node& Writable(Kind kind);
    std::shared_ptr<Node> node;
};

/// `text` between quotes, with JSON's escapes.
std::string QuoteJson(std::string_view text);

}
