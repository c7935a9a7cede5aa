/*
 * Shows one shop entry and hands that entry to its callback when clicked.
 */
#include "economy/partner/skins/DMSkinPartCellView.h"

#include "engine/registry/Class.h"
#include "screens/kit/Piece.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMSkinPartCellView::SetData(const DMSkinPartData& entry, Callback<const DMSkinPartData&> onClick) {
    data = entry;
    action = std::move(onClick);
    // Each call adds a listener, hence the limit of one. A click passes on the copy in `data`, not
    // the caller's entry.
    clickBtn->onClick.Add(this, &DMSkinPartCellView::OnClick);
}

void DMSkinPartCellView::SetSprite(Sprite* sprite) {
    GetObject().SetActive(sprite != nullptr);
    stamp->SetIcon(sprite);
}

// Hides just the portrait, whereas SetSprite hides the whole cell.
void DMSkinPartCellView::SetOwner(Sprite* portrait) {
    owner->GetObject().SetActive(portrait != nullptr);
    owner->SetIcon(portrait);
}

void DMSkinPartCellView::SetShowTagObj(bool isChosen) { stamp->SetTone(isChosen ? Tone::Ink : Tone::Track); }

void DMSkinPartCellView::Register() {
    using This = DMSkinPartCellView;
    Class<This, Component>("DMSkinPartCellView")
        .Field("ClickBtn", &This::clickBtn)
        .Field("Stamp", &This::stamp)
        .Field("Owner", &This::owner);
}

}
