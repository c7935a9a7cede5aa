#include "engine/text/SystemFonts.h"

#include <filesystem>

namespace Engine {
namespace {

std::map<std::string, std::string, std::less<>> CollectFontFiles() {
    namespace fs = std::filesystem;
    std::vector<fs::path> folders{"/usr/share/fonts", "/usr/local/share/fonts", "/system/fonts"};
    if (const char* home = std::getenv("HOME"))
        for (const char* own : {".local/share/fonts", ".fonts"}) folders.push_back(fs::path(home) / own);
    std::map<std::string, std::string, std::less<>> found;
    for (const fs::path& folder : folders) {
        std::error_code error;
        auto file = fs::recursive_directory_iterator(folder, fs::directory_options::skip_permission_denied, error);
        for (; !error && file != fs::recursive_directory_iterator(); file.increment(error))
            found.emplace(file->path().filename().string(), file->path().string());
    }
    return found;
}

}

std::string FindSystemFont(std::string_view fileName) {
    static const auto& files = *new auto(CollectFontFiles());
    auto found = files.find(fileName);
    return found == files.end() ? std::string() : found->second;
}

}
