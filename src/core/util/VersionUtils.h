#pragma once

#include <compare>
#include <string>
#include <string_view>

namespace Brenvik {

/// "1.2.3.4": major, minor, build and revision.
struct Version {
    int majorNumber = 0, minorNumber = 0, build = 0, revision = 0;

    std::string ToText() const;
    friend auto operator<=>(const Version&, const Version&) = default;
};

namespace VersionUtils {

/// Takes two to four numbers; those left out are 0. Another text throws FormatError.
Version ParseMissingToZero(std::string_view text);

}

}
