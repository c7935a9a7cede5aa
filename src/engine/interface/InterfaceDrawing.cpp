/*
 * Turns canvases into batches for a draw list. Prepare steps the fades, sizes and lays out the
 * roots and builds the meshes, so it belongs before AddTo, which fills one list. There a
 * CanvasPainter walks the items, which lie parent first, each with the index just past its subtree
 * in end. Alpha, order, clip and the count of masks go down by value, so siblings don't affect
 * each other. Rectangular masks become a box in the root's space, while masks by shape count in
 * the stencil.
 */
#include "engine/interface/InterfaceDrawing.h"

#include "engine/base/Log.h"
#include "engine/drawing/DrawList.h"
#include "engine/interface/FadeGroup.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/Mask.h"
#include "engine/maths/Maths.h"

namespace Engine {
namespace {

using Items = std::vector<CanvasContent::Item>;

/// A rectangle by its corners.
struct Box {
    Vector2 least, most;
    Box Common(const Box& other) const { return {glm::max(least, other.least), glm::min(most, other.most)}; }
    // Boxes that don't meet have a common part turned inside out, which counts as empty too: 0 to
    // 10 with 20 to 30 gives 20 to 10.
    bool Empty() const { return !(least.x < most.x && least.y < most.y); }
    bool Holds(const Box& other) const {
        return glm::all(glm::lessThanEqual(least, other.least)) && glm::all(glm::lessThanEqual(other.most, most));
    }
    void Include(Vector2 point) {
        least = glm::min(least, point);
        most = glm::max(most, point);
    }
    // Inside out, so that the first point included sets both corners.
    static Box Nothing() { return {Vector2(1e9f), Vector2(-1e9f)}; }
};

bool StandsInWorld(const CanvasContent::Item& item) { return item.canvas && item.canvas->worldQueue > 0; }

/// The camera that draws what stands in the world; none while no world shows.
const Camera* WorldCamera() {
    const Camera* main = Camera::Main();
    return main && main->GetObject().tag == "MainCamera" ? main : nullptr;
}

/// From a root canvas, which fills the screen, to a plane that fills the camera's picture.
Matrix ToPlaneOf(const Camera& camera, const Canvas& root) {
    const float distance = camera.far / 2;
    const Vector3 corner = camera.ViewportToWorld({0, 0, distance});
    Matrix plane(1.0f);
    plane[0] = Vector4(camera.ViewportToWorld({1, 0, distance}) - corner, 0);
    plane[1] = Vector4(camera.ViewportToWorld({0, 1, distance}) - corner, 0);
    plane[3] = Vector4(corner, 1);
    // The root has its zero in the middle: with a width of 800, -400 to 400 becomes 0 to 1, which
    // the columns above spread over the picture.
    return plane * Place({0.5f, 0.5f, 0}, NoRotation, Vector3(1.0f / root.Size(), 1));
}

/// Draws the items of one root canvas: those that stand in the world, or all others.
class CanvasPainter {
public:
    // With inWorld the list must have a camera, since the plane is laid out for it; AddTo checks
    // that first.
    CanvasPainter(const Canvas& canvas, DrawList& list, const Items& items, bool inWorld)
        : canvas(canvas), list(list), items(items), inWorld(inWorld),
          toRoot(glm::inverse(canvas.GetRectangle().LocalToWorld())),
          toWorld(inWorld ? ToPlaneOf(*list.GetCamera(), canvas) * toRoot : Matrix(1.0f)) {}

    void Paint() {
        State state{.order = canvas.sortingOrder};
        for (size_t i = 0; i < items.size(); i = items[i].end) Paint(i, state);
    }

private:
    /// What an item has from those above it.
    struct State {
        float alpha = 1;
        int order = 0;
        int worldQueue = 0;
        bool clipped = false;
        Box clip{};         // in the root's space
        uint8_t shapes = 0; // masks by shape above
    };

    void Paint(size_t index, State state) {
        const CanvasContent::Item& item = items[index];
        if (item.canvas && item.canvas->ownOrder) state.order = item.canvas->sortingOrder;
        if (StandsInWorld(item)) state.worldQueue = item.canvas->worldQueue;
        // Fades multiply, so 0.5 inside 0.5 gives 0.25, unless the inner one ignores its parents.
        if (item.fade) state.alpha = (item.fade->ignoreParents ? 1 : state.alpha) * item.fade->GetAlpha();
        if (state.alpha <= 0.001f) return;
        const bool byShape = item.mask && item.mask->byShape && item.graphic;

        Stencil stencil;
        // Draws just where every mask by shape above has counted up: inside two of them the
        // stencil must hold 2.
        if (state.shapes > 0) stencil = {.test = Stencil::Test::Equal, .value = state.shapes};
        if (byShape) {
            stencil.change = Stencil::Change::Add;
            stencil.colours = item.mask->showOwn;
        }
        if (item.graphic) Add(*item.graphic, state, stencil);

        State inner = state;
        if (byShape) ++inner.shapes;
        if (item.mask && !item.mask->byShape) {
            // The clip is an upright box in the root's space, so the four corners of the mask are
            // moved there and the box around them is taken.
            Box own = Box::Nothing();
            const Rect rect = item.mask->GetRect();
            const Matrix place = toRoot * item.rectangle->LocalToWorld();
            for (int i = 0; i < 4; ++i)
                own.Include(Vector2(
                    place * Vector4(rect.x + (i & 1 ? rect.width : 0), rect.y + (i & 2 ? rect.height : 0), 0, 1)));
            inner.clip = state.clipped ? state.clip.Common(own) : own;
            inner.clipped = true;
        }
        if (!inner.clipped || !inner.clip.Empty())
            for (size_t i = index + 1; i < item.end; i = items[i].end) Paint(i, inner);

        // Draws the mask once more with the same state, without colours, to count down again.
        // Otherwise later siblings would meet a stencil that still holds this shape.
        if (byShape)
            Add(*item.graphic, state,
                {.test = Stencil::Test::Equal,
                 .change = Stencil::Change::Subtract,
                 .value = inner.shapes,
                 .colours = false});
    }

    void Add(Graphic& graphic, const State& state, const Stencil& stencil) {
        if (!graphic.ActiveAndEnabled()) return;
        // Where a world shows, each graphic belongs to one of the two passes. Without one, the
        // pass for the screen takes them all.
        if (hasWorld && inWorld != (state.worldQueue > 0)) return;
        if (const Camera* camera = list.GetCamera();
            camera && !inWorld && !(camera->layers >> (graphic.GetObject().layer & 31) & 1))
            return;
        const InterfaceMesh& mesh = graphic.GetMesh();
        if (mesh.vertices.empty()) return;

        DrawBatch batch{.vertices = mesh.vertices, .triangles = mesh.triangles};
        batch.material = graphic.GetMaterial();
        batch.place = graphic.GetRectangle().LocalToWorld();
        batch.stencil = stencil;
        // Counting up and counting down must meet the same pixels, so both use the same values.
        if (stencil.change != Stencil::Change::Keep) batch.values = &ShapeValues();
        batch.sortingOrder = state.order;
        batch.distance = canvas.planeDistance; // the same for all, so that they stay in order

        Colour tint = graphic.GetTint();
        tint.a *= state.alpha;
        // Works on a copy, since the graphic keeps its mesh for later frames. The buffer is used
        // again for the next changed graphic, so nothing may hold on to it.
        if (tint != White || state.clipped) {
            static auto& changed = *new std::vector<Vertex>;
            changed = mesh.vertices;
            if (tint != White) Tint(changed, tint);
            if (state.clipped && !Clip(changed, state.clip, batch)) return;
            batch.vertices = changed;
        }
        if (inWorld) {
            // Must follow Clip, which reckons with the place on the canvas and may replace it.
            batch.place = toWorld * batch.place;
            batch.sortingOrder = 0;
            // Before the world each has a queue of its own, or equal materials would come together.
            batch.queue = state.worldQueue;
            // The count runs over the whole canvas: a worldQueue of 5 gives 5, 6, 7 in the order
            // of drawing.
            if (batch.queue < DrawList::FirstBlendedQueue) batch.queue += added++;
        }
        batch.texture = graphic.GetTexture(); // last: one that isn't shown needn't be unpacked
        list.Add(batch);
    }

    /// Where a picture is mostly transparent, it is no part of a mask's shape.
    static const ShaderValues& ShapeValues() {
        static const ShaderValues& values = *[] {
            auto* made = new ShaderValues;
            made->SetFloat("_AlphaCut", 0.5f);
            return made;
        }();
        return values;
    }

    static void Tint(std::vector<Vertex>& vertices, Colour tint) {
        // 1 becomes 256, not 255, so that the shift by 8 leaves a full colour whole: 255 * 256 >>
        // 8 is 255, while a tint of 0.5 makes it 127.
        auto part = [](float value) { return static_cast<uint32_t>(Clamp01(value) * 256); };
        const uint32_t r = part(tint.r), g = part(tint.g), b = part(tint.b), a = part(tint.a);
        for (Vertex& vertex : vertices) {
            Colour32& colour = vertex.colour;
            colour = {static_cast<uint8_t>(colour.r * r >> 8), static_cast<uint8_t>(colour.g * g >> 8),
                      static_cast<uint8_t>(colour.b * b >> 8), static_cast<uint8_t>(colour.a * a >> 8)};
        }
    }

    /// Moves the vertices into the root's space, where masks lie straight. Says whether any of it shows.
    bool Clip(std::vector<Vertex>& vertices, const Box& clip, DrawBatch& batch) const {
        const Matrix place = toRoot * batch.place;
        Box covered = Box::Nothing();
        for (Vertex& vertex : vertices) {
            vertex.position = Vector3(place * Vector4(vertex.position, 1));
            covered.Include(Vector2(vertex.position));
        }
        if (clip.Common(covered).Empty()) return false;
        // The vertices are in the root's space now, so the root's place must replace that of the
        // graphic.
        batch.place = canvas.GetRectangle().LocalToWorld();
        if (!clip.Holds(covered))
            batch.clip = Rect{clip.least.x, clip.least.y, clip.most.x - clip.least.x, clip.most.y - clip.least.y};
        return true;
    }

    const Canvas& canvas;
    DrawList& list;
    const Items& items;
    const bool inWorld;
    const bool hasWorld = WorldCamera(); // or it shows all
    // Must stand before toWorld, which uses it: members are initialised in the order of their
    // declaration.
    const Matrix toRoot;
    const Matrix toWorld;
    int added = 0;
};

/// Building runs code of the game, which may change the tree: then it begins again.
bool BuildMeshes() {
    const uint64_t version = CanvasContent::Version();
    const auto& roots = Canvas::Roots();
    for (size_t root = 0; root < roots.size(); ++root) {
        const Items& items = roots[root]->Content();
        for (size_t i = 0; i < items.size(); ++i) {
            if (!items[i].graphic) continue;
            Guarded("vertices", [&] { items[i].graphic->GetMesh(); });
            // Checked after each build, before another item is touched, since the lists may be out
            // of date from here on. In the next try, finished meshes that weren't marked again
            // cost little.
            if (version != CanvasContent::Version()) return false;
        }
    }
    return true;
}

}

void InterfaceDrawing::Prepare() {
    Graphic::StepFades();
    for (size_t i = 0; i < Canvas::Roots().size(); ++i) Canvas::Roots()[i]->Fit();
    Canvas::LayOutNow();
    // Each failed try is followed by a new layout for the changed tree. After eight it goes on
    // regardless, and painting builds what is still marked, as it asks for the meshes again.
    for (int tries = 0; tries < 8 && !BuildMeshes(); ++tries) Canvas::LayOutNow();
}

void InterfaceDrawing::AddTo(DrawList& list) {
    const bool isWorld = list.GetCamera() && list.GetCamera() == WorldCamera();
    for (const Canvas* root : Canvas::Roots()) {
        const auto paint = [&](bool inWorld) {
            Guarded("drawing a canvas", [&] { CanvasPainter(*root, list, root->Content(), inWorld).Paint(); });
        };
        if (isWorld && std::ranges::any_of(root->Content(), StandsInWorld)) paint(true);
        // Both are null for a canvas that lies on the screen itself. A root may be painted in both
        // passes.
        if (root->camera.Get() == list.GetCamera()) paint(false);
    }
}

}
