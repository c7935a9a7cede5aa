#include "engine/Register.h"
#include "engine/base/Allocations.h"
#include "engine/frame/Frame.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"
#include "sequencer/OrrinOverseer.h"
#include "sequencer/Register.h"
#include "sequencer/events/OrrinBookmarkEvent.h"
#include "sequencer/events/OrrinContinuousEvent.h"
#include "sequencer/events/OrrinGoToEvent.h"
#include "sequencer/events/OrrinTrackGroup.h"

using namespace Engine;
using namespace Pentaro::Orrin;

namespace {

std::string told;
void Tell(const std::string& what) { told += (told.empty() ? "" : " ") + what; }

/// "a5": it happened on frame 5.
struct LoggedTrigger : OrrinTriggerEvent {
    std::string name;
    bool barrier = false;
    std::function<void()> react;
    bool IsBarrier() const override { return barrier; }
    void OnEnterCallback(int frame) override {
        Tell(name + std::to_string(frame));
        if (react) react();
    }
};

/// "A[1": entered; "A1" and "A1.5": processed at, or half way through frame 1; "A]3": ended; "A|2" and "A>2": paused,
/// resumed.
struct LoggedRange : OrrinContinuousEvent {
    std::string name;
    std::function<void()> react;
    void Tell(const char* what, int frame) { ::Tell(name + what + std::to_string(frame)); }
    void OnEnterCallback(int frame) override { Tell("[", frame); }
    void OnProcessCallback(int frame, double time) override {
        const int tenths = static_cast<int>(std::lround(time * 100)); // a frame takes 0.1 s
        ::Tell(name + std::to_string(frame) + (tenths ? "." + std::to_string(tenths) : ""));
        if (react) react();
    }
    void OnEndCallback(int frame) override { Tell("]", frame); }
    void OnPauseCallback(int frame) override { Tell("|", frame); }
    void OnResumeCallback(int frame) override { Tell(">", frame); }
};

struct QuietRange : OrrinContinuousEvent {
    int calls = 0;
    void OnProcessCallback(int, double) override { ++calls; }
};

/// What stands on a timeline. Small letters are triggers, capitals ranges, and these words say what else.
struct Entry {
    const char* what; // "a", "C", "barrier", "pause", "stop", "loop", "mark", "goto"
    int start;
    int last = 0; // of ranges; where a go-to goes
    int track = 2;
    int times = -1; // of a go-to
};

class Timeline : public testing::Test {
protected:
    Timeline() {
        RegisterEngine();
        RegisterSequencer();
        Clock::UseFixedSteps(0.1, {});
    }
    ~Timeline() override {
        Scene::Clear();
        Clock::UseRealTime();
        told.clear();
        Log::SetEnabled(true);
        Log::ForgetErrors();
    }

    template <class T> static T& Add(OrrinSequence& sequence, int start, int track) {
        T& event = sequence.GetObject().template AddComponent<T>();
        event.startFrame = start;
        event.trackIndex = track;
        sequence.sortedEvents.push_back(&event);
        return event;
    }

    /// Ten frames of 0.1 s.
    static OrrinSequence& Make(const std::vector<Entry>& entries, bool loop = false) {
        SceneObject& object = SceneObject::Create("Timeline");
        object.SetActive(false);
        OrrinSequence& sequence = object.AddComponent<OrrinSequence>();
        sequence.customName = "Timeline";
        sequence.duration = 1;
        sequence.fps = 10;
        sequence.loop = loop;
        for (int i = 0; i < 5; ++i) sequence.sortedTrackGroups.push_back(&object.AddComponent<OrrinTrackGroup>());
        for (const Entry& entry : entries) AddEntry(sequence, entry);
        auto byStart = [](auto& event) { return event->startFrame; };
        std::ranges::stable_sort(sequence.sortedEvents, {}, byStart);
        std::ranges::stable_sort(sequence.sortedBookmarks, {}, byStart);
        sequence.onEndDelegate.Add([](OrrinSequence&) { Tell("end"); });
        object.SetActive(true);
        return sequence;
    }

    static void AddEntry(OrrinSequence& sequence, const Entry& entry) {
        using Kind = OrrinBookmarkEvent::EOrrinBookmarkType;
        static const std::map<std::string, Kind> bookmarks{
            {"mark", Kind::Ignore}, {"pause", Kind::Pause}, {"stop", Kind::Stop}, {"loop", Kind::Loop}};
        const std::string what = entry.what;
        if (auto kind = bookmarks.find(what); kind != bookmarks.end()) {
            auto& bookmark = Add<OrrinBookmarkEvent>(sequence, entry.start, entry.track);
            bookmark.bookmarkType = kind->second;
            bookmark.bookmarkName = what;
            sequence.sortedBookmarks.push_back(&bookmark);
        } else if (what == "goto") {
            auto& event = Add<OrrinGoToEvent>(sequence, entry.start, entry.track);
            event.frameToJumpTo = entry.last;
            event.loopCount = entry.times;
        } else if (what == "barrier" || std::islower(what[0])) {
            auto& event = Add<LoggedTrigger>(sequence, entry.start, what == "barrier" ? 0 : entry.track);
            event.name = what;
            event.barrier = what == "barrier";
        } else {
            auto& event = Add<LoggedRange>(sequence, entry.start, entry.track);
            event.name = what;
            event.lastFrame = entry.last;
        }
    }

    template <class T> static T& Find(OrrinSequence& sequence, std::string_view name) {
        for (T* event : sequence.GetObject().GetComponents<T>())
            if (event->name == name) return *event;
        throw Error("no such event");
    }

    static std::string Told() { return std::exchange(told, {}); }
    /// "/" stands between updates.
    static void Update(OrrinSequence& sequence, std::initializer_list<double> steps) {
        for (double step : steps) {
            sequence.CustomUpdate(step);
            Tell("/");
        }
    }
};

TEST_F(Timeline, CallsInOrder) {
    using Steps = std::function<void(OrrinSequence&)>;
    auto play = [](std::initializer_list<double> steps) -> Steps {
        return [steps = std::vector<double>(steps)](OrrinSequence& s) {
            s.Play(true, false);
            for (double step : steps) Update(s, {step});
        };
    };
    struct {
        const char* name;
        std::vector<Entry> entries;
        bool loop;
        Steps steps;
        const char* expected;
    } cases[] = {
        {"frame by frame",
         {{"a", 1}, {"C", 1, 2, 4}},
         false,
         play({0.1, 0.1, 0.1, 0.1}),
         "/ a1 C[1 C1 / C2 / C3 C]3 /"},
        {"twice a frame", {{"a", 0}, {"C", 0, 0, 4}}, false, play({0.05, 0.05, 0.05}), "a0 C[0 C0 / C0.5 / C1 C]1 /"},
        {"frames skipped in one update",
         {{"a", 1}, {"b", 3}, {"C", 2, 3, 4}, {"D", 4, 8, 4}},
         false,
         play({0.5, 0.1}),
         "/ a1 C[2 b3 C4 C]4 D[4 D5 /"},
        {"jump back ends what it leaves, in track order",
         {{"a", 1}, {"C", 3, 8, 8}, {"D", 2, 8, 4}, {"E", 0, 9, 6}},
         false,
         [](OrrinSequence& s) {
             s.Play(true, false);
             Update(s, {0.4, 0.1});
             Told();
             s.JumpToFrame(1);
             Update(s, {0.1});
         },
         "D4 D]4 C4 C]4 a1 E1 /"},
        {"pause bookmark and resume",
         {{"a", 2}, {"pause", 2, 0, 4}, {"b", 2, 0, 6}, {"C", 1, 5, 8}},
         false,
         [](OrrinSequence& s) {
             s.Play(true, false);
             Update(s, {0.1, 0.1, 0.1, 0.1});
             s.Resume();
             Update(s, {0.1, 0.1});
         },
         "/ C[1 C1 / a2 C2 C|2 end / / b2 C>2 C2 / C3 /"},
        {"a pause between updates goes through its frame again",
         {{"a", 1}, {"C", 1, 5, 4}},
         false,
         [](OrrinSequence& s) {
             s.Play(true, false);
             Update(s, {0.1, 0.05});
             s.Pause();
             s.Stop(); // it doesn't play
             s.Resume();
             Update(s, {0.05});
         },
         "/ a1 C[1 C1 / C1 C|1 end a1 C>1 C1.5 /"},
        {"a call after what goes on is up to date",
         {{"barrier", 2}, {"C", 1, 5, 4}, {"D", 2, 5, 6}},
         false,
         play({0.2, 0.1}),
         "/ C[1 C2 D[2 D2 barrier2 C2 D2 /"},
        {"instant play",
         {{"a", 0}, {"C", 2, 4}, {"D", 8, 20}, {"b", 9}},
         false,
         [](OrrinSequence& s) {
             s.Play(true, true);
             EXPECT_EQ(s.CurrentTime(), 0);
         },
         "a0 C[2 C5 C]5 D[8 b9 end D10 D]10"},
        {"loop at the end",
         {{"a", 0}, {"C", 9, 20}},
         true,
         play({0.95, 0.1, 0.1, 0.1}),
         "a0 / C[9 C9.5 / C10 C]10 / a0 /"},
        {"the end",
         {{"C", 9, 9}},
         false,
         [](OrrinSequence& s) {
             s.onEndDelegate.Add([](OrrinSequence& at) { EXPECT_EQ(at.CurrentTime(), 1); });
             s.Play(true, false);
             Update(s, {1, 0.1, 0.1});
         },
         "/ C[9 C10 C]10 end / /"},
        {"stop bookmark",
         {{"a", 3}, {"stop", 3, 0, 4}, {"b", 3, 0, 6}, {"C", 1, 5, 8}},
         false,
         play({0.3, 0.1, 0.1}),
         "/ C[1 a3 C3 C]3 end / /"},
        {"go-to, twice a play",
         {{"a", 1}, {"goto", 2, 1, 2, 2}, {"b", 3}},
         false,
         play({0.35, 0.1, 0.1, 0.1}),
         "/ a1 a1 a1 / / b3 /"},
        {"a jump lands on its frame, though steps add up to a little less than they should",
         {{"a", 2}, {"goto", 8, 3}},
         false,
         [](OrrinSequence& s) {
             s.Play(true, false);
             for (int i = 0; i < 15; ++i) s.CustomUpdate(0.1);
         },
         "a2"},
        {"loop to the mark before",
         {{"a", 0}, {"mark", 1, 0, 4}, {"b", 1, 0, 6}, {"loop", 2}},
         false,
         play({0.2, 0.1, 0.1}),
         "a0 / b1 b1 / b1 /"},
        {"from a bookmark, which doesn't act itself",
         {{"a", 1}, {"pause", 3}, {"b", 3, 0, 4}},
         false,
         [](OrrinSequence& s) {
             s.Play("pause", false);
             Update(s, {0.1, 0.1});
         },
         "b3 / /"},
    };
    for (auto& [name, entries, loop, steps, expected] : cases) {
        SCOPED_TRACE(name);
        OrrinSequence& sequence = Make(entries, loop);
        steps(sequence);
        EXPECT_EQ(Told(), expected);
        DestroyNow(&sequence.GetObject());
        Told();
    }
    EXPECT_EQ(OrrinOverseer::GetUsed().triggerPoints, 0);
    EXPECT_EQ(OrrinOverseer::GetUsed().triggerPointLists, 0);
    EXPECT_EQ(OrrinOverseer::GetUsed().ignoredEventEntries, 0);
}

TEST_F(Timeline, WhoHearsOfTheEndMayPlayOn) {
    OrrinSequence& sequence = Make({{"a", 0}, {"mark", 5}, {"b", 5}});
    sequence.onEndDelegate.Assign([](OrrinSequence& s) { s.Play("mark", false); });
    for (bool instant : {false, true}) {
        sequence.Play(true, instant);
        Update(sequence, {1, 0.1});
        Told();
        EXPECT_TRUE(sequence.Playing());
        Update(sequence, {0.1});
        EXPECT_EQ(sequence.GetCurrentFrame(), 6);
    }
}

TEST_F(Timeline, TheLastOfSeveralJumpsCounts) {
    OrrinSequence& sequence = Make({{"a", 5}, {"b", 8}});
    Find<LoggedTrigger>(sequence, "a").react = [&] {
        sequence.JumpToFrame(0);
        sequence.JumpToFrame(8);
    };
    sequence.Play(true, false);
    Update(sequence, {0.5, 0.1});
    EXPECT_EQ(Told(), "/ a5 b8 /");

    // What a jump ends jumps on, and an instant play still goes to the end.
    OrrinSequence& chained = Make({{"goto", 2, 5}, {"C", 0, 3, 4}, {"b", 8}});
    Find<LoggedRange>(chained, "C").react = [&] { chained.JumpToFrame(7); };
    chained.Play(true, true);
    EXPECT_EQ(Told(), "C[0 C2 C]2 b8 end");
}

TEST_F(Timeline, AnErrorEndsItsEventAlone) {
    Log::SetEnabled(false);
    OrrinSequence& sequence = Make({{"a", 0}, {"C", 0, 1, 4}, {"b", 1, 0, 6}});
    Find<LoggedTrigger>(sequence, "a").react = [] { throw Error("a"); };
    Find<LoggedRange>(sequence, "C").react = [] { throw Error("C"); };
    for (int i = 0; i < 2; ++i) { // and both are there again the next time
        sequence.Play(true, false);
        Update(sequence, {0.1, 0.1, 0.1});
        EXPECT_EQ(Told(), "a0 C[0 C0 / b1 / C]2 /");
        sequence.Stop();
        Told();
    }
    EXPECT_EQ(Log::ErrorsSoFar().count, 4);
}

TEST_F(Timeline, EndlessJumpsStop) {
    Log::SetEnabled(false);
    OrrinSequence& sequence = Make({{"goto", 2, 2}});
    sequence.Play(true, false);
    Update(sequence, {0.2, 0.1});
    EXPECT_FALSE(sequence.Playing());
    EXPECT_EQ(Log::ErrorsSoFar().count, 1);
}

TEST_F(Timeline, PlaysOnlyWhereItMay) {
    OrrinSequence& sequence = Make({{"a", 0}});
    EXPECT_THROW(sequence.Play("nowhere", false), ArgumentError);
    sequence.GetObject().SetActive(false);
    sequence.Play(true, false);
    EXPECT_FALSE(sequence.Playing());
    sequence.Play(true, false, OrrinSequencePlayFlags::kPlayIfDisabled);
    EXPECT_TRUE(sequence.Playing());
    sequence.GetObject().SetActive(true);
    sequence.GetObject().SetActive(false); // without kPersistOnDisable
    EXPECT_FALSE(sequence.Playing());
    Told();
    sequence.Play(true, true);
    EXPECT_EQ(Told(), "a0 end");

    sequence.GetObject().SetActive(true);
    sequence.Play(true, false, OrrinSequencePlayFlags::kNone, 0.25); // waits first
    Update(sequence, {0.1, 0.1, 0.1});
    EXPECT_EQ(Told(), "/ / a0 /");
    EXPECT_NEAR(sequence.CurrentTime(), 0.15, 1e-9);
}

TEST_F(Timeline, FramesOfTimes) {
    OrrinSequence& sequence = Make({});
    SceneObject& object = SceneObject::Create("24");
    object.SetActive(false);
    OrrinSequence& film = object.AddComponent<OrrinSequence>();
    film.fps = 24;
    object.SetActive(true);
    EXPECT_EQ(film.GetFrameForTime(7 * (1.0 / 24)), 7); // 6.999999999999999 frames
    EXPECT_EQ(film.GetFrameForTime(0), 0);
    EXPECT_EQ(sequence.GetFrameForTime(0.19), 1);

    SceneObject& empty = SceneObject::Create("no frames"); // a mistake of content
    empty.SetActive(false);
    OrrinSequence& nothing = empty.AddComponent<OrrinSequence>();
    nothing.fps = 0;
    empty.SetActive(true);
    nothing.Play(true, false);
    Update(nothing, {0.1});
    EXPECT_FALSE(nothing.Playing());
}

TEST_F(Timeline, PlayingTakesNoMemory) {
    OrrinSequence& sequence = Make({{"mark", 2}, {"loop", 8}}, true);
    SceneObject& object = SceneObject::Create("quiet");
    object.SetActive(false);
    OrrinSequence& quiet = object.AddComponent<OrrinSequence>();
    quiet.sortedTrackGroups = sequence.sortedTrackGroups;
    for (int i = 0; i < 4; ++i) Add<QuietRange>(quiet, i, 2 * i).lastFrame = i + 5;
    quiet.loop = true;
    object.SetActive(true);
    auto playThrough = [&] {
        quiet.Play(true, false);
        sequence.Play("mark", false);
        for (int i = 0; i < 40; ++i) {
            quiet.CustomUpdate(0.07);
            sequence.CustomUpdate(0.07);
        }
        quiet.Pause();
        quiet.Resume();
        quiet.Stop();
    };
    playThrough();
    const uint64_t before = AllocationCount();
    playThrough();
    EXPECT_EQ(AllocationCount(), before);
    EXPECT_GT(quiet.GetObject().GetComponent<QuietRange>()->calls, 10);
}

TEST_F(Timeline, WaitingSequencesShareABudget) {
    std::vector<OrrinSequence*> waiting;
    for (int i = 0; i < 4; ++i) waiting.push_back(&Make({}));
    waiting[0]->customName = "often";
    for (int i = 0; i < 100; ++i) OrrinOverseer::RegisterSequencePlay(*waiting[0], true);
    waiting[1]->customName = "never";
    Frame::Run();
    EXPECT_EQ(OrrinOverseer::GetAllocatedWarmupFrames(*waiting[0], 10000), 500);
    EXPECT_EQ(OrrinOverseer::GetAllocatedWarmupFrames(*waiting[1], 10000), 167);
    EXPECT_EQ(OrrinOverseer::GetAllocatedWarmupFrames(*waiting[0], 10000), 500); // what crosses the limit isn't cut
    EXPECT_EQ(OrrinOverseer::GetAllocatedWarmupFrames(*waiting[1], 10000), 0);
}

}
