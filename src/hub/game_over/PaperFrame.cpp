/*
 * Draws a flat paper border round the picture, on the plane that the camera's PictureLens gives
 * for `distance`, and lets the sitter cast a shadow on the lower part. Each Draw refills one
 * shared mesh: first with the five quads of the paper, then with a single quad that marks the
 * stencil before the shadow and unmarks it after. The steps are kept in order by the queues of the
 * materials, which are made once, on the first Draw that finds a lens.
 */
#include "hub/game_over/PaperFrame.h"

#include "effects/scenery/PictureLens.h"
#include "engine/drawing/DrawList.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

static constexpr Colour PaperColour{1, 0.965f, 0.894f, 1}, EdgeColour{0.914f, 0.827f, 0.737f, 1};
// 2.5 times 0.4 gives 1, so the shade covers in full.
static constexpr Colour PaperShade{0.847f, 0.741f, 0.733f, 2.5f}; // shadows take 40 % of the alpha
static constexpr uint8_t PaperMark = 1;                           // in the stencil, where paper lies

// The paper is placed by the camera and not by this object's own transform, so the bounds are vast
// instead of fitted.
Bounds PaperFrame::WorldBounds() const { return {Zero, Vector3(1e6f)}; }

void PaperFrame::Draw(DrawList& list) {
    const auto* lens = list.GetCamera() ? list.GetCamera()->GetComponent<PictureLens>() : nullptr;
    if (!lens) return;
    if (!paper) MakeMaterials();
    constexpr float Width = PictureLens::Width, Height = PictureLens::Height, Over = 2;
    // Coordinates are those of the picture, with y growing downwards; what the screen shows beyond
    // it lies below 0 or past Width and Height. With 50 beside, left is -50 and right is Width +
    // 50.
    const float top = -PictureLens::SkyAbove(list.GetCamera()->PixelSize());
    const float left = -PictureLens::Beside(list.GetCamera()->PixelSize());
    const float right = Width - left;
    const Matrix plane = lens->PlaneAt(distance);
    auto add = [&](float from, float upper, float to, float lower, Colour colour) {
        mesh.AddQuad({from, upper, to - from, lower - upper}, {0, 0, 1, 1}, colour);
    };
    mesh.Clear();
    add(left - Over, top - Over, right + Over, top + Margin, PaperColour);
    add(left - Over, top + Margin, left + Margin, edge + 7, PaperColour);
    add(right - Margin, top + Margin, right + Over, edge + 7, PaperColour);
    // The foot begins with a strip 7 high in the darker colour: with an edge of 698 it runs to
    // 705, where the sides end and the lowest quad takes over.
    add(left + Margin, edge, right - Margin, edge + 7, EdgeColour);
    add(left - Over, edge + 7, right + Over, Height + Over, PaperColour);
    list.Add({.vertices = mesh.vertices, .material = paper.get(), .place = plane});
    if (!sitter || !sitter->mesh) return;

    // The shadow only falls where the paper is marked; the mark goes again, since masks of the interface need a clean
    // stencil.
    mesh.Clear();
    // Limits the shadow to the foot: from the edge down 140, so 698 to 838 by default. The quad is
    // drawn with colours off, so its own colour never shows.
    add(left + Margin, edge, right - Margin, edge + 140, PaperColour);
    auto mark = [&](const Material& material, uint8_t value) {
        list.Add({.vertices = mesh.vertices,
                  .material = &material,
                  .place = plane,
                  .stencil = {.change = Stencil::Change::Set, .value = value, .colours = false}});
    };
    mark(*marked, PaperMark);
    DrawShadow(list);
    mark(*cleared, 0);
}

void PaperFrame::MakeMaterials() {
    paper = Material::Make("sprite");
    paper->queue = 1999; // first, so that nothing is drawn behind it
    paper->values.SetFloat("_Blend", 0);
    // As the paper is drawn first, it needs its depth written to hide what stands behind it.
    paper->values.SetFloat("_Zwrite", 1);
    marked = Material::Make("sprite");
    shadow = Material::Make("shadow");
    // One step after the mark, and `cleared` one step after this, so the shadow tests the stencil
    // while the mark is there.
    shadow->queue = marked->queue + 1;
    shadow->SetColour(PaperShade);
    for (const char* value : {"_FogEnabled", "_Blend"})
        shadow->values.SetFloat(value, 0); // covers: limbs that overlap make one shadow
    shadow->values.SetFloat("_CurveType", 2);
    shadow->values.SetFloat("_Stencil", PaperMark);
    shadow->values.SetFloat("_StencilComp", 3);
    cleared = Material::Make("sprite");
    cleared->queue = shadow->queue + 1;
}

void PaperFrame::DrawShadow(DrawList& list) {
    // The whole figure laid flat on the paper, a little to the right and below.
    const Transform& camera = list.GetCamera()->GetTransform();
    Matrix flat(1.0f);
    // Drops the depth of each point, so that the next line can put them all at one z, a hundredth
    // nearer than the paper, where the two don't fight over depth.
    flat[2].z = 0;
    flat[3] = {0.1f, -0.07f, camera.Position().z + distance - 0.01f, 1};
    const Mesh& body = *sitter->mesh;
    bones.resize(body.bindPoses.size());
    // Read from the right: from the mesh to the bone, from the bone to the world, then flattened.
    // The sitter needs a bone for each bind pose.
    for (size_t i = 0; i < bones.size(); ++i) bones[i] = flat * sitter->bones[i]->LocalToWorld() * body.bindPoses[i];
    for (int part = 0; part < body.SubMeshCount(); ++part)
        list.AddSkinned(body, part, *shadow, nullptr, bones, sitter->GetTransform().LocalToWorld());
}

void PaperFrame::Register() {
    Class<PaperFrame, Renderer>("PaperFrame")
        .Field("sitter", &PaperFrame::sitter)
        .Field("edge", &PaperFrame::edge)
        .Field("distance", &PaperFrame::distance);
}

}
