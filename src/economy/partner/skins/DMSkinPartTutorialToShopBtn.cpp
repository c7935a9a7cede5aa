/*
 * Puts itself between the shop button and the button's parent, so that animations can play around
 * the button while it keeps its place on the screen.
 */
#include "economy/partner/skins/DMSkinPartTutorialToShopBtn.h"

#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Parent, index and position are all read before the button moves, since moving it changes them.
// Call it once: afterwards the button's parent is shopParent.
void DMSkinPartTutorialToShopBtn::InitValue(SceneObject& shopButton) {
    Transform& button = shopButton.GetTransform();
    GetTransform().SetParent(button.Parent(), false);
    GetTransform().SetSiblingIndex(button.SiblingIndex());
    GetTransform().SetLocalPosition(button.LocalPosition());
    // Without its old offset, which the wrapper has taken over, the button stays where it was.
    button.SetParent(shopParent, false);
    button.SetLocalPosition(Zero);
}

void DMSkinPartTutorialToShopBtn::PlaySeqWobble() { seqWobble->Play(true, false); }

void DMSkinPartTutorialToShopBtn::PlaySeqHand() { handObj->SetActive(true); }

void DMSkinPartTutorialToShopBtn::HideSeqHand() { handObj->SetActive(false); }

void DMSkinPartTutorialToShopBtn::Register() {
    using This = DMSkinPartTutorialToShopBtn;
    Class<This, Component>("DMSkinPartTutorialToShopBtn")
        .Field("ShopParent", &This::shopParent)
        .Field("seq_Wobble", &This::seqWobble)
        .Field("HandObj", &This::handObj);
}

}
