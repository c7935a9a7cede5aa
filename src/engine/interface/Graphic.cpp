/*
 * Keeps a mesh for each graphic and builds it anew just when it was marked, its rectangle changed
 * or a subclass calls it outdated. Colour is part of the vertices, so setting it marks the mesh;
 * the tint stays outside and can change without a build. Running fades stand in one shared list,
 * which StepFades advances and from which it writes into the tints.
 */
#include "engine/interface/Graphic.h"

#include "engine/base/Log.h"
#include "engine/interface/VertexEffect.h"
#include "engine/maths/Maths.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

struct TintFade {
    Ref<Graphic> graphic;
    Colour from, to;
    double start;
    float seconds;
};
std::vector<TintFade>& TintFades() {
    static auto& fades = *new std::vector<TintFade>;
    return fades;
}

}

Graphic::~Graphic() { CanvasContent::Changed(); }

void Graphic::SetColour(Colour value) {
    if (value == colour) return;
    colour = value;
    MarkVertices();
}

void Graphic::SetAlpha(float value) {
    Colour changed = GetColour();
    changed.a = value;
    SetColour(changed);
}

Material& Graphic::DefaultMaterial() {
    static Material& common = *Material::Make("interface").release();
    return common;
}

Material* Graphic::GetMaterial() const { return material ? material.Get() : &DefaultMaterial(); }

void Graphic::SetMaterial(Material* value) {
    if (material.Get() == value) return;
    material = value;
    MarkMaterial();
}

Rectangle& Graphic::GetRectangle() const {
    if (!rectangle) rectangle = dynamic_cast<Rectangle*>(&GetTransform());
    if (!rectangle) throw InvalidOperationError(Name() + " needs a Rectangle to show something in the interface");
    return *rectangle;
}

Canvas* Graphic::GetCanvas() const { return GetComponentInParent<Canvas>(); }

float Graphic::OnePixel() const {
    const Canvas* canvas = GetCanvas();
    // With a scale of 2 a pixel is half a unit. Without a canvas it is one unit, and the floor of
    // 0.01 keeps a scale of zero from dividing.
    return 1 / std::max(canvas ? canvas->RootCanvas().ScaleFactor() : 1.0f, 0.01f);
}

void Graphic::MarkLayout() { GetRectangle().MarkLayout(); }

void Graphic::BuildMesh(InterfaceMesh& built) { built.AddQuad(GetRectangle().GetRect(), {0, 0, 1, 1}, GetColour()); }

const InterfaceMesh& Graphic::GetMesh() {
    // Corners that move together may differ in the last bits.
    const Rect now = GetRectangle().GetRect();
    auto moved = [](float a, float b) { return std::abs(a - b) > 0.002f; };
    if (moved(now.x, builtFor.x) || moved(now.y, builtFor.y) || moved(now.width, builtFor.width) ||
        moved(now.height, builtFor.height)) {
        builtFor = now;
        MarkVertices(); // subclasses prepare themselves there
    }
    if (!verticesChanged && !IsOutdated()) return mesh;
    verticesChanged = false; // before, since building may mark it again
    mesh.Clear();
    BuildMesh(mesh);
    auto& components = GetObject().Components();
    // By index, with the size read anew, so that an effect which adds components doesn't break the
    // loop.
    for (size_t i = 0; i < components.size(); ++i)
        if (auto* effect = components[i]->Enabled() ? dynamic_cast<VertexEffect*>(components[i].get()) : nullptr)
            effect->Change(mesh);
    return mesh;
}

void Graphic::SetTint(Colour value) {
    std::erase_if(TintFades(), [&](const TintFade& fade) { return fade.graphic.Get() == this; });
    tint = value;
}

void Graphic::FadeTint(Colour to, float seconds) {
    const Colour from = tint;
    // This also drops a fade that still runs, so a graphic has one at most and the new one starts
    // from the tint reached so far.
    SetTint(seconds > 0 ? from : to);
    if (seconds > 0 && from != to) TintFades().push_back({this, from, to, Clock::SinceStart(), seconds});
}

void Graphic::StepFades() {
    std::erase_if(TintFades(), [](TintFade& fade) {
        if (!fade.graphic) return true;
        const float t = Clamp01(static_cast<float>(Clock::SinceStart() - fade.start) / fade.seconds);
        // Set directly, since SetTint would erase from the list that is being walked. Halfway from
        // 1 to 0.5 gives 0.75, and the last step gives exactly the target.
        fade.graphic->tint = t < 1 ? fade.from + (fade.to - fade.from) * t : fade.to;
        return t >= 1;
    });
}

void Graphic::WhenEnabled() {
    CanvasContent::Changed();
    MarkAll();
}

void Graphic::WhenDisabled() { CanvasContent::Changed(); }

}
