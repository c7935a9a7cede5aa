#include "engine/content/Content.h"
#include "engine/interface/layout/LinearGroup.h"
#include "engine/interface/layout/SizeFitter.h"
#include "support/InterfaceTest.h"
#include "ui_toolkit/Register.h"
#include "ui_toolkit/scroll/InfiniteScrollViewController.h"
#include "ui_toolkit/scroll/ScrollViewController.h"

using namespace Engine;
using namespace Brenvik;

namespace {

struct NumberCell : AbstractCellController {};
struct Number : CellDataOf<NumberCell> {
    int value = 0;
};

/// Cells are 100 x 100.
class ScrollViewTest : public Velmora::InterfaceTest {
protected:
    void SetUp() override {
        InterfaceTest::SetUp();
        RegisterUiToolkit();
        if (!FindType(typeid(NumberCell))) Class<NumberCell, AbstractCellController>("NumberCell");
        SceneObject::Create("Events").AddComponent<EventSystem>();
        Log::ForgetErrors();
    }
    void TearDown() override {
        EXPECT_EQ(Log::ErrorsSoFar().count, 0);
        InterfaceTest::TearDown();
    }

    template <class View, class Scroll> View& Make(bool horizontal, Vector2 size, int containers) {
        Scroll& made = Add<Scroll>(Vector2(0), size);
        scroll = &made;
        made.GetObject().template AddComponent<TouchRectTransform>();
        made.horizontal = horizontal;
        made.vertical = !horizontal;
        made.content = &Rectangle::Create("Content", &made.GetTransform());
        if (containers == 0) {
            const Vector2 start = horizontal ? Vector2(0, 0.5f) : Vector2(0.5f, 1);
            made.content->SetAnchorMin(start);
            made.content->SetAnchorMax(start);
            made.content->SetPivot(start);
        }
        SceneObject& content = made.content->GetObject();
        if (horizontal)
            content.AddComponent<HorizontalGroup>();
        else
            content.AddComponent<VerticalGroup>();
        auto& fitter = content.AddComponent<SizeFitter>();
        (horizontal ? fitter.fitWidth : fitter.fitHeight) = true;
        for (int i = 0; i < containers; ++i)
            Rectangle::Create("Slot", made.content).GetObject().template AddComponent<LayoutElement>();

        auto& view = made.GetObject().template AddComponent<View>();
        view.touchRectTransform = made.template GetComponent<TouchRectTransform>();
        auto& cell = Add<NumberCell>(Vector2(0), Vector2(100));
        cell.GetObject().SetActive(false);
        view.AddCellControllerPrefabList(&cell);
        return view;
    }
    ScrollViewController& MakeList(bool horizontal, float length, int count) {
        auto& view = Make<ScrollViewController, ScrollRectangle>(
            horizontal, horizontal ? Vector2(length, 100) : Vector2(100, length), 0);
        Fill(view, count);
        return view;
    }
    InfiniteScrollViewController& MakeCarousel(bool horizontal, int containers, int count, bool finite = false) {
        auto& view = Make<InfiniteScrollViewController, InfiniteScrollRect>(horizontal, Vector2(100), containers);
        view.finiteLogic = finite;
        view.snap = true;
        Fill(view, count);
        return view;
    }
    static std::shared_ptr<Number> Item(int value) {
        auto item = std::make_shared<Number>();
        item->value = value;
        return item;
    }
    static void Fill(AbstractScrollViewController& view, int count) {
        view.Clear();
        for (int i = 0; i < count; ++i) view.Add(Item(i));
        view.RefreshView();
        Frame::Run();
    }
    /// The values in the containers that have a cell, in layout order.
    std::string Shown() const {
        std::string shown;
        for (auto* cell : scroll->content->GetObject().GetComponentsInChildren<NumberCell>(false))
            shown += (shown.empty() ? "" : " ") + std::to_string(static_cast<Number&>(*cell->data).value);
        return shown;
    }
    int InTheMiddle() const {
        for (auto* cell : scroll->content->GetObject().GetComponentsInChildren<NumberCell>(false))
            if (Length(scroll->GetTransform().PointToLocal(cell->GetTransform().Position())) < 2)
                return static_cast<Number&>(*cell->data).value;
        return -1;
    }
    static void Settle(const AbstractScrollViewController& view) {
        for (int frame = 0; frame < 200 && view.IsBusy(); ++frame) Frame::Run();
        EXPECT_FALSE(view.IsBusy());
        Frame::Run();
    }

    ScrollRectangle* scroll = nullptr;
};

TEST_F(ScrollViewTest, OnlyVisibleItemsHaveCellsAndTheseAreUsedAgain) {
    for (bool horizontal : {true, false}) {
        MakeList(horizontal, 250, 50);
        EXPECT_EQ(Shown(), "0 1 2");
        const std::pair<float, const char*> steps[] = {{40, "0 1 2"},      {110, "1 2 3"},        {160, "1 2 3 4"},
                                                       {3010, "30 31 32"}, {2990, "29 30 31 32"}, {4750, "47 48 49"}};
        for (auto [by, expected] : steps) {
            scroll->content->SetAnchoredPosition(horizontal ? Vector2(-by, 0) : Vector2(0, by));
            Frame::Run();
            EXPECT_EQ(Shown(), expected) << by;
        }
        EXPECT_EQ(scroll->GetObject().GetComponentsInChildren<NumberCell>().size(), 4u);
        EXPECT_EQ(scroll->GetObject().GetComponentsInChildren<NumberCell>(false).size(), 3u);
    }
}

TEST_F(ScrollViewTest, AViewThatGrowsBeyondItsListShowsAllOfIt) {
    for (bool horizontal : {true, false}) {
        MakeList(horizontal, 250, 6);
        scroll->SetPosition(horizontal ? Vector2(1, 0) : Vector2(0));
        Frame::Run();
        EXPECT_EQ(Shown(), "3 4 5");
        static_cast<Rectangle&>(scroll->GetTransform())
            .SetSizeDelta(horizontal ? Vector2(700, 100) : Vector2(100, 700));
        for (int frame = 0; frame < 60; ++frame) Frame::Run();
        EXPECT_EQ(Shown(), "0 1 2 3 4 5");
        for (int frame = 0; frame < 120; ++frame) {
            Frame::Run();
            ASSERT_LT(Length(scroll->Velocity()), 1) << "it has come to rest";
        }
    }
}

TEST_F(ScrollViewTest, ChangesOfTheListReachTheScreen) {
    auto& view = MakeList(false, 250, 6);
    view.Insert(1, Item(10));
    Frame::Run();
    EXPECT_EQ(Shown(), "0 10 1");
    view.RemoveAt(0);
    EXPECT_EQ(Shown(), "10 1 2");
    const auto replaced = view.At(1);
    view.Set(1, Item(11));
    EXPECT_EQ(Shown(), "10 11 2");
    view.Insert(0, replaced);
    view.RefreshView();
    EXPECT_EQ(Shown(), "1 10 11");
    view.RemoveAt(0);
    view.CenterOnCell(4);
    Frame::Run();
    EXPECT_EQ(InTheMiddle(), 4);
    Fill(view, 2);
    EXPECT_EQ(Shown(), "0 1");

    view.GetObject().SetActive(false);
    Fill(view, 9);
    view.GetObject().SetActive(true);
    Frame::Run();
    EXPECT_EQ(Shown(), "0 1 2");

    view.SetCellControllerPrefabList({});
    EXPECT_THROW(view.Add(Item(1)), InvalidOperationError);
    EXPECT_EQ(view.Count(), 9);
}

TEST_F(ScrollViewTest, ACellMayClearItsList) {
    auto& view = MakeList(false, 250, 9);
    view.At(3)->onSpawn = [&](AbstractCellData&) { view.Clear(); };
    scroll->content->SetAnchoredPosition({0, 260});
    Frame::Run();
    EXPECT_EQ(Shown(), "");
    Fill(view, 2);
    EXPECT_EQ(Shown(), "0 1");

    Fill(view, 9);
    view.CenterOnCell(0);
    Frame::Run();
    int despawns = 0;
    view.At(0)->onDespawn = [&](AbstractCellData&) {
        ++despawns;
        view.Clear();
    };
    scroll->content->SetAnchoredPosition({0, 260});
    Frame::Run();
    EXPECT_EQ(despawns, 1);
    scroll->GetComponent<Rectangle>()->SetSize({100, 600});
    Fill(view, 6);
    EXPECT_EQ(Shown(), "0 1 2 3 4 5") << "no cell is in the pool twice";
}

TEST_F(ScrollViewTest, FullScreenPagesKeepTheirLimitsAndShowTheScrollbarWhileTheyMove) {
    auto& view = MakeList(true, 300, 0);
    view.fullScreen = view.snap = view.noDeactivations = true;
    view.scrollbar = &Add<Scrollbar>();
    view.scrollbarHandleImage = &Add<Image>();
    view.scrollbarCanvasGroup = &Add<FadeGroup>();
    view.SetEnabled(false);
    view.SetEnabled(true);
    EXPECT_FALSE(view.scrollbarHandleImage->Enabled());
    Fill(view, 5);
    view.SetLimits(1, 3);
    Frame::Run();
    EXPECT_NEAR(scroll->HorizontalPosition(), 0.25f, 0.001f);
    EXPECT_EQ(view.GetContainer(0)->Size().x, 300);

    view.NextContinuousStart();
    for (int frame = 0; frame < 60; ++frame) Frame::Run();
    view.NextContinuousEnd();
    Settle(view);
    EXPECT_NEAR(scroll->HorizontalPosition(), 0.75f, 0.001f);
    EXPECT_TRUE(view.scrollbarHandleImage->Enabled());
    for (int frame = 0; frame < 90; ++frame) Frame::Run();
    EXPECT_FALSE(view.scrollbarHandleImage->Enabled());
}

TEST_F(ScrollViewTest, AReleasedDragSnapsByItsSpeed) {
    auto& view = MakeList(true, 100, 9);
    view.snap = true;
    struct Case {
        float releasedAt, velocity;
        int maxSteps, page;
    };
    for (const Case each :
         {Case{4.3f, -700, 0, 4}, Case{4.3f, -900, 0, 5}, Case{3.8f, 900, 0, 3}, Case{4.6f, -900, 0, 5},
          Case{3.9f, 8000, 0, 2}, Case{4.1f, -8000, 0, 6}, Case{4.1f, -8000, 1, 5}, Case{4.1f, -1e9f, 0, 8}}) {
        view.maxSteps = each.maxSteps;
        PointerEvent event;
        scroll->SetHorizontalPosition(0.5f);
        view.WhenDragged(event);
        scroll->SetHorizontalPosition(each.releasedAt / 8);
        scroll->SetVelocity({each.velocity, 0});
        view.WhenDragEnds(event);
        scroll->StopMovement();
        Settle(view);
        EXPECT_EQ(InTheMiddle(), each.page) << each.velocity;
    }

    view.PreviousContinuousStart();
    view.PreviousContinuousEnd();
    Settle(view);
    EXPECT_EQ(InTheMiddle(), 7) << "a tap turns one page";

    view.PreviousContinuousStart();
    view.PreviousContinuousEnd();
    view.CenterOnCell(2);
    Frame::Run();
    EXPECT_EQ(InTheMiddle(), 2);
    PointerEvent tap;
    view.WhenPointerDown(tap);
    view.WhenPointerUp(tap);
    Settle(view);
    EXPECT_EQ(InTheMiddle(), 2) << "a tap leaves it where it was put";
}

TEST_F(ScrollViewTest, AModalMoveAlwaysGivesTouchesBack) {
    for (int count : {1, 2, 30}) {
        auto& view = MakeList(false, 190, count);
        view.snap = true;
        bool ended = false;
        view.onCenteringEnded.Add([&] { ended = true; });
        view.CenterOnCellAnimated(count - 1, true);
        EXPECT_FALSE(view.IsTouchRectTransformNullOrEnabled());
        Frame::Run();
        Settle(view);
        EXPECT_TRUE(ended && view.IsTouchRectTransformNullOrEnabled()) << count;
        EXPECT_EQ(scroll->VerticalPosition(), 0);
    }
}

TEST_F(ScrollViewTest, TheCarouselGoesRound) {
    for (bool horizontal : {true, false}) {
        auto& view = MakeCarousel(horizontal, 5, 20);
        EXPECT_EQ(Shown(), horizontal ? "18 19 0 1 2" : "2 1 0 19 18");
        view.Previous();
        Settle(view);
        EXPECT_EQ(InTheMiddle(), 19);
        view.Next();
        Settle(view);
        EXPECT_EQ(InTheMiddle(), 0);
        for (int target : {3, 12, 2, 18}) {
            view.CenterOnCellAnimated(target, true);
            Settle(view);
            EXPECT_EQ(InTheMiddle(), target);
            EXPECT_EQ(view.CurrentIndex(), target);
        }
        EXPECT_EQ(Shown(), horizontal ? "16 17 18 19 0" : "0 19 18 17 16");
        EXPECT_EQ(scroll->GetObject().GetComponentsInChildren<NumberCell>().size(), 5u);

        auto& pair = MakeCarousel(horizontal, 3, 2);
        for (int step : {0, 1, 2, 3}) {
            step < 2 ? pair.Next() : pair.Previous();
            Settle(pair);
            EXPECT_EQ(InTheMiddle(), 1 - step % 2);
        }
    }
}

TEST_F(ScrollViewTest, AShortCarouselNeverShowsAnEmptyContainer) {
    for (bool horizontal : {true, false})
        for (int count : {3, 4}) {
            auto& view = MakeCarousel(horizontal, 5, count);
            int expected = 0;
            for (int direction : {1, 1, 1, 1, 1, -1, -1, -1, -1, -1, -1}) {
                direction > 0 ? view.Next() : view.Previous();
                Settle(view);
                expected = (expected + direction + count) % count;
                EXPECT_EQ(InTheMiddle(), expected) << count;
            }
        }
}

TEST_F(ScrollViewTest, ACarouselThatIsPlacedWhileItMovesStaysThere) {
    auto& view = MakeCarousel(true, 5, 20);
    int ends = 0;
    view.onCenteringEnded.Add([&ends] { ++ends; });
    for (const bool shown : {true, false}) {
        view.GetObject().SetActive(shown);
        view.CenterOnCellAnimated(3, false);
        Frame::Run();
        view.CenterOnCell(7);
        view.GetObject().SetActive(true);
        Settle(view);
        EXPECT_EQ(InTheMiddle(), 7);
    }
    EXPECT_EQ(ends, 2) << "who waits for the move hears of its end";

    view.oneCellPerSwipe = true;
    PointerEvent finger;
    view.WhenDragBegins(finger);
    view.CenterOnCellAnimated(8, false);
    view.CenterOnCell(9);
    Settle(view);
    view.WhenDragBegins(finger);
    EXPECT_TRUE(view.GetScrollRect().IsDragEnabled()) << "the next swipe counts";
}

TEST_F(ScrollViewTest, AMoveFindsItsItemWhileTheCarouselStillGlides) {
    auto& view = MakeCarousel(true, 5, 9);
    for (int frames = 20; frames < 32; ++frames) {
        view.NextContinuousStart();
        for (int frame = 0; frame < frames; ++frame) Frame::Run();
        view.NextContinuousEnd();
        view.CenterOnCellAnimated(4, false);
        Settle(view);
        EXPECT_EQ(InTheMiddle(), 4) << frames;
    }
    scroll->SetVelocity({-9000, 0});
    view.CenterOnCellAnimated(6, false);
    Settle(view);
    EXPECT_EQ(InTheMiddle(), 6);
    scroll->SetVelocity({-9000, 0});
    view.Next();
    Settle(view);
    EXPECT_EQ(InTheMiddle(), 7);
}

TEST_F(ScrollViewTest, APressThatStopsAModalCarouselGivesTouchesBack) {
    auto& view = MakeCarousel(true, 5, 9);
    view.CenterOnCellAnimated(3, true);
    PointerEvent event;
    view.WhenPointerDown(event);
    EXPECT_TRUE(view.IsTouchRectTransformNullOrEnabled());
}

TEST_F(ScrollViewTest, AFingerTurnsTheCarousel) {
    struct Case {
        bool oneCellPerSwipe;
        int frames;
        float step;
        int item;
    };
    for (const Case each : {Case{false, 15, 15, 2}, Case{true, 4, 30, 1}}) {
        auto& view = MakeCarousel(true, 5, 9);
        view.oneCellPerSwipe = each.oneCellPerSwipe;
        Vector2 finger(300, 480);
        Input::SendTouch(0, Touch::Phase::Began, finger);
        Frame::Run();
        for (int frame = 0; frame < each.frames; ++frame) {
            finger.x -= each.step;
            Input::SendTouch(0, Touch::Phase::Moved, finger);
            Frame::Run();
        }
        Input::SendTouch(0, Touch::Phase::Ended, finger);
        Frame::Run();
        Settle(view);
        EXPECT_EQ(InTheMiddle(), each.item);
    }
}

TEST_F(ScrollViewTest, AFiniteCarouselStopsAtItsEnds) {
    for (bool horizontal : {true, false})
        for (int count : {1, 3, 5, 8}) {
            auto& view = MakeCarousel(horizontal, 5, count, true);
            for (int step = 0; step <= count; ++step) {
                EXPECT_EQ(InTheMiddle(), std::min(step, count - 1)) << count;
                view.Next();
                Settle(view);
            }
            view.CenterOnCellAnimated(0, true);
            Settle(view);
            view.Previous();
            Settle(view);
            EXPECT_EQ(InTheMiddle(), 0) << count;
        }
    auto& far = MakeCarousel(true, 3, 20, true);
    far.CenterOnCellAnimated(19, true);
    Settle(far);
    EXPECT_EQ(InTheMiddle(), 19);
}

}
