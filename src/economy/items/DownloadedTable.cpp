/*
 * Runs the reader of a downloaded table and reports the outcome to analytics. A `std::exception`
 * ends here and becomes the returned text.
 */
#include "economy/items/DownloadedTable.h"

#include "core/config/ItemConfig.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

std::optional<std::string> TryReadTable(const ItemConfig& table, VqBigQueryTracker& tracker,
                                        const std::function<void()>& read) {
    try {
        read();
    } catch (const std::exception& mistake) {
        tracker.AddCdnErrorEvent(table.type, table.url, "Failed parsing item config", table.downloadTimeMs);
        // Copied into a string, because the text of `what()` may end with the exception.
        return mistake.what();
    }
    tracker.AddCdnSuccessEvent(table.type, table.url, table.hash, table.downloadTimeMs);
    return std::nullopt;
}

}
