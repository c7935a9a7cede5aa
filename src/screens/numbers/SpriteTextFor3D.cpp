/*
 * Shows a whole number with one sprite renderer for each digit, filled from the last renderer
 * towards the first, so unused leading places stay hidden. A negative number shows nothing, and 0
 * still shows one digit.
 */
#include "screens/numbers/SpriteTextFor3D.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void SpriteTextFor3D::SetText(int value) {
    for (auto& digit : digits) digit->GetObject().SetActive(false);
    int count = 0;
    if (value >= 0)
        for (size_t i = digits.size(); i-- > 0 && (count == 0 || value > 0); ++count, value /= 10) {
            digits[i]->sprite = digitSprites[static_cast<size_t>(value % 10)];
            digits[i]->GetObject().SetActive(true);
        }
    Engine::Vector3 place = centerOfText->LocalPosition();
    // Three digits with a margin of 0.1 stand at +0.1, 0 and -0.1 from the centre, the last one
    // first.
    place.x += static_cast<float>(count - 1) * 0.5f * digitsMargin;
    for (size_t i = digits.size(); i-- > 0; place.x -= digitsMargin) digits[i]->GetTransform().SetLocalPosition(place);
}

void SpriteTextFor3D::Register() {
    Engine::Class<SpriteTextFor3D, Engine::Component>("SpriteTextFor3D")
        .Field("DigitSprites", &SpriteTextFor3D::digitSprites)
        .Field("Digits", &SpriteTextFor3D::digits)
        .Field("CenterOfText", &SpriteTextFor3D::centerOfText)
        .Field("DigitsMargin", &SpriteTextFor3D::digitsMargin);
}

}
