#pragma once

#include <string>
#include <string_view>
#include <vector>

/// A list of addresses in the preferences. Any address comes back as it was, also one with commas.
namespace Brenvik::StoredAddresses {

std::vector<std::string> Read(std::string_view key);
void Write(std::string_view key, std::vector<std::string> addresses);

}
