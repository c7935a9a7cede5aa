#pragma once

#include <concepts>

#include "engine/maths/Maths.h"
#include "screens/numbers/BaseImageTextController.h"

namespace Engine {
class Text;
}

namespace Brenvik::Velmora {

/// A balance, score or price: 1,234. One that may be shortened, as 12.3K, has the signs of the player's country between
/// its digits.
class ImageTextController : public BaseImageTextController {
public:
    struct NumbersWithSlash {
        Images firstDigits, lastDigits;
        Engine::Ref<Engine::Image> slash;
        Engine::Ref<Engine::Sprite> slashSprite;
    };

    Engine::Ref<Engine::Text> label; // shows the number as a text, in place of the pictures
    bool autoLayout = true;          // places digits and separators after each change
    float digitWidth = 30, commaWidth = 15;
    Images digits, commas; // the last separator stands behind the thousands
    NumbersWithSlash slashDigits;
    Engine::Ref<Engine::Image> xImage, shortenerImage, plusImage;
    Engine::Ref<Engine::Sprite> dotSprite, commaSprite;
    bool shouldShortenWithKiloAndMega = false;

    /// While it is inactive, a display that has shown a value keeps it, unless it is forced.
    void SetValue(std::integral auto value, std::same_as<bool> auto forced) {
        Show(static_cast<int64_t>(value), forced);
    }
    void SetValue(std::integral auto value) { Show(static_cast<int64_t>(value), false); }
    void SetValue(std::floating_point auto value) { Show(Engine::ToInt64(value), false); }
    /// Two numbers with a slash between them.
    template <std::integral T>
        requires(!std::same_as<T, bool>)
    void SetValue(T first, T second) {
        ShowWithSlash(first, second);
    }
    void SetValueWithX(int64_t value);
    void SetValueWithPlus(int64_t value);

    int64_t GetCurrentValue() const { return prevValue; }
    void SetSeparatorFormat(bool decimal);

    static void Register();

private:
    void Show(int64_t value, bool forced);
    void ShowWithSlash(int64_t first, int64_t second);
    void ShowWithSign(int64_t value, const char* sign, Engine::Image* signImage);
    std::string AsText(int64_t value) const;
    void ChooseSeparators();
    void ApplySeparators();
    int64_t Shorten(int64_t value);
    int ShowSeparators(int64_t value);
    void LayOut(int digitCount, int commaCount);

    int64_t prevValue = -1; // the plain number that it shows, as it was given; with a sign or slash none
    bool isValueShortenedToDecimal = false, inited = false;
    int decimals = 3;                    // digits between separators
    int64_t commaAmountSeparator = 1000; // from here on the last separator shows
    char point = '.', comma = ',';       // of the label
    struct LaidOut {
        int digits = -1, commas = -1, decimals = -1;
        bool operator==(const LaidOut&) const = default;
    } laidOut;
    Engine::Ref<Engine::Sprite> cultureDecimalSeparator, cultureThousandSeparator;
};

}
