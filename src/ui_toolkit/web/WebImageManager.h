#pragma once

#include "ui_toolkit/web/CachedImage.h"

/// The pictures that come from the network. See `CachedObject` for how.
namespace Brenvik::WebImageManager {

inline constexpr const char* Folder = "ImageCache";

/// Sets how many download at a time.
void Init(int actionLimit);
void LateUpdate();
/// Deletes the files that are old and that nobody has asked for since the start.
void DeleteUnused();

/// The picture of an address, which is the same for all who hold it. It starts to download if it isn't stored yet.
std::shared_ptr<CachedImage> Preload(const std::string& address, const std::string& folder = Folder);

}
