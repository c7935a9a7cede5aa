/*
 * Draws a painted sky behind the worlds and sets the haze and light to match, both from one blend
 * of two neighbouring islands that follows the scroll position. EachLateFrame writes the colours;
 * Draw lays down the first painting and fades the second in over it. Draw also sets the picture
 * size and the length of the painting list, so Painting and PaintNeighboursAhead depend on being
 * reached through it. A missing painting is made on the spot, which the worker's painting ahead is
 * there to avoid.
 */
#include "hub/builder/BuilderSky.h"

#include "effects/environment/EnvironmentShading.h"
#include "effects/scenery/LandscapePainter.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/DrawList.h"
#include "engine/frame/Frame.h"
#include "engine/registry/Class.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/BuilderScrollController.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Runs on the worker as well as on the drawing thread, so it works from its arguments alone and
// gives back plain pixels. What is painted later covers what came before, hence the order from far
// to near.
static Picture PaintIslandSky(const WorldLook& look, float horizon, Vector2 pixels) {
    LandscapePainter painter(look, horizon, pixels);
    painter.PaintSky();
    painter.PaintFarPeak({.x = 40, .foot = 40, .width = 190, .height = 190, .lean = 0.5f, .shape = 3});
    painter.PaintFarPeak({.x = 500, .foot = 40, .width = 230, .height = 170, .lean = 0.3f, .shape = 5});
    painter.PaintMist({70, -34}, 270, 12, 0.55f);
    painter.PaintMist({480, -16}, 260, 14, 0.55f);
    painter.PaintNearPeak({.x = -20, .foot = 70, .width = 190, .height = 130, .lean = 0.55f, .shape = 7});
    painter.PaintNearPeak({.x = 540, .foot = 70, .width = 190, .height = 110, .lean = 0.5f, .shape = 8});
    painter.PaintMist({90, 36}, 380, 20, 0.8f);
    painter.PaintMist({470, 44}, 300, 24, 0.85f);
    return painter.Finish();
}

// Kept apart from the painting, so that the texture is made by the caller of Painting or
// TakeFromWorker and not on the worker.
static std::shared_ptr<Texture> SkyTexture(Picture picture) {
    return Texture::FromPixels(picture.width, picture.height, std::move(picture.pixels));
}

namespace {

/// The last one that was shown: the next visit most likely begins with it.
struct LastSky {
    Ref<WorldLook> look;
    Vector2 pixels{0};
    float horizon = 0;
    std::shared_ptr<Texture> painting;
};

LastSky& TheLastSky() {
    // Never deleted, so no destructor runs for the look and the texture when the program ends.
    static auto& last = *new LastSky;
    return last;
}

}

BuilderSky::BuilderSky() = default;

BuilderSky::~BuilderSky() {
    if (comingPicture.valid()) comingPicture.wait(); // the worker reads a look that only this keeps loaded
}

void BuilderSky::WhenEnabled() {
    Renderer::WhenEnabled();
    const BuilderManager& manager = *Ref(GetComponentInParent<BuilderManager>());
    scroll = manager.builderScrollController;
    islands = manager.data->islands;
}

BuilderSky::Blend BuilderSky::CurrentBlend() const {
    const int last = islands.Count() - 1;
    // With three islands, position 1.25 gives worlds 1 and 2 with a share of 0.25, and position 2
    // gives world 2 twice with a share of 0. There must be at least one island, or the upper bound
    // would fall below the lower one.
    const float position = std::clamp(scroll ? scroll->WorldPosition() : 0, 0.0f, static_cast<float>(last));
    const int from = static_cast<int>(position);
    return {from, std::min(from + 1, last), position - static_cast<float>(from)};
}

void BuilderSky::EachLateFrame() {
    static const ValueId BuilderHaze("_GlobalBuilderFogColor");
    const Blend blend = CurrentBlend();
    const WorldLook& from = *islands[blend.from]->look;
    const WorldLook& to = *islands[blend.to]->look;
    const auto mixed = [&](Colour WorldLook::* colour) {
        return from.*colour + (to.*colour - from.*colour) * blend.share;
    };

    // What can't be mixed comes from the nearer island and switches halfway. Mist and horizon are
    // set afterwards from the mixed colours, so they glide instead of switching.
    environmentConfig.look = islands[blend.share < 0.5f ? blend.from : blend.to]->look;
    environmentConfig.TakeColoursFromLook();
    const Colour mist = mixed(&WorldLook::mist);
    environmentConfig.shadowFade = {mist.r, mist.g, mist.b, 1};
    environmentConfig.hazeColor = mixed(&WorldLook::horizon);
    EnvironmentShading::Write(environmentConfig);
    EnvironmentShading::WriteCharacterZ(0);
    ShaderGlobals::SetColour(BuilderHaze, environmentConfig.hazeColor);
}

Texture& BuilderSky::Painting(int world) {
    // If the worker has this very world, waiting for it is better than painting it a second time.
    if (comingWorld == world) TakeFromWorker();
    std::shared_ptr<Texture>& painting = paintings[world];
    LastSky& last = TheLastSky();
    WorldLook* look = islands[world]->look;
    // The kept painting fits only if look, size and horizon are all the same.
    if (!painting && last.look == look && last.pixels == pixels && last.horizon == horizon) painting = last.painting;
    if (!painting) painting = SkyTexture(PaintIslandSky(*look, horizon, pixels));
    if (last.painting != painting) last = {look, pixels, horizon, painting};
    return *painting;
}

/// One at a time. Those that lie farther away go.
void BuilderSky::PaintNeighboursAhead(int world) {
    // A worker that is still busy is left alone, so this call never holds up the frame.
    if (comingPicture.valid() && comingPicture.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    TakeFromWorker();
    for (int other = 0; other < islands.Count(); ++other) {
        // Around world 3, the paintings of 2, 3 and 4 stay. One that was finished too late for a
        // world now farther off is taken in above and dropped here.
        if (std::abs(other - world) > 1) {
            paintings[other].reset();
        } else if (!paintings[other] && !comingPicture.valid()) {
            // A packaged_task can't be copied, so the lambda shares it through a pointer. The look
            // is passed by reference, while horizon and pixels are copied and may change
            // meanwhile.
            auto job = std::make_shared<std::packaged_task<Picture()>>(
                std::bind(PaintIslandSky, std::cref(*islands[other]->look), horizon, pixels));
            comingPicture = job->get_future();
            comingWorld = other;
            Frame::RunOnPool([job] { (*job)(); });
        }
    }
}

/// Waits for it if need be.
void BuilderSky::TakeFromWorker() {
    // get() leaves the future invalid, which marks the worker as free for the next picture.
    if (comingPicture.valid()) paintings[comingWorld] = SkyTexture(comingPicture.get());
}

Bounds BuilderSky::WorldBounds() const { return {Zero, Vector3(1e6f)}; }

void BuilderSky::Draw(DrawList& list) {
    static const ValueId Share("_AlphaMult");
    if (!list.GetCamera() || list.GetCamera()->orthographic) return; // screens have no horizon
    if (!under) {
        under = Material::Make("backdrop");
        under->queue = 998; // before any other backdrop
        over = Material::Make("backdrop");
        over->queue = 999;
        over->values.SetFloat("_Blend", 1);
    }
    if (pixels != list.GetCamera()->PixelSize()) {
        // A picture still under way has the old size. It is taken in before the list is cleared,
        // so that it can't turn up later among the new ones.
        TakeFromWorker();
        paintings.clear();
        paintings.resize(islands.size());
        pixels = list.GetCamera()->PixelSize();
    }
    const Blend blend = CurrentBlend();
    list.AddBackdrop(*under, nullptr, Painting(blend.from));
    // The nearer world is the centre, so the other one in the blend is at most one step away and
    // keeps its painting.
    PaintNeighboursAhead(blend.share < 0.5f ? blend.from : blend.to);
    if (blend.share <= 0) return;
    over->values.SetFloat(Share, blend.share);
    list.AddBackdrop(*over, nullptr, Painting(blend.to));
}

void BuilderSky::Register() {
    Class<BuilderSky, Renderer>("BuilderSky")
        .Field("environmentConfig", &BuilderSky::environmentConfig)
        .Field("horizon", &BuilderSky::horizon);
}

}
