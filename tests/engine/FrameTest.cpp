/*
 * Checks the frame loop and what depends on it: the order of steps within a frame, jobs posted to
 * it or run on a pool, the memory that steady frames use, and the clocks. The tests of the Frames
 * fixture run on fixed time steps, so that their results repeat exactly, except where real time is
 * switched on. Scene, workers, log and clock are shared by the whole process, so the fixture puts
 * them back after each test.
 */
#include "engine/frame/Frame.h"

#include "engine/base/Allocations.h"
#include "engine/maths/Random.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

using namespace Engine;

namespace {

// Gives a frame the kinds of work that easily allocate: it switches another object on and off,
// moves its own, and keeps a coroutine going through four kinds of waiting.
struct Runner : Component {
    int frames = 0;
    Ref<SceneObject> pooled;
    void EachFrame() override {
        ++frames;
        if (pooled) pooled->SetActive(frames % 2 == 0);
    }
    void EachLateFrame() override { GetTransform().SetPosition(GetTransform().Position() + Forward); }
    void WhenStarted() override { StartRoutine(Wait()); }
    Routine Wait() {
        while (true) {
            co_await NextFrame();
            co_await Seconds(0.01f);
            co_await Until([&] { return frames % 3 == 0; });
            co_await EndOfFrame();
        }
    }
};

class Frames : public testing::Test {
protected:
    Frames() {
        Log::ForgetErrors(); // of earlier tests
        Clock::UseFixedSteps(1.0 / 60, DateTime(2020, 2, 29, 12));
    }
    ~Frames() override {
        Scene::Clear();
        Frame::StopWorkers();
        Clock::UseRealTime();
        Log::SetEnabled(true);
        Log::ForgetErrors();
    }
};

TEST_F(Frames, ModulesWorkInTheirSteps) {
    // Silences the log for the errors provoked here; they are still counted, which the checks
    // below rely on.
    Log::SetEnabled(false);
    std::string steps;
    // The steps have a fixed order whatever the order of adding: draw is added first and runs
    // last. Within one step, callbacks run in the order in which they were added.
    std::pair<CallbackList<>*, Callback<>> modules[] = {
        {&Frame::OnDraw(), [&] { steps += "draw "; }},
        {&Frame::OnPoses(),
         [&] {
             steps += "poses ";
             throw FormatError("a bad clip");
         }},
        {&Frame::OnPoses(), [&] { steps += "more "; }},
        {&Frame::OnCanvasesAboutToDraw(), [&] { steps += "canvases "; }},
        {&Frame::OnCollect(), [&] { steps += "collect "; }},
    };
    for (auto& [list, module] : modules) list->Add(module);
    // A job that is posted while posted jobs run waits for the next frame, so "again" is missing
    // after the first run and is all that the second one adds.
    Frame::Post([&] {
        steps += "posted ";
        Frame::Post([&] { steps += "again "; });
    });
    Frame::Run();
    // The callback that throws costs neither the others of its step nor the later steps; its error
    // is caught and counted.
    EXPECT_EQ(steps, "posted collect poses more canvases draw ");
    for (auto& [list, module] : modules) list->Remove(module);
    Frame::Run();
    EXPECT_THAT(steps, testing::EndsWith("draw again "));
    EXPECT_EQ(Log::ErrorsSoFar().count, 1);
    // A frame can't be run from inside another one. The attempt ends as a second counted error.
    Frame::Post([] { Frame::Run(); });
    Frame::Run();
    EXPECT_EQ(Log::ErrorsSoFar().count, 2);
}

/// What many jobs hand over within two frames, with random numbers of theirs.
std::string RunJobs() {
    Random::Seed(5);
    std::string results;
    auto hand = [&](std::string text) { Frame::Post([&results, text] { results += text + " "; }); };
    for (int i = 0; i < 20; ++i) {
        hand("m" + std::to_string(i));
        Frame::RunOnPool([=] {
            hand(std::to_string(i) + ":" + std::to_string(Random::Range(0, 1000)));
            if (i == 3) Frame::RunOnPool([=] { hand("nested:" + std::to_string(Random::Range(0, 1000))); });
            hand(std::to_string(i));
        });
    }
    Frame::Run();
    return results;
}

TEST_F(Frames, PoolJobsAreHandedOverInOrderOfPosting) {
    const std::string first = RunJobs();
    // What a job hands over takes the place where the job was started, not where it finished: all
    // of job 0 comes before m1, and the nested job of 3 comes before m4.
    EXPECT_THAT(first, testing::HasSubstr("m19 19:"));
    EXPECT_THAT(first, testing::ContainsRegex("^m0 0:[0-9]+ 0 m1 1:[0-9]+ 1 m2 .* 3 nested:[0-9]+ m4 "));
    Frame::StopWorkers();
    // The seed is the same, so even the random numbers must match, whichever workers do the jobs
    // this time.
    EXPECT_EQ(RunJobs(), first);
}

TEST_F(Frames, WorkersRunSideBySideInRealTime) {
    Clock::UseRealTime();
    std::mutex mutex;
    std::condition_variable met;
    int there = 0;
    for (int i = 0; i < 2; ++i)
        Frame::RunOnPool([&] { // each waits for the other
            std::unique_lock lock(mutex);
            ++there;
            met.notify_all();
            // Neither job gets past this line before both have counted themselves, so jobs run one
            // after the other would hang here.
            met.wait(lock, [&] { return there == 2; });
        });
    {
        std::unique_lock lock(mutex);
        met.wait(lock, [&] { return there == 2; });
    }
    Frame::StopWorkers(); // they still look at what stands here
}

TEST_F(Frames, SteadyOnesAllocateNothing) {
    for (int i = 0; i < 10; ++i) {
        SceneObject& object = SceneObject::Create("runner");
        SceneObject& pooled = SceneObject::Create("pooled", &object.GetTransform());
        pooled.AddComponent<Runner>();
        object.AddComponent<Runner>().pooled = &pooled;
    }
    int raised = 0;
    struct Listener : Object {
        int& raised;
        explicit Listener(int& raised) : raised(raised) {}
        void Hear() { ++raised; }
    } listener(raised);
    Frame::OnPoses().Add(&listener, &Listener::Hear);
    auto run = [] {
        for (int i = 0; i < 20; ++i) Frame::Run();
    };
    // The first 20 frames may allocate while lists and pools grow to their size; the count is
    // taken after them.
    run();
    const uint64_t before = AllocationCount();
    run();
    EXPECT_EQ(AllocationCount(), before);
    EXPECT_EQ(raised, 40);
    Frame::OnPoses().Remove(&listener, &Listener::Hear);
    // Shows that the counter does count, without which the equality above would prove nothing.
    auto counted = std::make_unique<int>(1);
    EXPECT_GT(AllocationCount(), before);
}

TEST_F(Frames, EveryClockRunsOnFixedSteps) {
    Stopwatch watch;
    watch.Start();
    for (int i = 0; i < 60; ++i) Frame::Run();
    EXPECT_FLOAT_EQ(Clock::FrameStep(), 1.0f / 60);
    EXPECT_FLOAT_EQ(Clock::SmoothFrameStep(), 1.0f / 60);
    EXPECT_EQ(Clock::FrameCount(), 60);
    EXPECT_EQ(watch.ElapsedMilliseconds(), 1000);
    watch.Stop();
    // An hour that passes outside of frames moves the date and the real time, 1 + 3600 = 3601
    // seconds. The stopped watch and the time summed over frames stay at 1 second.
    Clock::Advance({TimeSpan::PerHour});
    EXPECT_EQ(watch.ElapsedMilliseconds(), 1000);
    EXPECT_EQ(Clock::UtcNow(), DateTime(2020, 2, 29, 13, 0, 1));
    EXPECT_NEAR(Clock::RealSinceStart(), 3601, 1e-6);
    EXPECT_NEAR(Clock::SinceStart(), 1, 1e-6);
}

TEST(Clocks, ZoneOffsetKnowsDaylightSaving) {
    std::optional<std::string> zone;
    if (const char* set = std::getenv("TZ")) zone = set;
    // In this notation CET-1 means one hour ahead of UTC. Summer time lasts from the last Sunday
    // of March to the last of October, which gives 1 hour in January and 2 in July.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    EXPECT_EQ(Clock::ZoneOffset(DateTime(2021, 1, 15)).TotalHours(), 1);
    EXPECT_EQ(Clock::ZoneOffset(DateTime(2021, 7, 15)).TotalHours(), 2);
    // The zone belongs to the whole process, so the old one is put back, or removed if there was
    // none.
    zone ? setenv("TZ", zone->c_str(), 1) : unsetenv("TZ");
    tzset();
}

TEST(Clocks, ALongFrameCountsAsAThirdOfASecondAtMost) {
    Clock::UseRealTime();
    Clock::BeginFrame();
    Clock::BeginFrame();
    EXPECT_LE(Clock::FrameStep(), 1.0f / 3);
    EXPECT_GE(Clock::RealFrameStep(), 0);
}

}
