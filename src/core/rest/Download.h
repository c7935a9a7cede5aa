#pragma once

#include <memory>
#include <string_view>
#include <vector>

namespace Engine {
class HttpRequest;
}

namespace Brenvik {

/// Begins to fetch a picture or a mesh. It ends after a minute or 16 MB, and leaves room for requests that matter more.
std::shared_ptr<Engine::HttpRequest> StartDownload(std::string_view address);

/// The file of a picture or a mesh, which all caches share. None if all that is held would then exceed 64 MB: it counts
/// as a download that failed. Any thread may call it.
std::shared_ptr<const std::vector<uint8_t>> HoldDownload(std::vector<uint8_t> file);

}
