/*
 * Paints a landscape behind the world once for each screen size and look, and shares the result
 * among all landscapes that would come out the same. `WhenEnabled` starts the painting early if it
 * can; `Draw` takes that work, or another's finished canvas, and only then makes a texture from
 * the pixels. The shared list holds the canvases weakly, so one goes away with the last landscape
 * that uses it.
 */
#include "effects/scenery/Landscape.h"

#include "effects/scenery/PaintedRunSky.h"
#include "effects/scenery/PictureLens.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Window.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// Whatever changes the painted picture has to be in here, or two different landscapes would share
// one canvas.
struct PaintedSky {
    const std::type_info* subject;
    Ref<WorldLook> look;
    float horizon;
    Vector2 size;
    float paperRise; // some paint what stands on the paper
    bool operator==(const PaintedSky&) const = default;
};

auto& SharedCanvases() {
    // Never destroyed, so landscapes that go away late in the program's end can still reach it.
    static auto& canvases = *new std::vector<std::pair<PaintedSky, std::weak_ptr<Texture>>>;
    return canvases;
}

// The reference holds only until the next call, which may move the list or erase entries. A new
// entry counts as expired until a canvas is put in, so it has to be filled before anyone looks up
// another.
std::weak_ptr<Texture>& SharedCanvas(const PaintedSky& sky) {
    auto& canvases = SharedCanvases();
    std::erase_if(canvases, [](const auto& painted) { return painted.second.expired(); });
    const auto found = std::ranges::find(canvases, sky, &std::pair<PaintedSky, std::weak_ptr<Texture>>::first);
    return found == canvases.end() ? canvases.emplace_back(sky, std::weak_ptr<Texture>()).second : found->second;
}

}

void Landscape::WhenEnabled() {
    Backdrop::WhenEnabled();
    PaintAhead();
}

void Landscape::PaintAhead() {
    // Nothing to do without a look, with a canvas already painted for it, or without a window to
    // tell the size. A canvas of the wrong size is left for `Draw` to notice.
    if (!look || (canvas && paintedLook.Get() == look.Get()) || !Drawing::enabled || !Window::IsOpen()) return;
    const Vector2 size(Window::Width(), Window::Height());
    if (!IsComing(size) && SharedCanvas({&Subject(), look, horizon, size, PictureLens::PaperRise(size)}).expired())
        PaintAhead(size);
}

bool Landscape::IsComing(Vector2 size) const {
    return coming && comingSize == size && comingRise == PictureLens::PaperRise(size) && comingLook.Get() == look.Get();
}

void Landscape::WhenDestroyed() {
    coming.Drop(); // it reads from here
    Backdrop::WhenDestroyed();
}

// Drops earlier work before starting anew, and notes what the new work is for, so that `IsComing`
// can tell whether it still fits. The work reads the horizon and calls `Paint` on this object,
// which therefore has to outlive it.
void Landscape::PaintAhead(Vector2 size) {
    coming.Drop();
    comingLook = look.Get();
    comingSize = size;
    comingRise = PictureLens::PaperRise(size);
    coming = EarlyWork<Picture>([this, size, worldLook = look.Get()] {
        LandscapePainter painter(*worldLook, horizon, size);
        Paint(painter);
        return painter.Finish();
    });
}

void Landscape::Draw(DrawList& list) {
    if (!list.GetCamera() || list.GetCamera()->orthographic || !look) return; // screens have no horizon
    const Vector2 size = list.GetCamera()->PixelSize();
    const float rise = PictureLens::PaperRise(size);
    if (!canvas || Vector2(canvas->Width(), canvas->Height()) != size || paintedRise != rise ||
        paintedLook.Get() != look.Get()) {
        // Stays valid down to the assignment below because nothing in between looks up another
        // canvas.
        std::weak_ptr<Texture>& shared = SharedCanvas({&Subject(), look, horizon, size, rise});
        canvas = shared.lock();
        if (!canvas) {
            // If the work on its way is for another size, rise or look, the right one is started
            // here and taken at once.
            if (!IsComing(size)) PaintAhead(size);
            Picture painted = coming.Take();
            canvas = Texture::FromPixels(painted.width, painted.height, std::move(painted.pixels));
            shared = canvas;
        }
        coming.Drop(); // another has painted the same
        comingLook = {};
        paintedLook = look;
        paintedRise = rise;
        // Has to follow every change of canvas, since this is what the backdrop draws.
        picture = canvas.get();
    }
    Backdrop::Draw(list);
}

// From back to front, as each layer covers the ones before: the mists lie between the far and near
// peaks and over the feet of the near ones. The sun's middle is one radius from the horizon, so
// its rim just touches it.
void RunLandscape::Paint(LandscapePainter& painter) const {
    painter.PaintSky();
    painter.PaintSun({270, horizon - SunRadius}, SunRadius);
    painter.PaintFarPeak({.x = 86, .foot = 30, .width = 200, .height = 232, .lean = 0.55f, .shape = 3});
    painter.PaintFarPeak({.x = 530, .foot = 30, .width = 210, .height = 205, .lean = 0.3f, .shape = 5});
    painter.PaintMist({40, -34}, 250, 12, 0.55f);
    painter.PaintMist({500, -18}, 240, 14, 0.55f);
    painter.PaintNearPeak({.x = -10, .foot = 50, .width = 200, .height = 165, .lean = 0.55f, .shape = 7});
    painter.PaintNearPeak({.x = 440, .foot = 50, .width = 190, .height = 120, .lean = 0.5f, .shape = 8});
    painter.PaintMist({90, 16}, 380, 20, 0.8f);
    painter.PaintMist({470, 22}, 300, 24, 0.85f);
}

// Finds a canvas of any size that a `RunLandscape` has painted with this look and that is still in
// use. It starts no painting itself, so the answer is null until one has been drawn.
std::shared_ptr<Texture> PaintedRunSky(const WorldLook& look) {
    for (const auto& [sky, canvas] : SharedCanvases())
        if (*sky.subject == typeid(RunLandscape) && sky.look.Get() == &look && !canvas.expired()) return canvas.lock();
    return nullptr;
}

void Landscape::Register() {
    Class<Landscape, Backdrop>("Landscape").Field("look", &Landscape::look).Field("horizon", &Landscape::horizon);
    Class<RunLandscape, Landscape>("RunLandscape");
}

}
