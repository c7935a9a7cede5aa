#pragma once

#include <string>
#include <string_view>

namespace Engine {

/// Where a font file of that name lies among the system's and the user's own; empty when it is not installed.
std::string FindSystemFont(std::string_view fileName);

}
