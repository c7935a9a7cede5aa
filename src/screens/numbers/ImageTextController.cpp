#include "screens/numbers/ImageTextController.h"

#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "engine/values/Numbers.h"

namespace Brenvik::Velmora {

using namespace Engine;

static bool IsShown(const Image* image) { return image && image->GetObject().ActiveSelf(); }

void ImageTextController::Show(int64_t value, bool forced) {
    if (value == prevValue || (!ActiveAndEnabled() && inited && !forced)) return;
    if (!std::exchange(inited, true)) ChooseSeparators();
    prevValue = value;
    if (label) return label->SetText(AsText(value));

    value = Shorten(value);
    SetSeparatorFormat(decimals == 1);
    const int digitCount = SetDigitsForValue(digits, value);
    const int commaCount = ShowSeparators(value);
    if (autoLayout) LayOut(digitCount, commaCount);
}

void ImageTextController::ShowWithSlash(int64_t first, int64_t second) {
    prevValue = -1;
    if (label) return label->SetText(std::to_string(first) + "/" + std::to_string(second));
    SetDigitsForValue(slashDigits.firstDigits, first);
    SetDigitsForValue(slashDigits.lastDigits, second);
    slashDigits.slash->SetSprite(slashDigits.slashSprite);
    slashDigits.slash->GetObject().SetActive(true);
}

void ImageTextController::SetValueWithX(int64_t value) { ShowWithSign(value, "×", xImage); }
void ImageTextController::SetValueWithPlus(int64_t value) { ShowWithSign(value, "+", plusImage); }

void ImageTextController::ShowWithSign(int64_t value, const char* sign, Image* signImage) {
    prevValue = -1;
    if (label) return label->SetText(sign + AsText(value));
    SetDigitsForValue(digits, value);
    if (signImage) signImage->GetObject().SetActive(true);
}

/// Built by hand, since the score asks in every frame: a text this short takes no memory.
std::string ImageTextController::AsText(int64_t value) const {
    if (value < 0) return {};
    if (shouldShortenWithKiloAndMega && value > 9'999) {
        const bool mega = value >= 1'000'000;
        const int64_t tenths = value / (mega ? 100'000 : 100);
        return std::to_string(tenths / 10) + point + std::to_string(tenths % 10) + (mega ? 'M' : 'K');
    }
    std::string text = std::to_string(value);
    for (size_t at = text.size(); at > 3; at -= 3) text.insert(at - 3, 1, comma);
    return text;
}

// Separators

void ImageTextController::ChooseSeparators() {
    if (!shouldShortenWithKiloAndMega) return;
    cultureDecimalSeparator = dotSprite;
    cultureThousandSeparator = commaSprite;
    if (DecimalSeparatorHere() == ',') {
        std::swap(cultureDecimalSeparator, cultureThousandSeparator);
        std::swap(point, comma);
    }
    ApplySeparators();
}

void ImageTextController::SetSeparatorFormat(bool decimal) {
    if (decimal == isValueShortenedToDecimal) return;
    isValueShortenedToDecimal = decimal;
    ApplySeparators();
}

void ImageTextController::ApplySeparators() {
    for (auto& comma : commas)
        comma->SetSprite(isValueShortenedToDecimal ? cultureDecimalSeparator : cultureThousandSeparator);
}

/// 12,345 becomes 123, the digits of 12.3K.
int64_t ImageTextController::Shorten(int64_t value) {
    if (!shouldShortenWithKiloAndMega) return value;
    const bool mega = value >= 1'000'000, kilo = !mega && value > 9'999;
    decimals = mega || kilo ? 1 : 3;
    commaAmountSeparator = mega ? 10 : kilo ? 100 : 1000;
    if (shortenerImage) {
        if (mega || kilo) shortenerImage->SetSprite(shortenerSprites[mega ? 1 : 0]);
        shortenerImage->GetObject().SetActive(mega || kilo);
    }
    return mega   ? ToInt64(static_cast<float>(value) * 0.00001f)
           : kilo ? ToInt64(static_cast<float>(value) * 0.01f)
                  : value;
}

int ImageTextController::ShowSeparators(int64_t value) {
    int count = 0;
    int64_t left = value / commaAmountSeparator; // what stands before the separator
    for (size_t i = commas.size(); i-- > 0; left /= 1000) {
        const bool shown = left > 0;
        commas[i]->GetObject().SetActive(shown);
        count += shown;
        if (decimals == 1) left = 0; // no more than one in a short number
    }
    return count;
}

// Layout: the whole is centred

void ImageTextController::LayOut(int digitCount, int commaCount) {
    const LaidOut now{digitCount, commaCount, decimals};
    if (now == laidOut) return;
    laidOut = now;

    const int letters = digitCount + IsShown(xImage);
    float right = (commaWidth * static_cast<float>(commaCount) + digitWidth * static_cast<float>(letters)) / 2;
    auto place = [&](Image& image, float width) {
        image.GetRectangle().SetAnchoredPosition({right - width / 2, 0});
        right -= width;
    };
    if (IsShown(shortenerImage)) {
        right += digitWidth / 2;
        place(*shortenerImage, digitWidth);
    }
    for (int i = 0; i < digitCount; ++i) {
        const int comma = commas.Count() - i / decimals;
        if (i > 0 && i % decimals == 0 && comma >= 0 && comma < commas.Count() &&
            IsShown(commas[static_cast<size_t>(comma)]))
            place(*commas[static_cast<size_t>(comma)], commaWidth);
        place(*digits[static_cast<size_t>(digits.Count() - 1 - i)], digitWidth);
    }
    if (IsShown(xImage)) place(*xImage, digitWidth);
}

void ImageTextController::Register() {
    using This = ImageTextController;
    RecordClass<NumbersWithSlash>("NumbersWithSlash")
        .Field("FirstDigits", &NumbersWithSlash::firstDigits)
        .Field("LastDigits", &NumbersWithSlash::lastDigits)
        .Field("Slash", &NumbersWithSlash::slash)
        .Field("SlashSprite", &NumbersWithSlash::slashSprite);
    Class<This, BaseImageTextController>("ImageTextController")
        .Field("Label", &This::label)
        .Field("AutoLayout", &This::autoLayout)
        .Field("DigitWidth", &This::digitWidth)
        .Field("CommaWidth", &This::commaWidth)
        .Field("Digits", &This::digits)
        .Field("Commas", &This::commas)
        .Field("SlashDigits", &This::slashDigits)
        .Field("XImage", &This::xImage)
        .Field("ShortenerImage", &This::shortenerImage)
        .Field("PlusImage", &This::plusImage)
        .Field("DotSprite", &This::dotSprite)
        .Field("CommaSprite", &This::commaSprite)
        .Field("ShouldShortenWithKiloAndMega", &This::shouldShortenWithKiloAndMega);
}

}
