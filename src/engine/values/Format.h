#pragma once

#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/values/DateTime.h"

/// Texts of numbers and dates, and numbers from texts, the same in every country.
namespace Engine {

/// One argument of a composite text, by value but for texts, which live as long as the call.
class FormatArgument {
public:
    enum class Kind { None, Bool, Int, UInt, Float, Double, Text, Date, Span };
    FormatArgument() = default;
    FormatArgument(bool value) : kind(Kind::Bool), integer(value) {}
    template <class T>
        requires(std::is_integral_v<T> && !std::is_same_v<T, bool>)
    FormatArgument(T value) : kind(std::is_signed_v<T> ? Kind::Int : Kind::UInt), integer(static_cast<int64_t>(value)) {}
    FormatArgument(float value) : kind(Kind::Float), number(value) {}
    FormatArgument(double value) : kind(Kind::Double), number(value) {}
    FormatArgument(const char* value) : kind(value ? Kind::Text : Kind::None), text(value ? value : "") {}
    FormatArgument(std::string_view value) : kind(Kind::Text), text(value) {}
    FormatArgument(const std::string& value) : kind(Kind::Text), text(value) {}
    FormatArgument(DateTime value) : kind(Kind::Date), date(value) {}
    FormatArgument(TimeSpan value) : kind(Kind::Span), integer(value.ticks) {}

    std::string ToText(std::string_view pattern = {}) const;

private:
    Kind kind = Kind::None;
    int64_t integer = 0;
    double number = 0;
    std::string_view text;
    DateTime date;
};

/// "{0}", "{0:D2}", "{1,8:F2}", "{{" for a brace. Without arguments the text stays as it is, braces too.
/// A place without an argument, or a broken brace, throws FormatError.
std::string Format(std::string_view text, std::span<const FormatArgument> arguments);
inline std::string Format(std::string_view text, std::initializer_list<FormatArgument> arguments) {
    return Format(text, std::span(arguments.begin(), arguments.size()));
}
template <class... A>
std::string Format(std::string_view text, const A&... arguments) {
    return Format(text, std::initializer_list<FormatArgument>{FormatArgument(arguments)...});
}

/// Numbers in the patterns "D", "D2", "F2", "P", "X", "N0", "#,0", "0.00", "0.#" and the like. The shortest text that
/// reads back the same without a pattern.
std::string ToText(int64_t value, std::string_view pattern = {});
std::string ToText(double value, std::string_view pattern = {});
std::string ToText(float value, std::string_view pattern = {});

/// Blanks around and a sign are allowed, an exponent for doubles; anything else, or out of range, is a no.
std::optional<int> ParseInt(std::string_view text);
std::optional<int64_t> ParseInt64(std::string_view text);
std::optional<uint64_t> ParseUInt64(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);

// Texts, without a culture.
std::string ToLower(std::string_view text); // every letter of UTF-8 that has one other case
std::string ToUpper(std::string_view text);
std::string Trim(std::string_view text);
std::vector<std::string> Split(std::string_view text, char separator, bool keepEmpty = true);
std::string Join(std::span<const std::string> parts, std::string_view separator);
std::string Replace(std::string text, std::string_view what, std::string_view with);
/// As a reader sorts names: case and accents don't count until all else is equal.
int CompareForReaders(std::string_view a, std::string_view b);

// UTF-8. A byte that is none reads as U+FFFD.
std::u32string ToCodePoints(std::string_view text);
std::string FromCodePoints(std::u32string_view points);

}
