#pragma once

#include <memory>

#include "engine/drawing/Camera.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

/// Pictures of what cameras see, for players to share.
class ScreenShot : public Engine::Component {
public:
    using Cameras = Engine::List<Engine::Ref<Engine::Camera>>; // drawn one over the other

    int resWidth = 1080, resHeight = 1920;

    std::unique_ptr<Engine::Texture> CreateTexturebyCamera(const Cameras& cameras) const;
    /// A part of a picture as large as the screen; pixels from the lower left.
    std::unique_ptr<Engine::Texture> CreateTexturebyCamera(const Cameras& cameras, Engine::Rect part) const;
    /// As PNG. Calls back in any case.
    bool CreateTextureAndSave(const Cameras& cameras, const std::string& path,
                              const Engine::Callback<>& callback = {}) const;

    static void Register();
};

}
