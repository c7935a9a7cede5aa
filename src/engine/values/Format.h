#pragma once

#include <concepts>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>

#include "engine/values/DateTime.h"
#include "engine/values/Numbers.h"
#include "engine/values/Text.h"

/// Composite texts, the same in every country.
namespace Engine {

/// One argument of a composite text, by value but for texts, which live as long as the call.
class FormatArgument {
public:
    enum class Kind { None, Bool, Int, UInt, Float, Double, Text, Date, Span };
    FormatArgument() = default;
    template <std::integral T>
    FormatArgument(T value)
        : kind(std::same_as<T, bool>     ? Kind::Bool
               : std::signed_integral<T> ? Kind::Int
                                         : Kind::UInt),
          integer(static_cast<int64_t>(value)) {}
    FormatArgument(float value) : kind(Kind::Float), number(value) {}
    FormatArgument(double value) : kind(Kind::Double), number(value) {}
    FormatArgument(const char* value) : kind(value ? Kind::Text : Kind::None), text(value ? value : "") {}
    FormatArgument(std::string_view value) : kind(Kind::Text), text(value) {}
    FormatArgument(const std::string& value) : kind(Kind::Text), text(value) {}
    FormatArgument(DateTime value) : kind(Kind::Date), date(value) {}
    FormatArgument(TimeSpan value) : kind(Kind::Span), integer(value.ticks) {}

    /// Patterns are those of numbers and dates; nothing is "", a flag "True" or "False".
    std::string ToText(std::string_view pattern = {}) const;

private:
    Kind kind = Kind::None;
    int64_t integer = 0;
    double number = 0;
    std::string_view text;
    DateTime date;
};

/// "{0}", "{0:D2}", "{1,8:F2}" (at least 8 letters wide, blanks in front; behind with -8), "{{" for a brace.
/// Without arguments the text stays as it is, braces too. A placeholder without an argument or a broken brace throws.
std::string Format(std::string_view text, std::span<const FormatArgument> arguments);
inline std::string Format(std::string_view text, std::initializer_list<FormatArgument> arguments) {
    return Format(text, std::span(arguments.begin(), arguments.size()));
}
template <class... A> std::string Format(std::string_view text, const A&... arguments) {
    return Format(text, std::initializer_list<FormatArgument>{FormatArgument(arguments)...});
}

}
