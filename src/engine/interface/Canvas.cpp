/*
 * Keeps the list of enabled canvases, finds the roots among them and fits each root to the screen
 * or to its camera's view. The root list is cached against the CanvasContent version, so enabling,
 * disabling and destroying a canvas all raise that version. Fit runs on creation, on enabling and
 * in each late frame. LayOutNow goes through the content of all roots and sends notices until both
 * versions stand still.
 */
#include "engine/interface/Canvas.h"

#include "engine/drawing/Window.h"
#include "engine/interface/layout/SizeNotices.h"
#include "engine/maths/Maths.h"

namespace Engine {
namespace {

struct Canvases {
    std::vector<Canvas*> enabled, roots;
    uint64_t rootsAt = 0, scaleVersion = 1;
};
// Not destroyed at exit, so a canvas that dies very late can still take itself off the list.
Canvases& TheCanvases() {
    static auto& canvases = *new Canvases;
    return canvases;
}

}

Canvas::~Canvas() {
    std::erase(TheCanvases().enabled, this);
    CanvasContent::Changed();
}

const std::vector<Canvas*>& Canvas::Roots() {
    Canvases& canvases = TheCanvases();
    if (canvases.rootsAt != CanvasContent::Version()) {
        // Set before the loop, because IsRoot asks IsKnownRoot: a canvas not yet in the
        // half-filled list is then looked up through its parents.
        canvases.rootsAt = CanvasContent::Version();
        canvases.roots.clear();
        for (Canvas* canvas : canvases.enabled)
            if (canvas->IsRoot()) canvases.roots.push_back(canvas);
    }
    return canvases.roots;
}

static bool IsKnownRoot(const Canvas& canvas) {
    const Canvases& canvases = TheCanvases();
    return canvases.rootsAt == CanvasContent::Version() && std::ranges::count(canvases.roots, &canvas) > 0;
}

const Canvas& Canvas::RootCanvas() const {
    if (IsKnownRoot(*this)) return *this; // asked in each frame: looking through all parents takes longer
    const Canvas* root = this;
    for (const Transform* at = GetTransform().Parent(); at; at = at->Parent())
        if (auto* canvas = at->GetComponent<Canvas>(); canvas && canvas->Enabled()) root = canvas;
    return *root;
}
bool Canvas::IsRoot() const { return &RootCanvas() == this; }
Camera* Canvas::GetCamera() const { return RootCanvas().camera; }
Vector2 Canvas::Size() const { return GetRectangle().Size(); }

Rectangle& Canvas::GetRectangle() const {
    if (auto* rectangle = dynamic_cast<Rectangle*>(&GetTransform())) return *rectangle;
    throw InvalidOperationError("the canvas " + Name() + " needs a Rectangle");
}

bool Canvas::HasGraphics() const {
    for (auto& item : RootCanvas().Content())
        if (item.graphic && item.rectangle->IsChildOf(GetTransform())) return true;
    return false;
}

Vector2 Canvas::PixelSize() const { return camera ? camera->PixelSize() : Vector2(Window::Width(), Window::Height()); }

// The blend is made between logarithms, so that double and half size weigh the same. With 1080 by
// 960 pixels, a reference of 540 by 960 and a match of 0.5, the scales 2 and 1 give about 1.41,
// which keepsHeight lowers to 1.
float Canvas::ScaleFactor() const {
    const Canvas& root = RootCanvas();
    const Vector2 pixels = root.PixelSize(), reference = root.referenceSize;
    // Written as a negation so that NaN ends here too.
    if (!(pixels.x > 0 && pixels.y > 0 && reference.x > 0 && reference.y > 0)) return 1;
    const Vector2 scales = pixels / reference;
    const float matched = std::exp2(Lerp(std::log2(scales.x), std::log2(scales.y), root.match));
    return root.keepsHeight ? std::min(matched, scales.y) : matched;
}

uint64_t Canvas::ScaleVersion() { return TheCanvases().scaleVersion; }

void Canvas::Fit() {
    if (!IsRoot()) return;
    Rectangle& rectangle = GetRectangle();
    const Vector2 pixels = PixelSize();
    const float scale = ScaleFactor();
    // fittedScale begins at 0, so the first fit of a root counts as a change.
    if (scale != std::exchange(fittedScale, scale)) ++TheCanvases().scaleVersion;
    rectangle.SetPivot(Vector2(0.5f));
    rectangle.SetSizeDelta(pixels / scale);
    if (!camera) {
        rectangle.SetPosition({pixels.x / 2, pixels.y / 2, 0});
        rectangle.SetLocalScale(Vector3(scale));
        return;
    }
    const Transform& eye = camera->GetTransform();
    // The height in world units that the camera sees at the plane: 60 degrees at distance 100 give
    // about 115.5.
    const float height = camera->orthographic ? camera->halfHeight * 2
                                              : 2 * planeDistance * std::tan(camera->fieldOfView * ToRadians / 2);
    rectangle.SetPosition(eye.Position() + eye.GetForward() * planeDistance);
    rectangle.SetWorldRotation(eye.WorldRotation());
    // World units per pixel times pixels per unit: 1920 pixels at scale 2 make 960 units, which
    // fill the height exactly.
    rectangle.SetLocalScale(Vector3(height / std::max(pixels.y, 1.0f) * scale));
}

void Canvas::LayOutNow() {
    static uint64_t laidOutAt = 0, contentAt = 0;
    // A notice may change sizes, which gives new notices; two that never agree go on in the next frame.
    for (int round = 0; round < 8; ++round) {
        if (laidOutAt == Rectangle::LayoutVersion() && contentAt == CanvasContent::Version()) return;
        laidOutAt = Rectangle::LayoutVersion();
        contentAt = CanvasContent::Version();
        for (Canvas* root : Roots())
            for (auto& item : root->Content()) item.rectangle->Size();
        SizeNotices::Send();
    }
}

void Canvas::WhenCreated() { Fit(); }

void Canvas::WhenEnabled() {
    TheCanvases().enabled.push_back(this);
    CanvasContent::Changed();
    Fit();
}

void Canvas::WhenDisabled() {
    std::erase(TheCanvases().enabled, this);
    CanvasContent::Changed();
}

void Canvas::EachLateFrame() {
    if (std::ranges::count(Roots(), this) > 0) Fit();
}

}
