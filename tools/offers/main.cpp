// offers: paints the pictures that the stand-in phone serves for its offers and events. Each child of
// content/samples/offers.json gives the one of its name in content/phone/web/pictures, each of events.json one in
// content/phone/web/events. An event's picture whose corner is empty stays transparent.

#include "../PaintedFile.h"
#include "app/VelmoraGame.h"
#include "engine/content/Content.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/program/Program.h"

using namespace Engine;

namespace {

constexpr float PixelsPerUnit = 2;

std::map<std::string, std::unique_ptr<Texture>> pictures;

void SetUpSheets(const std::string& samples, const std::string& folder) {
    SceneObject& studio = Instantiate(*Content::Load<SceneObject>(samples));
    for (Transform* sheet : studio.GetTransform().Children()) {
        const Vector2 size = sheet->Find("Canvas")->GetComponent<Canvas>()->referenceSize * PixelsPerUnit;
        auto& picture = pictures[folder + sheet->Name()];
        picture = Texture::Target(static_cast<int>(size.x), static_cast<int>(size.y), 4);
        sheet->SetLocalPosition({100.0f * static_cast<float>(pictures.size()), 0, 0});
        for (Transform* part : sheet->Children()) // a second camera can put a model in front of the canvas
            if (Camera* camera = part->GetComponent<Camera>()) camera->target = picture.get();
    }
}

void SetUp() {
    SetUpSheets("samples/offers", "pictures/");
    SetUpSheets("samples/events", "events/");
}

/// Empty pixels take a neighbour's colour. Left black, they would draw a dark fringe round a picture that is scaled.
void Bleed(std::vector<uint8_t>& pixels, int width, int height) {
    const auto at = [&](int x, int y) {
        return pixels.begin() + 4 * (std::clamp(y, 0, height - 1) * width + std::clamp(x, 0, width - 1));
    };
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            if (at(x, y)[3] > 0) continue;
            for (int down = -1; down <= 1; ++down)
                for (int right = -1; right <= 1; ++right)
                    if (const auto near = at(x + right, y + down); near[3] > 0) std::copy_n(near, 3, at(x, y));
        }
}

void Save() {
    for (const auto& [name, picture] : pictures) {
        std::vector<uint8_t> pixels = picture->ReadPixels();
        const bool isCutOut = name.starts_with("events/") && pixels[3] == 0;
        if (isCutOut) {
            Unmix(pixels);
            Bleed(pixels, picture->Width(), picture->Height());
        }
        for (size_t alpha = 3; !isCutOut && alpha < pixels.size(); alpha += 4) pixels[alpha] = 255;
        WritePicture(Content::Folder() + "/phone/web/" + name + ".png",
                     {picture->Width(), picture->Height(), std::move(pixels)});
    }
    pictures.clear();
}

}

int main(int, char** arguments) {
    const char* options[]{arguments[0], "--headless", "--fixed-step", "--frames", "3"};
    Game game = Brenvik::Velmora::VelmoraGame();
    game.start = &SetUp;
    game.end = &Save;
    return RunProgram(std::size(options), options, game);
}
