#pragma once

#include <memory>
#include <string_view>

namespace Engine {
class HttpRequest;
}

namespace Brenvik {

/// Begins to fetch a picture or a mesh. It ends after a minute or 16 MB, and leaves room for requests that matter more.
std::shared_ptr<Engine::HttpRequest> StartDownload(std::string_view address);

}
