// faces: takes the pictures of content/ui/faces from the models. Each child of content/samples/faces.json gives the one
// of its name. Run it again when a model has changed.

#include <fstream>

#include "app/Register.h"
#include "desktop/DesktopPhone.h"
#include "engine/content/Content.h"
#include "engine/drawing/Camera.h"
#include "engine/program/Program.h"

using namespace Engine;

namespace {

constexpr int Side = 256;

struct Sitting {
    std::string name;
    std::unique_ptr<Texture> picture;
};
std::vector<Sitting> sittings;

void SetUp() {
    SceneObject& studio = Instantiate(*Content::Load<SceneObject>("samples/faces"));
    float x = 0;
    for (Transform* sitter : studio.GetTransform().Children()) {
        sitter->SetLocalPosition({x += 10, 0, 0});
        sittings.push_back({sitter->Name(), Texture::Target(Side, Side, 4)});
        sitter->Find("Camera")->GetComponent<Camera>()->target = sittings.back().picture.get();
    }
}

void Save() {
    for (const Sitting& sitting : sittings) {
        // Smooth edges were mixed with the empty ground: they get their full colour back.
        std::vector<uint8_t> pixels = sitting.picture->ReadPixels();
        for (size_t i = 0; i < pixels.size(); i += 4)
            for (size_t part = i; part < i + 3 && pixels[i + 3] > 0; ++part)
                pixels[part] = static_cast<uint8_t>(std::min(pixels[part] * 255 / pixels[i + 3], 255));
        const std::vector<uint8_t> file = Texture::FromPixels(Side, Side, std::move(pixels))->ToPng();
        std::ofstream(Content::Folder() + "/ui/faces/" + sitting.name + ".png", std::ios::binary)
            .write(reinterpret_cast<const char*>(file.data()), static_cast<std::streamsize>(file.size()));
    }
    sittings.clear();
}

}

int main(int, char** arguments) {
    const char* options[]{arguments[0], "--headless", "--fixed-step", "--frames", "3"};
    return RunProgram(std::size(options), options,
                      {.registerClasses = &Brenvik::Velmora::RegisterGame,
                       .start = &SetUp,
                       .end = &Save,
                       .makePhone = &Brenvik::Velmora::DesktopPhone::ForProgram});
}
