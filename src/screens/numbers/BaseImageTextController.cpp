#include "screens/numbers/BaseImageTextController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

int BaseImageTextController::SetDigitsForValue(const Images& digits, int64_t value) {
    int shown = 0;
    if (value >= 0)
        for (size_t i = digits.size(); i-- > 0 && (shown == 0 || value > 0 || showLeadingZeros); ++shown, value /= 10) {
            digits[i]->SetSprite(digitSprites[static_cast<size_t>(value % 10)]);
            digits[i]->GetObject().SetActive(true);
        }
    if (!showLeadingZeros)
        for (size_t i = 0; i + static_cast<size_t>(shown) < digits.size(); ++i) digits[i]->GetObject().SetActive(false);
    return shown;
}

void BaseImageTextController::Register() {
    Engine::Class<BaseImageTextController, Engine::Component>("BaseImageTextController")
        .Field("DigitSprites", &BaseImageTextController::digitSprites)
        .Field("ShortenerSprites", &BaseImageTextController::shortenerSprites)
        .Field("ShowLeadingZeros", &BaseImageTextController::showLeadingZeros);
}

}
