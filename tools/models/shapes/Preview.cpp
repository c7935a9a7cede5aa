/*
 * Renders a grid of posed models in a headless window and saves it as one picture. Each row names
 * a model and perhaps a clip; the models are read once, then instantiated for each column at a
 * later moment of the clip. All figures must stand in the scene before the single frame runs, and
 * the scene is cleared after the screenshot.
 */
#include "shapes/Preview.h"

#include <map>

#include "engine/Register.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Model.h"
#include "engine/base/Error.h"
#include "engine/content/Content.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Window.h"
#include "engine/frame/Frame.h"
#include "engine/storage/Files.h"

namespace Models {

using namespace Engine;

// Zero shows the back, since the camera stands at negative z; "back" and unknown names both end up
// there.
static Vector3 TurnFor(const std::string& view) {
    if (view == "front") return {0, 168, 0};
    if (view == "side") return {0, 90, 0};
    if (view == "above") return {-25, 0, 0};
    return Zero;
}

void DrawPreview(const Preview& preview, const std::string& folder) {
    RegisterEngine();
    Content::Open("content"); // for its shaders
    const int rows = static_cast<int>(preview.what.size());
    Window::Open({.width = preview.cell * preview.moments, .height = preview.cell * rows, .headless = true});
    auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    camera.background = {0.16f, 0.47f, 0.53f, 1};
    camera.orthographic = true;
    camera.halfHeight = preview.height * rows / 2;
    // Centres the grid: with 8 moments of 2.4 units the columns stand at 0 to 16.8, so x is 8.4.
    // With two rows y is 0 and the view spans -2.4 to 2.4.
    camera.GetTransform().SetPosition(
        {preview.height * (preview.moments - 1) / 2, preview.height * (1 - rows / 2.0f), -50});

    std::map<std::string, std::unique_ptr<Model>> models;
    // The references stay valid as the map grows, because it holds pointers to the models.
    const auto read = [&](const std::string& name) -> const Model& {
        if (models.contains(name)) return *models[name];
        const auto bytes = Files::ReadBytes(folder + "/" + name + ".glb");
        if (!bytes) throw ArgumentError("no model " + name);
        return *(models[name] = Model::Read(*bytes, name));
    };
    for (int row = 0; row < rows; ++row) {
        const std::string& what = preview.what[row];
        const std::string name = what.substr(0, what.find('#')),
                          clip = what.find('#') == std::string::npos ? "" : what.substr(what.find('#') + 1);
        const Model& model = read(name);
        Clip* played = model.FindClip(clip);
        // A model without the clip may have it in a file of its own under clips/.
        if (!played && !clip.empty()) played = read("clips/" + name).FindClip(clip);
        for (int moment = 0; moment < preview.moments; ++moment) {
            auto& figure = Instantiate(model.Template());
            figure.GetTransform().SetPosition({preview.height * moment, preview.height * (0.1f - row), 0});
            figure.GetTransform().SetEuler(TurnFor(preview.view));
            if (clip.empty()) continue;
            if (!played) throw ArgumentError(name + " has no clip " + clip);
            figure.AddComponent<ClipPlayer>().Sample(*played, played->length * moment / (preview.moments - 1));
        }
    }
    Frame::Run();
    if (!Window::SaveScreenshot(preview.file)) throw Error("can't write " + preview.file);
    Scene::Clear();
}

}
