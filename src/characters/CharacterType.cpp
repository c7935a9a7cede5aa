/*
 * Registers the names of the `CharacterType` values and gives the name of a hero or `None` as
 * text.
 */
#include "characters/CharacterType.h"

#include "engine/base/Error.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora::CharacterTypeUtils {

using namespace Engine;

std::string CharacterTypeAsString(CharacterType type) {
    // `Invalid` comes after `Osker`, so it throws here although it has a registered name.
    if (type < CharacterType::None || type > CharacterType::Osker)
        throw Error("Unhandled CharacterType " + NameOf(type));
    return NameOf(type);
}

void Register() {
    using enum CharacterType;
    // A new hero needs a pair here, and the upper bound above must move with it.
    Enumeration<CharacterType>("CharacterType", {{"None", None},
                                                 {"Kasimo", Kasimo},
                                                 {"Mirena", Mirena},
                                                 {"Dorvo", Dorvo},
                                                 {"Tibbo", Tibbo},
                                                 {"Osker", Osker},
                                                 {"Invalid", Invalid}});
}

}
