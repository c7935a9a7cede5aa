#pragma once

#include <cstdint>
#include <string>

#include "engine/values/Json.h"

namespace Brenvik {

/// A table that the remote configuration names and that was downloaded on its own.
struct ItemConfig {
    std::string type; // "BOUNTY_BOXES_FREE"
    std::string url;
    std::string hash;       // as the remote configuration gives it
    std::string clientHash; // of what was downloaded
    Engine::Json data;
    int64_t downloadTimeMs = 0;

    std::string ToString() const {
        const Engine::Json items = data.IsArray() ? data : Engine::Json::Array({data});
        return "Type: " + type + ", Url: " + url + ", Hash: " + hash + ", Data: " + items.ToText() +
               ", DownloadTimeMs: " + std::to_string(downloadTimeMs);
    }
};

/// A download that failed.
struct ItemConfigRequest {
    std::string type;
    std::string hash;
    int numberOfFails = 0;
};

}
