#pragma once

#include <string>
#include <string_view>

#include "monetisation/channel/PartnerContext.h"

namespace Dromel {

/// Where updates come from and where they go. Folders end with "/".
class UpdatePlaces : public DromelSingleton<UpdatePlaces> {
public:
    static constexpr const char* VersionFile = "ver";
    static constexpr const char* ManifestFile = "PackagedAssets";
    static constexpr const char* CodeModuleFile = "game-module.bin";

    // Settings, for the subclass of `UpdateBehaviour`.
    std::string versionConfigUrl; // "https://HOST/v2/games/updates"
    std::string packagedPath;     // the content pack's folder, unless another is set

    UpdatePlaces();

    static std::string PersistentPath();
    static std::string TemporaryPath() { return PersistentPath() + "Temp/"; }
    /// Nothing loads this file.
    static std::string CodeModulePath();
};

/// Whether a relative path stays in the folder that it is appended to, on a disk and in an address.
bool StaysInFolder(std::string_view name);
bool IsHexadecimal(std::string_view text);

}
