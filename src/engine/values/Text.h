#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

/// Texts are UTF-8 and know no culture.
namespace Engine {

std::string ToLower(std::string_view text); // every letter that has one other case
std::string ToUpper(std::string_view text);
bool SameLetters(std::string_view a, std::string_view b); // equal but for the case of A to Z
std::string Trim(std::string_view text);
bool IsBlank(std::string_view text);                   // empty, or nothing but blanks
std::string_view WithoutBlanks(std::string_view text); // a view into the text
std::vector<std::string> Split(std::string_view text, char separator, bool keepEmpty = true);
std::string Join(std::span<const std::string> parts, std::string_view separator);
std::string Replace(std::string text, std::string_view what, std::string_view with);
/// Compares as a reader sorts names: case and accents don't count until all else is equal. Below 0 when a comes first.
int CompareForReaders(std::string_view a, std::string_view b);

// A byte that is no UTF-8 reads as U+FFFD.
std::u32string ToCodePoints(std::string_view text);
void ToCodePoints(std::string_view text, std::u32string& points); // keeps the memory it has
std::string FromCodePoints(std::u32string_view points);

}
