/*
 * Moves interface elements out of their screens into the dim layer, keeps them in place there and
 * returns them later. `lifted` ties the methods together: `AddToBackground` fills it,
 * `EachLateFrame` follows and corrects its entries, and `ReparentToOriginalParent` empties it.
 * Dimming itself is left to named sequences, while the veil's alpha is read back to fade the
 * spotlights.
 */
#include "tutorials/DimBackgroundController.h"

#include "engine/interface/FadeGroup.h"
#include "engine/interface/layout/LayoutGroup.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

// A parent without a layout group is left as it is.
static void EnableLayout(const Rectangle& parent, bool enable) {
    if (auto* group = parent.GetComponent<LayoutGroup>()) group->SetEnabled(enable);
}

static void ShowSpotlight(const Rectangle& element, bool show) {
    Transform* spotlight = element.Find("Spotlight");
    if (!spotlight) return;
    spotlight->SetAsFirstSibling();
    spotlight->GetObject().SetActive(show);
}

/// On a screen that is still light it would cover the element's neighbours.
void DimBackgroundController::FadeSpotlight(const Rectangle& element) {
    const Transform* spotlight = element.Find("Spotlight");
    // Twice the veil's alpha, capped at 1: a veil at 0.2 gives 0.4, and from 0.5 on the spotlight
    // is opaque. A spotlight must carry a `FadeGroup`.
    if (spotlight) spotlight->GetComponent<FadeGroup>()->SetAlpha(std::min(1.0f, 2 * veil->GetAlpha()));
}

void DimBackgroundController::AddToBackground(Rectangle& element, bool isLayoutGroup, bool reparent) {
    // Comes before the parent check, so an element that was itself lifted goes home first and is
    // then lifted afresh.
    if (reparent) ReparentToOriginalParent();
    // Already lifted. A second entry would record this layer as the parent to return to.
    if (element.Parent() == &GetTransform()) return;
    Rectangle* parent = element.ParentRectangle();
    // Read before the move, as it is relative to the old parent. The position read after it is
    // relative to this layer and becomes `placeHere`.
    const Vector2 place = element.AnchoredPosition();
    if (isLayoutGroup) EnableLayout(*parent, false);
    element.SetParent(&GetTransform());
    lifted.push_back({&element, parent, isLayoutGroup, place, element.AnchoredPosition()});
    ShowSpotlight(element, true);
    FadeSpotlight(element);
    GetTransform().SetAsLastSibling();
}

void DimBackgroundController::ReparentToOriginalParent() {
    // The list is emptied before the loop starts, which then runs over the old entries.
    for (const ChildParentPair& pair : std::exchange(lifted, {})) {
        if (!pair.child) continue;
        if (!pair.parent) { // its screen is gone
            Destroy(&pair.child->GetObject());
            continue;
        }
        ShowSpotlight(*pair.child, false);
        // The parent comes first, since the anchored position is measured within it; the layout
        // group wakes only once the child is back.
        pair.child->SetParent(pair.parent);
        pair.child->SetAnchoredPosition(pair.anchoredPosition);
        if (pair.isLayoutGroup) EnableLayout(*pair.parent, true);
    }
}

/// A button that was lifted while its screen slid in would otherwise stay half-way, perhaps out of reach. Its screen
/// may also give it another place, as when the phone unfolds.
void DimBackgroundController::EachLateFrame() {
    for (ChildParentPair& pair : lifted) {
        if (!pair.child || !pair.parent) continue;
        Rectangle& child = *pair.child;
        // A position other than the one stored last frame was set by the screen, so it is taken
        // over as the place in the parent.
        if (child.AnchoredPosition() != pair.placeHere) pair.anchoredPosition = child.AnchoredPosition();
        FadeSpotlight(child);
        const Rect room = pair.parent->GetRect();
        // Finds the anchor point by the pivot: anchors 0 and 1 with pivot 0.5 give 0.5. In a
        // parent with x -200 and width 400 that is -200 + 400 * 0.5 = 0, to which the anchored
        // position is added.
        const Vector2 anchor = child.AnchorMin() + (child.AnchorMax() - child.AnchorMin()) * child.Pivot();
        const Vector2 place = Vector2(room.x, room.y) + Vector2(room.width, room.height) * anchor;
        child.SetPosition(pair.parent->PointToWorld(Vector3(place + pair.anchoredPosition, 0)));
        pair.placeHere = child.AnchoredPosition();
    }
}

void DimBackgroundController::Dim() {
    GetTransform().SetAsLastSibling();
    sequence->Play("Dim", false);
}

// Both are asked, since an inactive veil may still hold an alpha above 0.
bool DimBackgroundController::IsDark() const { return veil->GetObject().ActiveSelf() && veil->GetAlpha() > 0; }

void DimBackgroundController::Undim() {
    ReparentToOriginalParent();
    sequence->Play("UnDim", true);
}

// Unlike `Undim`, this leaves the lifted elements in the layer.
void DimBackgroundController::UndimAndBlock(bool instant) { sequence->Play("UnDimAndBlock", instant); }
void DimBackgroundController::BlockTouches() { sequence->Play("Block", false); }

void DimBackgroundController::Register() {
    using This = DimBackgroundController;
    // The names in `Uses` are those passed to `Play` above; keep them the same.
    Class<This, Component>("DimBackgroundController")
        .Field("Sequence", &This::sequence)
        .Field("Veil", &This::veil)
        .Uses({"Dim", "UnDim", "UnDimAndBlock", "Block"})
        .Call("BlockTouches", &This::BlockTouches);
}

}
