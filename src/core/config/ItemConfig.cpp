/*
 * Formats a table for reading; a single value is wrapped in an array, missing data isn't.
 */
#include "core/config/ItemConfig.h"

namespace Brenvik {

std::string ItemConfig::ToText() const {
    auto array = data.IsArray() || !data.Exists() ? data : Engine::Json::Array({data});
    return "Type: " + type + ", Url: " + url + ", Hash: " + hash + ", Data: " + array.ToText() +
           ", DownloadTimeMs: " + std::to_string(downloadTimeMs);
}

}
