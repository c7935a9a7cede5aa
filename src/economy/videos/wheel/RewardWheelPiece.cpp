/*
 * Puts a reward's amount, picture and colours into the parts of one wheel slot. `SetData` has to
 * come before `SetSecondaryReward`, because it hides what the latter shows. The colour setters are
 * independent of both.
 */
#include "economy/videos/wheel/RewardWheelPiece.h"

#include "core/localisation/L10n.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/interface/VertexEffect.h"
#include "engine/registry/Class.h"
#include "screens/kit/Piece.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RewardWheelPiece::SetData(int amount, Sprite* image, float iconScale, bool isJackpot) {
    jackpotImage->SetActive(isJackpot);
    // The screen reuses its pieces, so without this the secondary reward of an earlier wheel would
    // stay visible.
    secondaryRewardObject->SetActive(false);
    amountText->SetText(std::to_string(amount));
    iconImage->SetSprite(image);
    // Set each time, since a reused piece may have held an icon of another scale.
    iconImage->GetTransform().SetLocalScale({iconScale, iconScale, 1});
}

void RewardWheelPiece::SetSecondaryReward(int amount, Sprite* image) {
    secondaryRewardObject->SetActive(true);
    // An amount of 3 goes into the localised text as "+3".
    secondaryAmountText->SetText(L10n::GetText("argument_with_sprite", Format("+{0}", amount)));
    secondaryAmountText->SetIcon(image);
}

void RewardWheelPiece::SetColors(Colour top, Colour bottom) {
    backgroundGradient->top = top;
    backgroundGradient->bottom = bottom;
    // Marked once, after both colours are in place.
    backgroundGradient->MarkVertices();
}

// Doesn't show the secondary reward. `SetData` doesn't reset these colours, so a reused piece
// keeps them until they are set again.
void RewardWheelPiece::SetSecondaryColors(Colour background, Colour outline) {
    secondaryAmountBackground->SetColour(background);
    secondaryAmountOutline->SetColour(outline);
}

void RewardWheelPiece::Register() {
    using This = RewardWheelPiece;
    Class<This, Component>("RewardWheelPiece")
        .Field("JackpotImage", &This::jackpotImage)
        .Field("IconImage", &This::iconImage)
        .Field("AmountText", &This::amountText)
        .Field("BackgroundGradient", &This::backgroundGradient)
        .Field("SecondaryRewardObject", &This::secondaryRewardObject)
        .Field("SecondaryAmountText", &This::secondaryAmountText)
        .Field("SecondaryAmountBackground", &This::secondaryAmountBackground)
        .Field("SecondaryAmountOutline", &This::secondaryAmountOutline);
}

}
