/*
 * Softens sudden changes in the interface by laying the last picture, as it fades, over the places
 * that changed. For a draw list without a camera, AddTo records how the graphics look now in
 * `shown` and keeps the former record in `before`. Compare walks through both and hands places to
 * Fade, which gathers them in `fading`, and Draw puts the old picture there.
 */
#include "screens/stack/SoftChanges.h"

#include "engine/drawing/DrawList.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/Window.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/FadeGroup.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/Mask.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

// A graphic has to rest this long before a leap of its own fades, so one that changes all the time
// is left alone.
constexpr int Calm = 4;          // frames
constexpr int PhonesOrder = 900; // from there on lies what isn't the game's: the phone's cards and the splash

SoftChanges::SoftChanges() = default;
SoftChanges::~SoftChanges() = default;

void SoftChanges::Watch() { DrawList::OnCollect().AddOnce(this, &SoftChanges::AddTo); }

void SoftChanges::AddTo(DrawList& list) {
    if (list.GetCamera()) return;
    std::swap(shown, before);
    shown.clear();
    for (const Canvas* root : Canvas::Roots())
        if (root->sortingOrder < PhonesOrder) LookAt(*root);
    // Compare and CompareRows walk through both records in step, which works only if both are in
    // the order of the ids.
    std::ranges::sort(shown, {}, &Shown::graphic);

    // While a dialog's veil comes or goes, the old picture is darker or lighter than what lies around.
    const float veilBefore = std::exchange(veil, VeilOfAll());
    const bool veilMoves = std::abs(veil - veilBefore) > 0.005f;
    // A skip lasts for one frame. The record was renewed all the same, so the next frame has
    // something to compare with.
    if (std::exchange(isSkipped, false) || !Window::LastPicture() || veilMoves)
        fading.clear();
    else
        Compare();
    Draw(list);
}

// What the display shows

SoftChanges::Box SoftChanges::BoxOf(Rect rect, const Matrix& toPixels) {
    Box box;
    for (int corner = 0; corner < 4; ++corner) {
        // Bit 0 of the corner chooses the far side in x and bit 1 the one in y. A turned rectangle
        // gets the upright box around it.
        const Vector4 place(rect.x + (corner & 1 ? rect.width : 0), rect.y + (corner & 2 ? rect.height : 0), 0, 1);
        const Vector2 pixel = Vector2(toPixels * place);
        box.Include({pixel, pixel});
    }
    return box;
}

void SoftChanges::LookAt(const Canvas& root) {
    const Vector2 display(Window::Width(), Window::Height());
    // The canvas's middle goes to the display's: if 500 units fill 1000 pixels, x = -250 lands on
    // 0.
    Matrix toPixels = Place(Vector3(display / 2.0f, 0), NoRotation, Vector3(display / root.Size(), 1));
    toPixels = toPixels * glm::inverse(root.GetRectangle().LocalToWorld());

    const auto& items = root.Content();
    // A stack of what the enclosing items hand down. The first entry ends after the last item, so
    // the loop that pops can't empty it.
    above.assign(1, {.end = items.size(), .clip = {Vector2(0), display}});
    for (size_t i = 0; i < items.size();) {
        const CanvasContent::Item& item = items[i];
        while (above.back().end <= i) above.pop_back();
        Above own = above.back();
        own.end = item.end;
        // Opacities multiply: 0.5 inside 0.5 gives 0.25, but 0.5 if the parents are ignored.
        if (item.fade) own.alpha = (item.fade->ignoreParents ? 1 : own.alpha) * item.fade->GetAlpha();
        const bool standsInWorld = item.canvas && item.canvas->worldQueue > 0;
        if (own.alpha <= 0.001f || standsInWorld) {
            // Jumps over all that lies inside the item too.
            i = item.end;
            continue;
        }
        const Matrix itemToPixels = toPixels * item.rectangle->LocalToWorld();
        // Recorded before the item's own mask narrows the clip, since that is for what lies
        // inside.
        if (item.graphic && item.graphic->ActiveAndEnabled()) shown.push_back(LookAt(*item.graphic, itemToPixels, own));
        if (item.mask && !item.mask->byShape) own.isInList = true;
        if (item.mask) own.clip = own.clip.Common(BoxOf(item.mask->GetRect(), itemToPixels));
        above.push_back(own);
        ++i;
    }
}

SoftChanges::Shown SoftChanges::LookAt(Graphic& graphic, const Matrix& toPixels, const Above& above) {
    const InterfaceMesh& mesh = graphic.GetMesh();
    Shown one;
    one.graphic = graphic.InstanceId();
    one.isInList = above.isInList;
    if (mesh.vertices.empty()) return one;
    one.content = std::bit_cast<uintptr_t>(graphic.GetTexture());
    Vector2 least(1e9f);
    Vector2 most(-1e9f);
    for (const Vertex& vertex : mesh.vertices) {
        least = glm::min(least, Vector2(vertex.position));
        most = glm::max(most, Vector2(vertex.position));
        one.colour += Vector4(vertex.colour.r, vertex.colour.g, vertex.colour.b, vertex.colour.a);
        // Mixes the texture and its coordinates into one number: another sprite or digit changes
        // it, a mere move doesn't.
        one.content = one.content * 31 + std::bit_cast<uint64_t>(vertex.uv);
    }
    // The average of the vertices, brought from 0 to 255 down to 0 to 1.
    one.colour /= 255.0f * static_cast<float>(mesh.vertices.size());
    const Colour tint = graphic.GetTint();
    one.colour *= Vector4(tint.r, tint.g, tint.b, tint.a * above.alpha);
    one.place = BoxOf({least.x, least.y, most.x - least.x, most.y - least.y}, toPixels).Common(above.clip);
    return one;
}

/// How opaque all that covers the whole display is, together.
float SoftChanges::VeilOfAll() const {
    const Vector2 display(Window::Width(), Window::Height());
    float sum = 0;
    for (const Shown& one : shown) {
        const Vector2 size = one.place.Empty() ? Vector2(0) : one.place.most - one.place.least;
        // May pass 1, as two covers of 0.6 give 1.2; AddTo looks only at how much the sum changes.
        if (size.x >= display.x - 1 && size.y >= display.y - 1) sum += one.colour.a;
    }
    return sum;
}

// What differs

void SoftChanges::Compare() {
    constexpr float LeastAlpha = 0.3f;  // below, it comes or goes by itself
    constexpr float LeastColour = 0.2f; // likewise
    const float leastWay = static_cast<float>(Window::Width()) / 100;
    const auto fadeWhole = [this](const Shown& one) { // what came or went
        if (one.colour.a > LeastAlpha && !one.isInList) Fade(one.place);
    };
    Box scrolled;
    auto old = before.begin();
    for (Shown& one : shown) {
        // Old ids below the current one have no partner. With 3 and 5 before and 5 and 7 now, 3
        // went, 5 is compared and 7 came.
        for (; old != before.end() && old->graphic < one.graphic; ++old) fadeWhole(*old);
        if (old == before.end() || old->graphic != one.graphic) {
            fadeWhole(one);
            continue;
        }
        const Vector4 difference = glm::abs(old->colour - one.colour);
        const bool leaps = old->content != one.content ||
                           std::max({difference.r, difference.g, difference.b, difference.a}) > LeastColour;
        // Both corners have to move, so a box that grows to one side isn't moving.
        const bool moves = glm::distance(old->place.least, one.place.least) > leastWay &&
                           glm::distance(old->place.most, one.place.most) > leastWay;
        // A row that scrolls would leave its old picture behind.
        const bool scrolls =
            one.isInList && glm::dot(one.place.least - old->place.least, one.place.most - old->place.most) > 0.25f;
        // The dot product is positive if both corners go the same way: 3 pixels down for both
        // gives 9, while growing from the middle gives less than 0.
        if (scrolls) scrolled.Include(old->place);
        if (scrolls) scrolled.Include(one.place);
        const float change = std::abs(one.place.Width() - old->place.Width());
        if (leaps && change > 0.5f) resized.push_back({.place = one.place, .change = change});
        // Starts from 0 after each leap or move; the leap below is judged by the rest before it.
        one.restedFrames = leaps || moves ? 0 : old->restedFrames + 1;
        if (leaps && old->restedFrames >= Calm) {
            Fade(old->place, one.isInList);
            Fade(one.place, one.isInList);
        }
        ++old;
    }
    for (; old != before.end(); ++old) fadeWhole(*old);
    // Fades from outside the lists stay, even where something scrolled.
    std::erase_if(fading, [&](const Fading& one) { return one.isInList && !one.place.Common(scrolled).Empty(); });
    if (!resized.empty()) CompareRows();
    resized.clear();
}

/// A number that gets another digit widens its chip, and pushes the next one aside. How far is known only roughly,
/// since letters are narrower than their cells.
void SoftChanges::CompareRows() {
    auto old = before.begin();
    for (const Shown& one : shown) {
        while (old != before.end() && old->graphic < one.graphic) ++old;
        if (old == before.end()) return;
        if (old->graphic != one.graphic || old->restedFrames < Calm) continue;
        const float way =
            std::max(std::abs(old->place.least.x - one.place.least.x), std::abs(old->place.most.x - one.place.most.x));
        // A chip that got 20 pixels wider accounts for shifts of up to 42, if the two overlap in
        // height.
        const auto pushes = [&](const Resized& other) {
            return way <= 2 * other.change + 2 && other.place.least.y < one.place.most.y &&
                   one.place.least.y < other.place.most.y;
        };
        if (way <= 0.5f || !std::ranges::any_of(resized, pushes)) continue;
        Fade(old->place);
        Fade(one.place);
    }
}

/// No two of them overlap, or the old picture would stay longer there.
void SoftChanges::Fade(Box place, bool isInList) {
    if (place.Empty()) return;
    for (size_t i = 0; i < fading.size();) {
        if (fading[i].place.Common(place).Empty()) {
            ++i;
            continue;
        }
        place.Include(fading[i].place);
        isInList = isInList && fading[i].isInList;
        fading.erase(fading.begin() + static_cast<std::ptrdiff_t>(i));
        // The box has grown and may now touch one that was already passed, so the search begins
        // again.
        i = 0;
    }
    fading.push_back({.place = place, .isInList = isInList});
}

void SoftChanges::Draw(DrawList& list) {
    constexpr float Seconds = 0.12f;
    constexpr float LongestStep = 1 / 30.0f;
    const float step = std::min(Clock::FrameStep(), LongestStep) / Seconds;
    // What this step would bring to 0 goes first, so the shares divided by below are above 0.
    std::erase_if(fading, [&](const Fading& one) { return one.oldShare <= step; });
    if (fading.empty()) return;
    // There is one: without it AddTo has emptied `fading`, and the line above returns.
    Texture& last = *Window::LastPicture();
    const Vector2 size(last.Width(), last.Height());
    if (!material) material = Material::Make("interface");
    for (Fading& one : fading) {
        const float before = std::exchange(one.oldShare, one.oldShare - step);
        // The last picture already holds the fade so far, so only the ratio is drawn: from a share
        // of 0.75 to 0.5 that is 2/3, and 2/3 of 0.75 leaves 0.5.
        const Colour32 fainter{255, 255, 255, static_cast<uint8_t>(255 * one.oldShare / before)};
        const Vector2 a = one.place.least, b = one.place.most;
        const Vertex corners[]{{{a.x, a.y, 0}, fainter, a / size, {}},
                               {{a.x, b.y, 0}, fainter, Vector2(a.x, b.y) / size, {}},
                               {{b.x, b.y, 0}, fainter, b / size, {}},
                               {{b.x, a.y, 0}, fainter, Vector2(b.x, a.y) / size, {}}};
        list.Add({.vertices = corners, .material = material.get(), .texture = &last, .sortingOrder = PhonesOrder - 1});
    }
}

}
