#include "Preview.h"

#include "engine/Register.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Model.h"
#include "engine/base/Error.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Window.h"
#include "engine/frame/Frame.h"
#include "engine/storage/Files.h"

namespace Models {

using namespace Engine;

static Vector3 TurnFor(const std::string& view) {
    if (view == "front") return {0, 168, 0};
    if (view == "side") return {0, 90, 0};
    if (view == "above") return {-25, 0, 0};
    return Zero;
}

void DrawPreview(const Preview& preview, const std::string& folder) {
    RegisterEngine();
    const int rows = static_cast<int>(preview.what.size());
    Window::Open({.width = preview.cell * preview.moments, .height = preview.cell * rows, .headless = true});
    auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    camera.background = {0.16f, 0.47f, 0.53f, 1};
    camera.orthographic = true;
    camera.halfHeight = preview.height * rows / 2;
    camera.GetTransform().SetPosition(
        {preview.height * (preview.moments - 1) / 2, preview.height * (1 - rows / 2.0f), -50});

    std::vector<std::unique_ptr<Model>> models;
    for (int row = 0; row < rows; ++row) {
        const std::string& what = preview.what[row];
        const std::string name = what.substr(0, what.find('#')),
                          clip = what.find('#') == std::string::npos ? "" : what.substr(what.find('#') + 1);
        const auto bytes = Files::ReadBytes(folder + "/" + name + ".glb");
        if (!bytes) throw ArgumentError("no model " + name);
        models.push_back(Model::Read(*bytes, name));
        for (int moment = 0; moment < preview.moments; ++moment) {
            auto& figure = Instantiate(models.back()->Template());
            figure.GetTransform().SetPosition({preview.height * moment, preview.height * (0.1f - row), 0});
            figure.GetTransform().SetEuler(TurnFor(preview.view));
            if (clip.empty()) continue;
            auto* player = figure.GetComponent<ClipPlayer>();
            if (!player || !player->Play(clip)) throw ArgumentError(name + " has no clip " + clip);
            ClipState& state = *player->Find(clip);
            state.speed = 0;
            state.time = state.Length() * moment / (preview.moments - 1) * 0.9999f;
        }
    }
    Frame::Run();
    if (!Window::SaveScreenshot(preview.file)) throw Error("can't write " + preview.file);
    Scene::Clear();
}

}
