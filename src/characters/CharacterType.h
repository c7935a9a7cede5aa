#pragma once

#include <string>

namespace Brenvik::Velmora {

/// The five heroes, in the order of their worlds. Saved states store the numbers.
enum class CharacterType : int { None, Kasimo, Mirena, Dorvo, Tibbo, Osker, Invalid };

namespace CharacterTypeUtils {

inline constexpr int HeroCount = 5;

/// "None" or the hero's name. Throws for any other value.
std::string CharacterTypeAsString(CharacterType type);

/// 0 to 4 for the five heroes, -1 for any other value.
constexpr int GetRightCharacterIndex(CharacterType type) {
    const bool isHero = type >= CharacterType::Kasimo && type <= CharacterType::Osker;
    return isHero ? static_cast<int>(type) - 1 : -1;
}

void Register();

}

}
