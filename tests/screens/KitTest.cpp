#include <filesystem>
#include <fstream>

#include <gmock/gmock.h>

#include "app/Register.h"
#include "engine/base/Log.h"
#include "engine/content/ContentCheck.h"
#include "engine/interface/Text.h"
#include "engine/interface/controls/Toggle.h"
#include "screens/VqEventBus.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Bar.h"
#include "screens/kit/Piece.h"
#include "screens/kit/Switch.h"
#include "screens/numbers/Balances.h"
#include "screens/numbers/ImageTextController.h"
#include "sound/AudioEventManager.h"
#include "support/InterfaceTest.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

class KitTest : public InterfaceTest {
protected:
    void SetUp() override {
        RegisterGame();
        InterfaceTest::SetUp();
        Content::Open("content");
    }
    void TearDown() override {
        Scene::Clear();
        Content::Close();
        InterfaceTest::TearDown();
    }
    template <class T> T& Place(const char* path) {
        SceneObject& placed = Instantiate(*Content::Load<SceneObject>(path));
        placed.GetTransform().SetParent(canvas, false);
        return *placed.GetComponent<T>();
    }
    static void Pass(int frames) {
        for (int i = 0; i < frames; ++i) Frame::Run();
    }
};

TEST_F(KitTest, TheCheckerFindsButtonsThatDontSinkOrSoundAndKeysWithoutAText) {
    const std::string folder = testing::TempDir() + "velmora-kit-" + std::to_string(getpid());
    std::filesystem::create_directories(folder + "/Localizations");
    const auto write = [&](const char* name, const char* json) { std::ofstream(folder + name) << json; };
    write("/Localizations/key.json", R"({"type": "LocalizationAsset", "keysOf": "en"})");
    write("/Localizations/en.json", R"({"type": "LocalizationAsset", "texts": {"shop.title": "Shop"}})");
    write("/plain.json", R"({"Rectangle": {}, "Plate": {}, "GameActionButton": {}, "Piece": {"key": "shop.titel"}})");
    write("/title.json", R"({"Rectangle": {}, "Piece": {"key": "shop.title"}})");
    using testing::HasSubstr;
    EXPECT_THAT(ContentCheck::Run(folder),
                testing::UnorderedElementsAre(HasSubstr("sink"), HasSubstr("sound"), HasSubstr("shop.titel")));
    std::filesystem::remove_all(folder);
}

TEST_F(KitTest, TheGalleriesOfTheDocsPlayWithoutAnError) {
    for (const std::string gallery : {"kit", "effects", "placeables"}) {
        Log::ForgetErrors();
        SceneObject& scene = Instantiate(*Content::Load<SceneObject>("samples/" + gallery));
        Pass(16);
        DestroyNow(&scene);
        EXPECT_THAT(Log::ErrorsSoFar().first, testing::IsEmpty()) << gallery;
    }
    AudioEventManager::Cleanup();
}

TEST_F(KitTest, APriceIsPaleWhileTheBalanceDoesntReach) {
    struct : Balances {
        int coins = 1299;
        mutable VqEventBus events;
        int Balance(std::string_view id) const override { return id == "coins" ? coins : 0; }
        VqEventBus& BalanceEvents() const override { return events; }
    } purse;
    auto& pill = Place<Piece>("ui/pill");
    pill.SetPrice(purse, "coins", 1300);
    EXPECT_EQ(pill.GetTone(), Tone::Track);
    purse.coins = 1300;
    purse.events.onBalanceChange();
    EXPECT_EQ(pill.GetTone(), Tone::Ink);
    pill.SetTone(Tone::Gold);
    purse.events.onBalanceChange();
    EXPECT_EQ(pill.GetTone(), Tone::Gold) << "it has no price any more";
}

TEST_F(KitTest, AButtonThatIsOffLosesItsGoldAndGetsItBack) {
    auto& pill = Place<Piece>("ui/gold_pill");
    auto& button = *pill.GetComponent<GameActionButton>();
    button.SetInteractable(false);
    Pass(3);
    EXPECT_EQ(pill.faces[0]->GetTint(), Palette::Track);
    EXPECT_FALSE(pill.underside->Enabled());

    pill.GetObject().SetActive(false);
    button.SetInteractable(true);
    pill.GetObject().SetActive(true);
    EXPECT_EQ(pill.faces[0]->GetTint(), Palette::Gold);
    EXPECT_TRUE(pill.underside->Enabled());
}

TEST_F(KitTest, ALabelThatGaveWayStaysHiddenWhenItsScreenComesBack) {
    auto& disc = Place<Piece>("ui/disc");
    disc.GetObject().SetActive(false);
    disc.key = "run.boxes";
    disc.GetObject().SetActive(true);
    EXPECT_TRUE(disc.label->GetObject().ActiveSelf());
    disc.label->GetObject().SetActive(false);
    disc.GetObject().SetActive(false);
    disc.GetObject().SetActive(true);
    EXPECT_FALSE(disc.label->GetObject().ActiveSelf());
}

TEST_F(KitTest, AChipGrowsWithItsNumberAndShortensLargeOnes) {
    auto& number = Place<ImageTextController>("ui/chip");
    const auto& chip = *number.GetComponent<Rectangle>();
    number.SetValue(7);
    const float narrow = chip.Size().x;
    const std::pair<int64_t, const char*> cases[]{
        {999, "999"}, {9'999, "9,999"}, {12'399, "12.3K"}, {1'000'000, "1.0M"}};
    for (auto [value, text] : cases) {
        number.SetValue(value);
        EXPECT_EQ(number.label->GetText(), text);
        EXPECT_GT(chip.Size().x, narrow);
    }
    number.shouldShortenWithKiloAndMega = false;
    number.SetValue(16'777'217);
    EXPECT_EQ(number.label->GetText(), "16,777,217");
}

TEST_F(KitTest, MotionsEndAtTheirLastGoal) {
    auto& amount = Place<Piece>("ui/amount");
    auto& bar = Place<Bar>("ui/bar");
    auto& choice = Place<Switch>("ui/switch");
    amount.Count(0, 500);
    bar.FillTo(1);
    choice.GetComponent<Toggle>()->SetOn(true);
    Pass(1);
    amount.Count(100, 1234);
    bar.FillTo(0.25f);
    choice.GetComponent<Toggle>()->SetOn(false);
    Pass(20);
    EXPECT_EQ(amount.label->GetText(), "1,234");
    EXPECT_EQ(bar.GetFillAmount(), 0.25f);
    EXPECT_EQ(choice.knob->AnchoredPosition().x, -choice.travel);
}

TEST_F(KitTest, ASignIsPaintedForTheSizeAtWhichItShows) {
    auto& image = Add<Image>(Vector2(0), Vector2(200));
    image.SetSprite(Content::Load<Sprite>("ui/signs/go"));
    EXPECT_GE(image.GetTexture()->Width(), 195);
    EXPECT_LE(image.GetTexture()->Width(), 255);
}

}
}
