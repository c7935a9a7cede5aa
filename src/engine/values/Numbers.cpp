#include "engine/values/Numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include <langinfo.h>
#include <locale.h>

#include "engine/base/Error.h"
#include "engine/values/Text.h"

namespace Engine {
namespace {

/// A number as readers see it: 0.digits * 10^point, without zeros at the end.
struct Decimal {
    bool negative = false;
    std::string digits;
    int point = 0;

    void RoundTo(int decimals) {
        int kept = point + decimals;
        if (kept < static_cast<int>(digits.size())) {
            bool up = kept >= 0 && digits[static_cast<size_t>(kept)] >= '5';
            digits.resize(static_cast<size_t>(std::max(kept, 0)));
            while (up && !digits.empty() && digits.back() == '9') digits.pop_back();
            if (up && digits.empty()) {
                digits = "1";
                ++point;
            } else if (up)
                ++digits.back();
        }
        while (!digits.empty() && digits.back() == '0') digits.pop_back();
        if (digits.empty()) {
            point = 0;
            negative = false;
        }
    }

    char DigitAt(int place) const { // 0 is the first one behind the decimal point, -1 the ones
        int index = point + place;
        return index >= 0 && index < static_cast<int>(digits.size()) ? digits[static_cast<size_t>(index)] : '0';
    }
};

Decimal DecimalOf(uint64_t magnitude, bool negative) {
    Decimal result{negative, std::to_string(magnitude), 0};
    result.point = static_cast<int>(result.digits.size());
    result.RoundTo(0);
    return result;
}

template <class T> Decimal DecimalOf(T value) {
    char text[64];
    char* end = std::to_chars(text, text + sizeof text, std::abs(value), std::chars_format::scientific).ptr;
    char* exponent = std::find(text, end, 'e');
    Decimal result{std::signbit(value), {}, 0};
    std::copy_if(text, exponent, std::back_inserter(result.digits), [](char c) { return c != '.'; });
    std::from_chars(exponent + (exponent[1] == '+' ? 2 : 1), end, result.point);
    ++result.point;
    return result;
}

struct NumberPicture {
    int leastWhole = 1, leastDecimals = 0, mostDecimals = 0;
    bool groups = false;
    std::string_view before = {}, after = {};
};

std::string DrawNumber(Decimal number, const NumberPicture& picture) {
    number.RoundTo(picture.mostDecimals);
    int whole = std::max(picture.leastWhole, number.digits.empty() ? 0 : number.point);
    int decimals = std::max(picture.leastDecimals, static_cast<int>(number.digits.size()) - number.point);
    std::string text = number.negative ? "-" : "";
    text += picture.before;
    for (int place = -whole; place < 0; ++place) {
        text += number.DigitAt(place);
        if (picture.groups && place < -1 && (place + 1) % 3 == 0) text += ',';
    }
    if (decimals > 0) text += '.';
    for (int place = 0; place < decimals; ++place) text += number.DigitAt(place);
    text += picture.after;
    return text;
}

/// "#,0", "0.00", "0.#", "0 %": blanks and letters around, digits in the middle.
std::string DrawByPicture(Decimal number, std::string_view pattern) {
    size_t first = pattern.find_first_of("0#."), end = pattern.find_last_of("0#.") + 1;
    if (first == std::string_view::npos) throw FormatError("'" + std::string(pattern) + "' is no pattern for numbers");
    NumberPicture picture{.leastWhole = 0, .before = pattern.substr(0, first), .after = pattern.substr(end)};
    bool behindPoint = false;
    for (char c : pattern.substr(first, end - first)) {
        if (c == '.')
            behindPoint = true;
        else if (c == ',')
            picture.groups = true;
        else if (c != '0' && c != '#')
            throw FormatError("'" + std::string(pattern) + "' is no pattern for numbers");
        else if (!behindPoint)
            picture.leastWhole += c == '0' || picture.leastWhole > 0;
        else if (++picture.mostDecimals; c == '0')
            picture.leastDecimals = picture.mostDecimals;
    }
    if (pattern.find('%') != std::string_view::npos) number.point += 2;
    return DrawNumber(std::move(number), picture);
}

std::string DrawShortest(const Decimal& number) {
    int count = static_cast<int>(number.digits.size());
    if (number.point >= -3 && number.point <= std::max(count, 15))
        return DrawNumber(number, {.mostDecimals = std::max(0, count - number.point)});
    std::string text = number.negative ? "-" : "";
    text += number.digits[0];
    if (count > 1) text += '.' + number.digits.substr(1);
    int exponent = number.point - 1;
    text += exponent < 0 ? "E-" : "E+";
    if (std::abs(exponent) < 10) text += '0';
    return text + std::to_string(std::abs(exponent));
}

std::string DrawDecimal(Decimal number, std::string_view pattern) {
    std::optional<int> size = pattern.size() == 1 ? std::nullopt : ParseInt(pattern.substr(1));
    bool standard = std::isalpha(static_cast<unsigned char>(pattern[0])) &&
                    (pattern.size() == 1 || (size && *size >= 0 && *size < 100));
    if (!standard) return DrawByPicture(std::move(number), pattern);
    int decimals = size.value_or(2);
    switch (pattern[0] & ~0x20) {
    case 'D':
        return DrawNumber(std::move(number), {.leastWhole = size.value_or(1)});
    case 'F':
        return DrawNumber(std::move(number), {.leastDecimals = decimals, .mostDecimals = decimals});
    case 'N':
        return DrawNumber(std::move(number), {.leastDecimals = decimals, .mostDecimals = decimals, .groups = true});
    case 'P':
        number.point += 2;
        return DrawNumber(std::move(number),
                          {.leastDecimals = decimals, .mostDecimals = decimals, .groups = true, .after = " %"});
    default:
        throw FormatError("'" + std::string(pattern) + "' is no pattern for numbers");
    }
}

std::string Hexadecimal(uint64_t value, std::string_view pattern) {
    char digits[16];
    char* end = std::to_chars(digits, digits + sizeof digits, value, 16).ptr;
    std::string text(digits, end);
    if (pattern[0] == 'X')
        for (char& c : text) c = static_cast<char>(std::toupper(static_cast<unsigned char>(c)));
    size_t width = static_cast<size_t>(std::clamp(ParseInt(pattern.substr(1)).value_or(0), 0, 99));
    return text.size() < width ? std::string(width - text.size(), '0') + text : text;
}

template <class T> std::string FloatingText(T value, std::string_view pattern) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    if (!pattern.empty()) return DrawDecimal(DecimalOf(value), pattern);
    if (value == 0) return std::signbit(value) ? "-0" : "0";
    return DrawShortest(DecimalOf(value));
}

template <class T> std::optional<T> ParseNumber(std::string_view text) {
    text = WithoutBlanks(text);
    if (text.starts_with('+')) {
        text.remove_prefix(1);
        if (text.starts_with('-')) return std::nullopt;
    }
    if constexpr (std::floating_point<T>) {
        std::string_view magnitude = text.substr(text.starts_with('-') ? 1 : 0);
        T sign = text.starts_with('-') ? T(-1) : T(1);
        if (magnitude == "Infinity") return sign * std::numeric_limits<T>::infinity();
        if (magnitude == "NaN") return std::numeric_limits<T>::quiet_NaN();
        if (magnitude.empty() || std::isalpha(static_cast<unsigned char>(magnitude[0]))) return std::nullopt;
    }
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

}

std::string ToText(double value, std::string_view pattern) { return FloatingText(value, pattern); }
std::string ToText(float value, std::string_view pattern) { return FloatingText(value, pattern); }

std::string ToText(int64_t value, std::string_view pattern) {
    if (pattern.empty()) return std::to_string(value);
    if (pattern[0] == 'X' || pattern[0] == 'x') return Hexadecimal(static_cast<uint64_t>(value), pattern);
    uint64_t magnitude = value < 0 ? 0 - static_cast<uint64_t>(value) : static_cast<uint64_t>(value);
    return DrawDecimal(DecimalOf(magnitude, value < 0), pattern);
}

std::string ToText(uint64_t value, std::string_view pattern) {
    if (pattern.empty()) return std::to_string(value);
    if (pattern[0] == 'X' || pattern[0] == 'x') return Hexadecimal(value, pattern);
    return DrawDecimal(DecimalOf(value, false), pattern);
}

std::optional<int> ParseInt(std::string_view text) { return ParseNumber<int>(text); }
std::optional<int64_t> ParseInt64(std::string_view text) { return ParseNumber<int64_t>(text); }
std::optional<uint64_t> ParseUInt64(std::string_view text) { return ParseNumber<uint64_t>(text); }
std::optional<float> ParseFloat(std::string_view text) { return ParseNumber<float>(text); }
std::optional<double> ParseDouble(std::string_view text) { return ParseNumber<double>(text); }

char DecimalSeparatorHere() {
    locale_t locale = newlocale(LC_NUMERIC_MASK, "", nullptr);
    if (!locale) return '.';
    char separator = *nl_langinfo_l(RADIXCHAR, locale);
    freelocale(locale);
    return separator == ',' ? ',' : '.';
}

}
