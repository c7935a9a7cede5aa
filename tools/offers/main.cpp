// offers: paints the pictures that the stand-in phone serves for its offers. Each child of content/samples/offers.json
// gives the one of its name in content/phone/web/pictures.

#include <fstream>

#include "app/Register.h"
#include "engine/content/Content.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/program/Program.h"

using namespace Engine;

namespace {

constexpr float PixelsPerUnit = 2;

std::map<std::string, std::unique_ptr<Texture>> pictures;

void SetUp() {
    SceneObject& studio = Instantiate(*Content::Load<SceneObject>("samples/offers"));
    float y = 0;
    for (Transform* sheet : studio.GetTransform().Children()) {
        sheet->SetLocalPosition({0, y += 100, 0});
        const Vector2 size = sheet->Find("Canvas")->GetComponent<Canvas>()->referenceSize * PixelsPerUnit;
        auto& picture = pictures[sheet->Name()] = Texture::Target(static_cast<int>(size.x), static_cast<int>(size.y));
        sheet->Find("Camera")->GetComponent<Camera>()->target = picture.get();
    }
}

void Save() {
    for (const auto& [name, picture] : pictures) {
        std::vector<uint8_t> pixels = picture->ReadPixels();
        for (size_t alpha = 3; alpha < pixels.size(); alpha += 4) pixels[alpha] = 255;
        const auto file = Texture::FromPixels(picture->Width(), picture->Height(), std::move(pixels))->ToPng();
        std::ofstream(Content::Folder() + "/phone/web/pictures/" + name + ".png", std::ios::binary)
            .write(reinterpret_cast<const char*>(file.data()), static_cast<std::streamsize>(file.size()));
    }
    pictures.clear();
}

}

int main(int, char** arguments) {
    const char* options[]{arguments[0], "--headless", "--fixed-step", "--frames", "3"};
    return RunProgram(std::size(options), options,
                      {.registerClasses = &Brenvik::Velmora::RegisterGame, .start = &SetUp, .end = &Save});
}
