/*
 * Checks that screens leave room for notches and adverts, and that elements scale with the
 * screen's shape. The first test gives a fake phone's obstructions to the UI manager, lets the
 * adjuster move stretched rectangles and compares their offsets in canvas units. The adjuster is
 * then updated again after the banner, the obstructions or the screen size change. The second test
 * sets one screen size after another and reads scale and position from the fitter.
 */
#include "core/platform/DisplayObstructionsProvider.h"
#include "economy/ads/VqAdManager.h"
#include "screens/buttons/UIManager.h"
#include "screens/fitting/ScreenOffsetAdjuster.h"
#include "screens/fitting/UiAspectRatioFitter.h"
#include "support/FakePhone.h"
#include "support/InterfaceTest.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

// Converts pixels of the window into units of the container: 100 pixels of a window 1000 high are
// 50 units in a container of 500.
struct Banner : VqAdManager {
    float pixels = 0;
    float BannerHeightInPxNormalized(float containerHeight) const override {
        return pixels * containerHeight / static_cast<float>(Window::Height());
    }
};

class FittingTest : public InterfaceTest {
protected:
    // Anchored to all four corners with no offsets, so any offset read later is the adjuster's
    // doing.
    Rectangle& Stretched() {
        Rectangle& place = Add<Image>().GetRectangle();
        place.SetAnchorMin({0, 0});
        place.SetAnchorMax({1, 1});
        place.SetOffsetMin({0, 0});
        place.SetOffsetMax({0, 0});
        return place;
    }
};

TEST_F(FittingTest, ScreensKeepClearOfNotchesAndBanners) {
    const std::pair<int, int> phones[]{{540, 960}, {1080, 2340}, {1170, 2532}, {768, 1024}};
    for (auto [width, height] : phones)
        for (const bool notch : {false, true}) {
            SCOPED_TRACE(testing::Message() << width << " × " << height << (notch ? " with a notch" : ""));
            SetScreen(width, height);
            const std::string cut = R"({"x": 0, "y": )", size = R"(, "width": 9, "height": )";
            // With a notch the phone reports 60 pixels at the top and 30 at the bottom; on a
            // screen 960 high the lower one starts at 930. Without one the list is empty.
            FakePhone::Install(
                {{"getDisplayObstructionsInfo",
                  R"({"orientation": "portrait", "obstructions": [)" +
                      (notch ? cut + "0" + size + "60}," + cut + std::to_string(height - 30) + size + "30}" : "") +
                      "]}"}});

            auto& manager = SceneObject::Create("UI").AddComponent<UIManager>();
            manager.displayObstructionsProvider = &manager.GetObject().AddComponent<DisplayObstructionsProvider>();
            manager.Init();
            Banner banner;
            Rectangle &content = Stretched(), &header = Stretched(), &footer = Stretched(), &background = Stretched();
            auto& adjuster = canvas->GetObject().AddComponent<ScreenOffsetAdjuster>();
            adjuster.rootRect = canvas;
            adjuster.contentsRect = {&content};
            adjuster.headersRect = {&header};
            // The footer grows by the bottom inset, while the background reaches down by it. The
            // last entry has no rectangle and must do no harm.
            adjuster.footersRect = {{&footer, false}, {&background, true}, {}};
            adjuster.addedBottomOffset = notch ? 4 : 0;

            const float unit = canvas->Size().y / static_cast<float>(height); // of a pixel
            const float top = notch ? 60 * unit : 0, bottom = notch ? 30 * unit + 4 : 0;
            // The advert shifts content and header at the top; the bottom values don't depend on
            // it.
            auto expect = [&](float advert) {
                EXPECT_NEAR(content.OffsetMax().y, -top - advert, 0.01f);
                EXPECT_NEAR(content.OffsetMin().y, bottom, 0.01f);
                EXPECT_NEAR(header.OffsetMax().y, top + advert, 0.01f);
                EXPECT_NEAR(footer.SizeDelta().y, bottom, 0.01f);
                EXPECT_NEAR(background.OffsetMin().y, -bottom, 0.01f);
            };
            for (int i = 0; i < 2; ++i) adjuster.Init(manager, banner); // the second time changes nothing
            expect(0);
            banner.pixels = 100;
            // Updated twice because the banner's height must not be added again while it stays the
            // same.
            for (int i = 0; i < 2; ++i) adjuster.OnLateUpdate();
            expect(100 * unit);
            banner.pixels = 0;
            adjuster.OnLateUpdate();
            expect(0);

            // The phone tells late, and of more: two at the top, a curved edge, and a camera at the side.
            const auto tall = static_cast<float>(height);
            // Of the two at the top the deeper one counts, so the inset is 90 and not 130. The
            // full-height edge and the one halfway down add nothing, and with none at the bottom
            // just the added offset remains there.
            DisplayObstructionsInfo later;
            for (const Rect& rect :
                 {Rect{0, 0, 9, 90}, Rect{50, 0, 9, 40}, Rect{0, 0, 9, tall}, Rect{0, tall / 2, 9, 80}})
                later.obstructions.push_back({rect});
            manager.displayObstructionsProvider->onInfoChange(later);
            adjuster.OnLateUpdate();
            EXPECT_NEAR(content.OffsetMax().y, -90 * unit, 0.01f);
            EXPECT_NEAR(content.OffsetMin().y, adjuster.addedBottomOffset, 0.01f);

            // The obstructions stay as reported, but the canvas may have another height now, so
            // the 90 pixels have to be converted anew.
            SetScreen(height, height); // unfolded
            adjuster.OnLateUpdate();
            EXPECT_NEAR(content.OffsetMax().y, -90 * canvas->Size().y / tall, 0.01f);
            // The adjuster sits on the shared canvas and reads this round's banner, so it has to
            // go before the banner does.
            DestroyNow(&adjuster);
            DestroyNow(&manager.GetObject());
        }
}

TEST_F(FittingTest, ElementsFollowTheShapeOfTheScreen) {
    auto& fitter = Add<UiAspectRatioFitter>({10, 0});
    fitter.scaleX = Vector3(1);
    fitter.scale916 = Vector3(2);
    fitter.scale23 = Vector3(3);
    fitter.scale34 = Vector3(4);
    fitter.scale45 = Vector3(5);
    fitter.offset916 = {100, 0, 0};
    struct Case {
        int width, height;
        float scale, x;
    };
    // Between two named shapes the values are mixed. 600 by 1000 is 0.6, which lies 0.36 of the
    // way from 9:16 to 2:3: the scale is 2 + 0.36 and the offset 100 × 0.64, giving 10 + 64 = 74.
    // Narrower or wider screens than the named shapes keep the outermost scale.
    for (auto& [width, height, scale, x] :
         {Case{400, 1000, 1, 10}, {540, 960, 2, 110}, {600, 1000, 2.36f, 74}, {750, 1000, 4, 10}, {900, 1000, 5, 10}}) {
        SetScreen(width, height);
        // Called again on the same fitter, so x has to be worked out from the original 10 each
        // time and not from the last result.
        fitter.Init();
        EXPECT_NEAR(fitter.GetTransform().LocalScale().x, scale, 0.001f) << width;
        EXPECT_NEAR(fitter.GetTransform().LocalPosition().x, x, 0.1f) << width;
    }
}

}
}
