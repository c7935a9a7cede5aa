#include "screens/widgets/ScreenShot.h"

#include "core/logging/KvLog.h"
#include "engine/base/Log.h"
#include "engine/drawing/Window.h"
#include "engine/registry/Class.h"
#include "engine/storage/Files.h"
#include "engine/values/Format.h"

namespace Brenvik::Velmora {

using namespace Engine;

static std::unique_ptr<Texture> DrawPart(const ScreenShot::Cameras& cameras, int width, int height, Rect part) {
    const auto target = Texture::Target(width, height);
    for (auto& camera : cameras) {
        const Ref<Texture> before = std::exchange(camera->target, target.get());
        camera->Render();
        camera->target = before;
    }
    target->Resolve();
    const std::vector<uint8_t> all = target->ReadPixels();
    const int left = Clamp(ToInt(part.x), 0, width), bottom = Clamp(ToInt(part.y), 0, height);
    const int columns = Clamp(ToInt(part.width), 0, width - left), rows = Clamp(ToInt(part.height), 0, height - bottom);
    std::vector<uint8_t> pixels;
    pixels.reserve(static_cast<size_t>(columns) * static_cast<size_t>(rows) * 4);
    for (int row = bottom; row < bottom + rows; ++row) {
        const auto from = all.begin() + (static_cast<ptrdiff_t>(row) * width + left) * 4;
        pixels.insert(pixels.end(), from, from + static_cast<ptrdiff_t>(columns) * 4);
    }
    for (size_t i = 3; i < pixels.size(); i += 4) pixels[i] = 255; // a picture has no holes
    return Texture::FromPixels(columns, rows, std::move(pixels));
}

std::unique_ptr<Texture> ScreenShot::CreateTexturebyCamera(const Cameras& cameras) const {
    return DrawPart(cameras, resWidth, resHeight, {0, 0, static_cast<float>(resWidth), static_cast<float>(resHeight)});
}

std::unique_ptr<Texture> ScreenShot::CreateTexturebyCamera(const Cameras& cameras, Rect part) const {
    return DrawPart(cameras, Window::Width(), Window::Height(), part);
}

bool ScreenShot::CreateTextureAndSave(const Cameras& cameras, const std::string& path,
                                      const Callback<>& callback) const {
    bool saved = false;
    try {
        saved = Files::Write(path, CreateTexturebyCamera(cameras)->ToPng());
        if (saved) Log::Info(Format("Took screenshot to: {0}", path));
    } catch (const std::exception& error) {
        KvLog::ErrorT("ScreenShot", error, "excep");
    }
    callback();
    return saved;
}

void ScreenShot::Register() {
    Class<ScreenShot, Component>("ScreenShot")
        .Field("resWidth", &ScreenShot::resWidth)
        .Field("resHeight", &ScreenShot::resHeight);
}

}
