#pragma once

#include <functional>
#include <optional>
#include <string>

namespace Brenvik {
struct ItemConfig;
}

namespace Brenvik::Velmora {

class VqBigQueryTracker;

/// Calls `read`, which takes the table over or throws, and tells analytics how that went. Returns the mistake for which
/// the table was refused, or none.
std::optional<std::string> TryReadTable(const ItemConfig& table, VqBigQueryTracker& tracker,
                                        const std::function<void()>& read);

}
