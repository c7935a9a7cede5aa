// faces: takes the pictures of content/ui/faces from the models, for the builder's price tags those of what each
// upgrade makes, and for the cuts of boss fights the ink figures. Each child of content/samples/faces.json and
// ink.json gives the picture of its name. Run it again when a model has changed.

#include "../PaintedFile.h"
#include "app/VelmoraGame.h"
#include "engine/content/Content.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/program/Program.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/world/AttractionController.h"
#include "hub/builder/world/WorldController.h"

using namespace Engine;
using namespace Brenvik::Velmora;

namespace {

constexpr int Side = 256, BuildingSide = 96, TubSide = 640;
// Between neighbours along x. All sitters stand in one scene, so the gap has to be wider than what
// one camera takes in, or a picture would show the next sitter too.
constexpr float Apart = 40;

struct Sitting {
    std::string file; // below content/
    std::unique_ptr<Texture> picture;
    enum class Ink { None, ButForPaintAndEyes, All } ink = Ink::None;
};
// Filled by SetUp and read by Save. The cameras hold plain pointers to the textures. Those stay
// valid while the list grows, because only the unique_ptr moves and not the texture.
std::vector<Sitting> sittings;

void Seat(Transform& sitter, const std::string& file, int side) {
    // The size is read before the new entry is added, so the first sitter stands at x = 0 and the
    // third at 80.
    sitter.SetLocalPosition({Apart * static_cast<float>(sittings.size()), 0, 0});
    sittings.push_back({file, Texture::Target(side, side, 4)});
    sitter.Find("Camera")->GetComponent<Camera>()->target = sittings.back().picture.get();
}

/// A level of an attraction without the ground that it shares with the island. The last one is the one before, cleaned.
void SeatBuilding(const AttractionController& attraction, int level, const std::string& file) {
    SceneObject& sitter = Instantiate(*Content::Load<SceneObject>("samples/sitter"));
    // With five levels, level 4 shows the renderers of level 3 in the clean material. Level 0 must
    // not be the last one, as it has none before it; SetUp starts at 1.
    const bool isLast = level == attraction.levels.Count() - 1;
    const AttractionLevel& shown = attraction.levels[isLast ? level - 1 : level];
    // The last renderer's position becomes the sitter's origin, and the other parts keep their
    // distance from it. The level needs at least one renderer.
    const Vector3 place = shown.renderers.back()->GetTransform().LocalPosition();
    Bounds bounds;
    for (int i = 0; i < shown.renderers.Count(); ++i) {
        const Vector3 own = shown.renderers[i]->GetTransform().LocalPosition();
        // The ground is known only by its position, exactly at the origin. A part of the building
        // that was put there would be left out as well.
        if (own == Zero) continue; // the ground
        auto& part = SceneObject::Create("Part", &sitter.GetTransform()).AddComponent<MeshRenderer>();
        part.mesh = Content::Load<Mesh>(shown.renderersMeshes[i]);
        part.SetMaterial(Content::Load<Material>(isLast ? "builder/materials/clean" : "builder/materials/island"));
        part.GetTransform().SetLocalPosition(own - place);
        const Bounds partBounds{part.mesh->GetBounds().centre + own - place, part.mesh->GetBounds().extents};
        // Extents of zero mean that no part has been taken yet. The first part replaces the box
        // instead of being included, so that the empty box's own centre doesn't widen the frame.
        if (bounds.extents == Zero)
            bounds = partBounds;
        else
            bounds.Include(partBounds);
    }
    auto& camera = *sitter.GetTransform().Find("Camera")->GetComponent<Camera>();
    camera.orthographic = true;
    // The picture is square, so the larger extent decides, with 15% to spare: extents of 10 by 6
    // give a half height of 11.5.
    camera.halfHeight = 1.15f * std::max(bounds.extents.x, bounds.extents.y);
    camera.far = 40;
    camera.GetTransform().SetLocalPosition({bounds.centre.x, bounds.centre.y, -24});
    Seat(sitter.GetTransform(), file, BuildingSide);
}

void SetUp() {
    SceneObject& studio = Instantiate(*Content::Load<SceneObject>("samples/faces"));
    for (Transform* sitter : studio.GetTransform().Children()) Seat(*sitter, "ui/faces/" + sitter->Name(), Side);

    SceneObject& quay = Instantiate(*Content::Load<SceneObject>("samples/ink"));
    for (Transform* sitter : quay.GetTransform().Children()) {
        Seat(*sitter, "boss/ink/" + sitter->Name(), sitter->Find("Rider") ? TubSide : Side);
        // Seat has just added this sitter's entry at the back, so this must follow the call
        // directly.
        sittings.back().ink = sitter->Find("Hero") ? Sitting::Ink::All : Sitting::Ink::ButForPaintAndEyes;
    }

    const BuilderData& builder = *Content::Load<BuilderData>("builder/data");
    for (const AttractionData& data : builder.attractions) {
        const auto* island =
            Content::Load<SceneObject>(builder.worldPaths[data.worldIndex])->GetComponent<WorldController>();
        for (int level = 1; level < data.levelsCount; ++level)
            SeatBuilding(*island->attractions[data.attractionIndex], level, data.PictureOf(level));
    }
}

/// The raccoons' red, or the light of their eyes.
bool IsPaintOrEye(const uint8_t* pixel) {
    const float red = pixel[0], green = pixel[1], blue = pixel[2];
    // A pixel of 200, 60, 80 is paint: 200 > 120 and 80 > 60. One of 250, 230, 170 is an eye: 230
    // > 212.5, and 170 lies between 150 and 195. Pure white is neither, because its blue is too
    // strong.
    return (red > 2 * green && blue > green) || (green > 0.85f * red && blue > 0.6f * red && blue < 0.78f * red);
}

void TurnToInk(std::vector<uint8_t>& pixels, Sitting::Ink ink) {
    constexpr uint8_t Ink[]{0x26, 0x23, 0x4F};
    // Four bytes make a pixel, and only the first three are replaced. The alpha stays, and with it
    // the outline of the figure.
    for (size_t i = 0; i < pixels.size(); i += 4)
        if (ink == Sitting::Ink::All || !IsPaintOrEye(&pixels[i])) std::copy_n(Ink, 3, &pixels[i]);
}

void Save() {
    for (const Sitting& sitting : sittings) {
        std::vector<uint8_t> pixels = sitting.picture->ReadPixels();
        Unmix(pixels);
        if (sitting.ink != Sitting::Ink::None) TurnToInk(pixels, sitting.ink);
        WritePicture(Content::Folder() + "/" + sitting.file + ".png",
                     {sitting.picture->Width(), sitting.picture->Height(), std::move(pixels)});
    }
    // Lets go of the textures here, in the end hook, and not when globals are destroyed after main
    // has returned.
    sittings.clear();
}

}

int main(int, char** arguments) {
    const char* options[]{arguments[0], "--headless", "--fixed-step", "--frames", "3"};
    Game game = Brenvik::Velmora::VelmoraGame();
    game.start = &SetUp;
    game.end = &Save;
    return RunProgram(std::size(options), options, game);
}
