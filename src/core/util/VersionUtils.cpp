/*
 * Writes versions as four numbers and parses them from dotted text.
 */
#include "core/util/VersionUtils.h"

#include "engine/base/Error.h"
#include "engine/values/Format.h"

namespace Brenvik {

std::string Version::ToText() const {
    return Engine::Format("{0}.{1}.{2}.{3}", majorNumber, minorNumber, build, revision);
}

Version VersionUtils::ParseMissingToZero(std::string_view text) {
    int numbers[4]{};
    auto parts = Engine::Split(text, '.');
    bool valid = parts.size() >= 2 && parts.size() <= 4;
    for (size_t i = 0; valid && i < parts.size(); ++i) {
        auto number = Engine::ParseInt(parts[i]);
        valid = number && *number >= 0;
        if (valid) numbers[i] = *number;
    }
    if (!valid) throw Engine::FormatError(Engine::Format("'{0}' is no version", text));
    return {numbers[0], numbers[1], numbers[2], numbers[3]};
}

}
