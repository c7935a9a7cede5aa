#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// Texts of numbers and numbers from texts, the same in every country.
namespace Engine {

/// Without a pattern the shortest text that reads back the same: "0.1", "1E+21", "1E-05", "NaN", "-Infinity".
///
/// Patterns: "D" and "D4" (whole numbers, with leading zeros), "F2", "N0" (with "," between thousands), "P" (per cent),
/// "X2", or a picture like "#,0", "0.00", "0.#" and "0 %". What is cut off rounds half away from zero, as readers do.
/// Any other pattern throws FormatError.
std::string ToText(double value, std::string_view pattern = {});
std::string ToText(float value, std::string_view pattern = {});
std::string ToText(int64_t value, std::string_view pattern = {});
std::string ToText(uint64_t value, std::string_view pattern = {});
template <std::integral T>
    requires(!std::same_as<T, bool>)
std::string ToText(T value, std::string_view pattern = {}) {
    if constexpr (std::unsigned_integral<T>)
        return ToText(static_cast<uint64_t>(value), pattern);
    else
        return ToText(static_cast<int64_t>(value), pattern);
}

/// Blanks around and a sign are allowed, an exponent for doubles; anything else, or out of range, is a no.
std::optional<int> ParseInt(std::string_view text);
std::optional<int64_t> ParseInt64(std::string_view text);
std::optional<uint64_t> ParseUInt64(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);

/// '.' or ',': how the player's country writes prices. For pictures of digits; texts never depend on it.
char DecimalSeparatorHere();

}
