/*
 * Starts low-priority fetches and keeps one count of the bytes that all held files take up
 * together.
 */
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

std::shared_ptr<const Engine::Bytes> HoldDownload(Engine::Bytes file) {
    constexpr size_t Most = 64u << 20;
    static std::atomic<size_t> held;
    const size_t size = file.size();
    // Adds first and checks afterwards, so that two threads can't both take the last room: with 60
    // MB held, a file of 5 MB makes 65, is taken off again and gives null.
    if (held.fetch_add(size) + size > Most) {
        held -= size;
        return nullptr;
    }
    return {new Engine::Bytes(std::move(file)), [size](const Engine::Bytes* released) {
                held -= size;
                delete released;
            }};
}

}
