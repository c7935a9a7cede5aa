/*
 * Builds the flat faces of which a painter makes a group of mountains. Each kind has a function
 * that returns one mountain in its own units, with y upwards, and PeakFaces places scaled copies
 * of it. Order is depth throughout: later faces cover earlier ones, and many overlap on purpose to
 * leave no gaps.
 */
#include "effects/scenery/PeakFaces.h"

#include "engine/maths/Maths.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

using FaceTone = PeakFace::Tone;
using PeakOutline = std::vector<Vector2>;

// Each mountain reaches from -1 to 1 at its foot, and is 1 high.

std::vector<PeakFace> SpireFaces() {
    // The lit face runs on beneath the shaded one, whose left edge is the ridge that shows. Both
    // snow faces come last and share the summit.
    return {
        {FaceTone::Lit,
         {{-1, 0}, {-0.62f, 0.3f}, {-0.5f, 0.34f}, {-0.3f, 0.66f}, {-0.08f, 1}, {0.3f, 0.6f}, {0.3f, 0}}},
        {FaceTone::Shaded,
         {{-0.08f, 1}, {0.33f, 0.6f}, {0.5f, 0.54f}, {1, 0}, {0.12f, 0}, {-0.1f, 0.3f}, {0.06f, 0.5f}}},
        {FaceTone::Snow,
         {{-0.08f, 1}, {-0.3f, 0.66f}, {-0.36f, 0.56f}, {-0.16f, 0.66f}, {-0.08f, 0.58f}, {0.01f, 0.68f}}},
        {FaceTone::ShadedSnow, {{-0.08f, 1}, {0.01f, 0.68f}, {0.14f, 0.62f}, {0.23f, 0.7f}}},
    };
}

// A round dome on a skirt that flares towards the ground.
std::vector<PeakFace> BellFaces() {
    // The right flank, from the summit down, as wide as `share` of the whole.
    const auto flank = [](float share) {
        PeakOutline line;
        for (int i = 0; i <= 8; ++i) {
            const float turn = Pi / 2 * static_cast<float>(i) / 8;
            line.emplace_back(share * 0.44f * std::sin(turn), 0.7f + 0.3f * std::cos(turn));
        }
        // Starts at 1, since 0 would repeat the dome's last point. The cube keeps the skirt narrow
        // until near the ground, where it ends at 1.64 times `share`.
        for (int i = 1; i <= 6; ++i) {
            const float down = static_cast<float>(i) / 6;
            line.emplace_back(share * (0.44f + 0.1f * down + 1.1f * down * down * down), 0.7f * (1 - down));
        }
        return line;
    };
    const auto between = [&](float left, float right) {
        PeakOutline outline = flank(right);
        const PeakOutline other = flank(left);
        // Goes back up the other flank and leaves out its summit, with which the outline already
        // begins. A negative share mirrors a flank to the left.
        outline.insert(outline.end(), other.rbegin(), other.rend() - 1);
        return outline;
    };
    const PeakOutline cairn{{-0.09f, 0.98f}, {-0.11f, 1.06f}, {-0.05f, 1.1f},
                            {0.05f, 1.1f},   {0.11f, 1.06f},  {0.09f, 0.98f}};
    const PeakOutline band{{-0.455f, 0.6f}, {0, 0.57f}, {0.455f, 0.6f}, {0.47f, 0.56f}, {0, 0.53f}, {-0.47f, 0.56f}};
    // The cairn comes first so that the dome hides its base, and the band last, as it crosses both
    // sides.
    return {{FaceTone::Shaded, cairn},
            {FaceTone::Lit, between(-1, 0.6f)},
            {FaceTone::Shaded, between(0.35f, 1)},
            {FaceTone::ShadedSnow, band}};
}

std::vector<PeakFace> MesaFaces() {
    // A thin band across the lit side. It starts on the cliff's left edge, so `left` must fit that
    // edge at its height, and ends unseen inside the shaded face, which has the same tone.
    const auto layer = [](float low, float high, float left) {
        return PeakFace{FaceTone::Shaded, {{left, low}, {left, high}, {0.4f, high}, {0.4f, low}}};
    };
    return {
        {FaceTone::Lit,
         {{-1.2f, 0}, {-0.72f, 0.4f}, {-0.68f, 0.62f}, {-0.54f, 0.64f}, {-0.5f, 1}, {0.4f, 1}, {0.4f, 0}}},
        {FaceTone::Shaded,
         {{0.2f, 1}, {0.5f, 1}, {0.55f, 0.72f}, {0.68f, 0.7f}, {0.72f, 0.42f}, {1.2f, 0}, {0.38f, 0}, {0.25f, 0.45f}}},
        layer(0.86f, 0.885f, -0.513f),
        layer(0.74f, 0.79f, -0.525f),
        layer(0.5f, 0.53f, -0.7f),
    };
}

std::vector<PeakFace> ArchFaces() {
    // Half an oval about `x`, from the left foot to the right one.
    const auto bow = [](float x, float half, float height) {
        PeakOutline line;
        for (int i = 0; i <= 24; ++i) {
            const float turn = Pi * static_cast<float>(i) / 24;
            // The power fills out the shoulders: a sine of 0.5 gives 0.62 of the height. Without
            // std::abs, a sine rounded to just below 0 at the right foot would give NaN.
            line.emplace_back(x - half * std::cos(turn), height * std::pow(std::abs(std::sin(turn)), 0.7f));
        }
        return line;
    };
    // Out along the outer bow and back along the inner one, which makes a band open at the foot,
    // in one polygon.
    const auto between = [](PeakOutline outer, const PeakOutline& inner) {
        outer.insert(outer.end(), inner.rbegin(), inner.rend());
        return outer;
    };
    const PeakOutline hole = bow(0.06f, 0.42f, 0.7f);
    return {{FaceTone::Shaded, between(bow(0, 1, 1), hole)},
            {FaceTone::Lit, between(bow(-0.09f, 0.91f, 0.985f), bow(-0.04f, 0.54f, 0.77f))}};
}

// Place and size of one mountain in its group, as shares of the peak's width and height. `outward`
// changes sides with the group.
struct PeakInGroup {
    float outward;
    float width;
    float height;
};

}

std::vector<PeakFace> PeakFaces(WorldLook::Peaks peaks, int variety, float outward) {
    std::vector<PeakFace> faces;
    // Even varieties are 15% taller.
    const float rise = variety % 2 ? 1 : 1.15f;
    const auto add = [&](const std::vector<PeakFace>& mountain, std::initializer_list<PeakInGroup> group) {
        // The list runs from back to front. Each face is copied, so that the next place starts
        // from the unscaled mountain. Just the place is mirrored by `outward`, never the face, so
        // the shade stays on the right. The tallest spire reaches 1.15 * 1.15, about 1.32 times
        // the peak's height.
        for (const PeakInGroup& place : group)
            for (PeakFace face : mountain) {
                for (Vector2& point : face.outline)
                    point = {place.outward * outward + point.x * place.width, point.y * place.height * rise};
                faces.push_back(std::move(face));
            }
    };
    switch (peaks) {
    case WorldLook::Peaks::Sails:
        break;
    case WorldLook::Peaks::Spires:
        add(SpireFaces(), {{0.34f, 0.2f, 0.85f}, {0.08f, 0.26f, 1.15f}, {-0.17f, 0.2f, 0.78f}, {-0.4f, 0.17f, 0.45f}});
        break;
    case WorldLook::Peaks::Bells:
        add(BellFaces(), {{0.08f, 0.46f, 0.9f}, {-0.28f, 0.3f, 0.52f}});
        break;
    case WorldLook::Peaks::Mesas:
        add(MesaFaces(), {{-0.25f, 0.12f, 0.58f}, {0.2f, 0.55f, 0.8f}});
        break;
    case WorldLook::Peaks::Arches:
        add(ArchFaces(), {{0.1f, 0.42f, 0.82f}, {-0.38f, 0.17f, 0.3f}});
        break;
    }
    return faces;
}

}
