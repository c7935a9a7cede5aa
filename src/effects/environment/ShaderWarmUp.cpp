#include "effects/environment/ShaderWarmUp.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/ShaderSource.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/particles/Particles.h"
#include "engine/text/Font.h"
#include "screens/widgets/CameraFreezer.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

/// Adds the material the way this renderer hands it over: on a figure, on a mesh, or on triangles of the frame.
void AddSample(DrawList& list, const Renderer& renderer, const Material& material, const ShaderValues& values) {
    const Matrix place = Place(Forward, NoRotation, Vector3(0.01f));
    const auto* skinned = dynamic_cast<const SkinnedRenderer*>(&renderer);
    const auto* rigid = dynamic_cast<const MeshRenderer*>(&renderer);
    const auto* particles = dynamic_cast<const Particles*>(&renderer);
    if (skinned && skinned->mesh) {
        const std::vector<Matrix> bones(skinned->bones.size(), place);
        list.AddSkinned(*skinned->mesh, 0, material, &values, bones, place);
    } else if (const Mesh* mesh = rigid ? rigid->mesh.Get() : particles ? particles->mesh.Get() : nullptr) {
        list.AddMesh(*mesh, 0, material, &values, place);
    } else if (material.GetShader()->Source()->fillsScreen) {
        list.AddBackdrop(material, &values, Texture::PlainWhite());
    } else if (!skinned && !rigid) {
        const Vertex quad[4]{};
        const auto* flat = dynamic_cast<const SpriteRenderer*>(&renderer);
        Texture* texture = flat && flat->sprite ? flat->sprite->texture.Get() : nullptr;
        list.Add({.vertices = quad, .material = &material, .values = &values, .texture = texture, .place = place});
    }
}

/// Pictures, alone and within a mask that has a shape, and such masks, as portraits and the like have them.
void AddPictures(DrawList& list) {
    static const auto& material = *Material::Make("interface").release(); // the list reads all of them when it is drawn
    static const auto& shape = *[] {
        auto* values = new ShaderValues;
        values->SetFloat("_AlphaCut", 0.5f);
        return values;
    }();
    // A driver without a card compiles apart for each of these kinds.
    const auto withMipmaps = [](int side) {
        return Texture::FromPixels(side, side, std::vector<uint8_t>(4 * side * side, 255), true).release();
    };
    static auto& shrinking = *withMipmaps(3);
    static auto& even = *withMipmaps(4);
    const Vertex quad[4]{};
    const auto add = [&](Texture* texture, const Stencil& stencil) {
        list.Add({.vertices = quad,
                  .material = &material,
                  .values = stencil.change == Stencil::Change::Keep ? nullptr : &shape,
                  .texture = texture,
                  .stencil = stencil});
    };
    for (Texture* texture : {&Texture::PlainWhite(), &shrinking, &even}) {
        add(texture, {});
        add(texture, {.test = Stencil::Test::Equal, .value = 1});
    }
    for (Texture* texture : {&Texture::PlainWhite(), static_cast<Texture*>(nullptr)}) {
        add(texture, {.change = Stencil::Change::Add});
        add(texture, {.change = Stencil::Change::Add, .colours = false});
        add(texture, {.test = Stencil::Test::Equal, .change = Stencil::Change::Subtract, .value = 1, .colours = false});
    }
}

/// In an order that is the same in each run, and with it the number of frames that this takes.
std::vector<const Renderer*> RenderersByAge() {
    std::vector<const Renderer*> renderers;
    Object::ForEach([&](Object& object) {
        if (const auto* renderer = dynamic_cast<const Renderer*>(&object)) renderers.push_back(renderer);
    });
    std::ranges::sort(renderers, std::less(), &Object::InstanceId);
    return renderers;
}

/// The pause will want one, and letters.
void DrawFrozenPicture() {
    Font::Default().Glyphs();
    SceneObject& stage = SceneObject::Create("ShaderWarmUp");
    Guarded("warming up the shaders", [&] {
        auto& camera = stage.AddComponent<Camera>();
        stage.AddComponent<CameraFreezer>().FreezeFrame(camera, true);
        camera.Render();
    });
    DestroyNow(&stage);
}

}

bool ShaderWarmUp::DrawSome() {
    constexpr int MostInAFrame = 12;
    constexpr int CostOfNewWay = 12; // the driver compiles
    if (!Drawing::enabled) return false;
    if (!std::exchange(hasBegun, true)) {
        DrawFrozenPicture();
        return true;
    }
    // Flashes, glows and the like have programs of their own, which the game switches to from one frame to the next.
    ShaderValues flashing;
    flashing.SetFloat("_FlashMult", 1);
    flashing.SetColour("_Color0", Colour{0, 0, 0, 1});
    // So has a figure that clears the depth before it, as a raccoon does that flies into the screen.
    ShaderValues onTop;
    onTop.SetInt("_Ztest", 8);
    onTop.SetInt("_ColorMask", 0);
    ShaderValues flashingOnTop = onTop;
    flashingOnTop.SetFloat("_FlashMult", 1);
    const auto plainParticles = Material::Make("particle"); // of those that name no material
    const auto sky = Material::Make("backdrop");
    ShaderValues fading; // as the builder's sky does
    fading.SetFloat("_Blend", 1);
    const auto shadow = Material::Make("shadow"); // on the picture of a result
    const Shader* figure = Material::Make("figure")->GetShader();

    int count = 0;
    const Callback<DrawList&> addSamples([&](DrawList& list) {
        if (!std::exchange(hasPictures, true)) {
            list.AddBackdrop(*sky, nullptr, Texture::PlainWhite());
            list.AddBackdrop(*sky, &fading, Texture::PlainWhite());
            AddPictures(list);
            count = MostInAFrame;
        }
        for (const Renderer* renderer : RenderersByAge()) {
            if (count >= MostInAFrame) return;
            if (!renderer->SharedMaterial() && dynamic_cast<const Particles*>(renderer))
                AddSample(list, *renderer, *plainParticles, renderer->Values());
            for (const Material* material : renderer->SharedMaterials()) {
                if (!material || !seen.emplace(material, &renderer->GetType()).second) continue;
                count += ways.emplace(material->GetShader(), &renderer->GetType()).second ? CostOfNewWay : 1;
                AddSample(list, *renderer, *material, renderer->Values());
                const bool isFigure = dynamic_cast<const SkinnedRenderer*>(renderer);
                if (isFigure || dynamic_cast<const MeshRenderer*>(renderer)) // pictures and particles don't flash
                    AddSample(list, *renderer, *material, flashing);
                const bool isOnFigure = material->GetShader() == figure; // what it wears may have no bones
                if (!isOnFigure && !isFigure) continue;
                if (isFigure) AddSample(list, *renderer, *shadow, renderer->Values());
                AddSample(list, *renderer, *material, onTop);
                AddSample(list, *renderer, *material, flashingOnTop);
            }
        }
    });
    SceneObject& stage = SceneObject::Create("ShaderWarmUp");
    DrawList::OnCollect().Add(addSamples);
    Guarded("warming up the shaders", [&] { stage.AddComponent<Camera>().Render(); });
    DrawList::OnCollect().Remove(addSamples);
    DestroyNow(&stage);
    return count > 0;
}

}
