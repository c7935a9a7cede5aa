/*
 * Times a frame in which a recycling list moves on by 35 units, for a short list and a long one.
 * Numbers serves as the list's source and counts how often a view is asked for. Each step sets the
 * scroll position, turning round at either end, and then runs a whole frame. 300 such steps go
 * untimed, so that the views in use have settled before allocations are counted.
 */
#include "Allocations.h"
#include "engine/Register.h"
#include "engine/frame/Frame.h"
#include "engine/interface/controls/RecyclingList.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

using namespace Engine;

namespace {

struct Numbers : ListSource {
    ListCell* row = nullptr;
    int count = 0;
    double asked = 0;
    int Count(RecyclingList&) override { return count; }
    // Rows 0, 3, 6 and so on are 90 high and the others 60, so views have to fit rows of different
    // sizes.
    float Size(RecyclingList&, int dataIndex) override { return dataIndex % 3 ? 60 : 90; }
    ListCell& View(RecyclingList& list, int, int) override { return ++asked, list.GetView(*row); }
};

/// A frame in which a list of so many rows moves by half a row. It must cost the same for 100 rows and for 10,000.
void ScrollList(benchmark::State& state) {
    RegisterEngine();
    Scene::Clear();
    Clock::UseFixedSteps(1.0 / 60, DateTime(2026, 1, 1));
    auto& canvas = Rectangle::Create("Canvas", nullptr);
    canvas.GetObject().AddComponent<Canvas>();
    auto& view = Rectangle::Create("View", &canvas);
    view.SetSize({400, 900});
    auto& content = Rectangle::Create("Content", &view);
    auto& scroll = view.GetObject().AddComponent<ScrollRectangle>();
    scroll.content = &content;
    auto& row = Rectangle::Create("Row", &canvas);
    // This row is only the pattern handed to GetView, so it stays switched off itself.
    row.GetObject().SetActive(false);
    Numbers numbers;
    numbers.row = &row.GetObject().AddComponent<ListCell>();
    numbers.count = static_cast<int>(state.range(0));
    auto& list = view.GetObject().AddComponent<RecyclingList>();
    list.SetSource(&numbers);
    list.Reload();

    // Half of the mean row height, (90 + 60 + 60) / 3 = 70.
    float way = 35;
    const auto scrollOn = [&] {
        // Checked before the move, so the position stays within the list. At 20 with a way of -35
        // the sum would be -15, so the way turns to 35 and the list goes to 55.
        if (list.ScrollPosition() + way > list.ScrollSize() || list.ScrollPosition() + way < 0) way = -way;
        list.SetScrollPosition(list.ScrollPosition() + way);
        Frame::Run();
    };
    for (int i = 0; i < 300; ++i) scrollOn();
    {
        CountAllocations count(state);
        for (auto _ : state) scrollOn();
    }
    state.counters["views"] = content.ChildCount();
    state.counters["asked"] = benchmark::Counter(numbers.asked, benchmark::Counter::kAvgIterations);
    // `numbers` is a local, so the list lets go of it before anything is torn down.
    list.SetSource(nullptr);
    Scene::Clear();
    Clock::UseRealTime();
}
BENCHMARK(ScrollList)->ArgName("rows")->Arg(100)->Arg(10'000)->Unit(benchmark::kMicrosecond);

}
