#include "engine/values/Numbers.h"
#include "engine/interface/Text.h"
#include "screens/numbers/CurrencyPanelController.h"
#include "screens/numbers/ImageTextController.h"
#include "screens/numbers/TimerTextHelper.h"
#include "support/InterfaceTest.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

/// Its pictures are named like the signs they show; "T" stands between thousands and "D" before decimals.
class NumbersTest : public InterfaceTest {
protected:
    Sprite* Named(const char* name) {
        auto& sprite = sprites.emplace_back(std::make_unique<Sprite>());
        sprite->SetName(name);
        return sprite.get();
    }
    ImageTextController& MakeNumber() {
        auto& number = Add<ImageTextController>();
        for (const char* name : {"0", "1", "2", "3", "4", "5", "6", "7", "8", "9"})
            number.digitSprites.push_back(Named(name));
        number.shortenerSprites = {Named("K"), Named("M")};
        const bool hasPoint = DecimalSeparatorHere() == '.';
        number.dotSprite = Named(hasPoint ? "D" : "T");
        number.commaSprite = Named(hasPoint ? "T" : "D");
        number.shortenerImage = &Add<Image>();
        for (int i = 0; i < 6; ++i) number.digits.push_back(&Add<Image>());
        for (int i = 0; i < 2; ++i) number.commas.push_back(&Add<Image>());
        return number;
    }
    /// What a player reads from left to right; the whole must be centred.
    static std::string Read(const ImageTextController& number) {
        std::map<float, std::pair<std::string, float>> signs; // by place, with widths
        auto see = [&](const Image& image, float width) {
            if (image.GetObject().ActiveSelf())
                signs[image.GetRectangle().AnchoredPosition().x] = {image.GetSprite()->Name(), width};
        };
        see(*number.shortenerImage, number.digitWidth);
        for (auto& digit : number.digits) see(*digit, number.digitWidth);
        for (auto& comma : number.commas) see(*comma, number.commaWidth);
        std::string text;
        float end = signs.begin()->first - signs.begin()->second.second / 2;
        EXPECT_FLOAT_EQ(-end, signs.rbegin()->first + signs.rbegin()->second.second / 2);
        for (auto& [x, sign] : signs) {
            EXPECT_FLOAT_EQ(x - sign.second / 2, end) << "a gap before " << sign.first;
            end = x + sign.second / 2;
            text += sign.first;
        }
        return text;
    }

    std::vector<std::unique_ptr<Sprite>> sprites;
};

TEST_F(NumbersTest, LongNumbersAreShortened) {
    auto& number = MakeNumber();
    number.shouldShortenWithKiloAndMega = true;
    const std::pair<int64_t, const char*> cases[]{{0, "0"},
                                                  {999, "999"},
                                                  {1'000, "1T000"},
                                                  {9'999, "9T999"},
                                                  {100'000, "100D0K"}, // as many signs as before, elsewhere
                                                  {10'000, "10D0K"},
                                                  {12'345, "12D3K"},
                                                  {999'999, "999D9K"},
                                                  {1'000'000, "1D0M"},
                                                  {1'234'567, "1D2M"},
                                                  {2'147'483'647, "2147D4M"},
                                                  {5'000'000'000, "5000D0M"},
                                                  {7, "7"}};
    for (auto& [value, text] : cases) {
        number.SetValue(value);
        EXPECT_EQ(Read(number), text);
        EXPECT_EQ(number.GetCurrentValue(), value);
    }
    number.SetValueWithPlus(5);
    number.SetValue(7);
    EXPECT_EQ(Read(number), "7");
}

TEST_F(NumbersTest, HiddenNumbersKeepTheirValueUnlessForced) {
    auto& number = MakeNumber();
    for (auto& comma : number.commas) comma->SetSprite(number.commaSprite);
    number.shortenerImage->GetObject().SetActive(false);
    number.SetValue(1234.9f);
    number.GetObject().SetActive(false);
    number.SetValue(5);
    EXPECT_EQ(number.GetCurrentValue(), 1234);
    number.SetValue(123'456, true);
    EXPECT_EQ(number.GetCurrentValue(), 123'456);
    EXPECT_EQ(Read(number).size(), 7u);
}

TEST_F(NumbersTest, ABalanceAlsoChangesWhileItsChipIsHidden) {
    auto& chip = Add<CurrencyPanelController>();
    chip.imageTextController = &chip.GetObject().AddComponent<ImageTextController>();
    chip.imageTextController->label = &Add<Text>();
    for (const int balance : {5, 7}) {
        chip.Enable(balance == 5);
        chip.UpdateBalance(balance);
    }
    chip.Enable(true);
    EXPECT_EQ(chip.imageTextController->label->GetText(), "7");
}

TEST(TimerTextHelperTest, TimesAreReadByPlayers) {
    auto text = [](int hours, int minutes, int seconds) {
        return TimerTextHelper::GetFormattedTimerText(
            {hours * TimeSpan::PerHour + minutes * TimeSpan::PerMinute + seconds * TimeSpan::PerSecond});
    };
    EXPECT_EQ(text(0, 59, 5), "59:05");
    EXPECT_EQ(text(1, 0, 0), "01:00:00");
    EXPECT_EQ(text(0, 0, 0), "");
    EXPECT_EQ(text(0, 0, -5), "");
}

}
}
