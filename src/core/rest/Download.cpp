#include "core/rest/Download.h"

#include "engine/http/Http.h"
#include "engine/values/Text.h"

namespace Brenvik {

std::shared_ptr<Engine::HttpRequest> StartDownload(std::string_view address) {
    constexpr int TimeoutSeconds = 60;
    constexpr size_t LargestFile = 16u << 20;
    return Engine::HttpRequest::Start({.address = std::string(Engine::Trim(address)),
                                       .timeoutSeconds = TimeoutSeconds,
                                       .largestAnswer = LargestFile,
                                       .lowPriority = true});
}

}
