#include "partner/update/UpdatePlaces.h"

#include <algorithm>
#include <filesystem>

#include "engine/content/Content.h"
#include "engine/storage/Files.h"
#include "engine/values/Text.h"

namespace Dromel {

UpdatePlaces::UpdatePlaces() : packagedPath(std::filesystem::absolute(Engine::Content::Folder() + "/").string()) {}

std::string UpdatePlaces::PersistentPath() { return Engine::Files::DataFolder() + "/PackagedAssets/"; }

std::string UpdatePlaces::CodeModulePath() { return Engine::Files::DataFolder() + "/" + CodeModuleFile; }

bool StaysInFolder(std::string_view name) {
    constexpr std::string_view Forbidden("\\:%?#\0", 6);
    if (name.empty() || name.find_first_of(Forbidden) != std::string_view::npos) return false;
    return std::ranges::none_of(Engine::Split(name, '/'),
                                [](const std::string& step) { return step.empty() || step == "." || step == ".."; });
}

bool IsHexadecimal(std::string_view text) {
    return !text.empty() && text.find_first_not_of("0123456789abcdefABCDEF") == std::string_view::npos;
}

}
