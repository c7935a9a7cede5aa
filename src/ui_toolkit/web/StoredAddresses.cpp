/*
 * Keeps lists of addresses in the preferences: writing escapes the characters that the stored
 * collection uses itself, and reading undoes that.
 */
#include "ui_toolkit/web/StoredAddresses.h"

#include <array>
#include <utility>

#include "core/prefs/UserPrefs.h"

namespace Brenvik {
namespace {

// What means something in a stored collection, and what stands for it. The escape character comes first.
constexpr std::array<std::pair<std::string_view, std::string_view>, 3> AddressEscapes{
    {{"\\", "\\5C"}, {",", "\\2C"}, {"\"", "\\22"}}};

// The search goes on behind the text just put in. The escape of a backslash begins with a
// backslash, which would otherwise be found again without end.
void ReplaceInAddress(std::string& address, std::string_view from, std::string_view to) {
    for (size_t at = address.find(from); at != address.npos; at = address.find(from, at + to.size()))
        address.replace(at, from.size(), to);
}

}

std::vector<std::string> StoredAddresses::Read(std::string_view key) {
    auto addresses = UserPrefs::GetCollectionAsList(key);
    // Undone in reverse, with the backslash last: \5C2C has to become \2C, not a comma.
    for (std::string& address : addresses)
        for (auto escape = AddressEscapes.rbegin(); escape != AddressEscapes.rend(); ++escape)
            ReplaceInAddress(address, escape->second, escape->first);
    return addresses;
}

void StoredAddresses::Write(std::string_view key, std::vector<std::string> addresses) {
    for (std::string& address : addresses)
        for (const auto& [plain, escaped] : AddressEscapes) ReplaceInAddress(address, plain, escaped);
    UserPrefs::SetCollection(key, addresses);
}

}
