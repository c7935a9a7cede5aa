/*
 * Checks when components are called and in what order, by having them write each callback into one
 * shared text that the tests compare as a whole. Make builds objects carrying a Witness, the test
 * changes them or runs frames, and Told hands over the text and empties it, so each comparison
 * covers just what happened since the last one. A test can also act from inside a callback through
 * the shared reaction, which At sets for a single use. Both shared variables outlive a test, so
 * the fixture resets them.
 */
#include "engine/frame/Frame.h"
#include "engine/objects/SceneCalls.h"
#include "engine/time/Clock.h"

using namespace Engine;

namespace {

std::string told;
// Called by each Witness after it has written its callback; empty when a test needs no reaction.
std::function<void(Component&, std::string_view)> react;

/// Tells each callback it gets as "name.Callback".
struct Witness : Component {
    // The callback is written before the reaction runs, so whatever the reaction causes comes
    // after it, and a reaction that throws still leaves its trace. The reaction is copied first
    // because it may clear react while it runs, which would otherwise destroy the function and its
    // captures in the middle of the call.
    void Tell(const char* callback) {
        std::string text = Name() + "." + callback;
        told += told.empty() ? text : " " + text;
        if (auto reaction = react) reaction(*this, text);
    }
    void WhenCreated() override { Tell("Created"); }
    void WhenEnabled() override { Tell("Enabled"); }
    void WhenStarted() override { Tell("Started"); }
    void EachFrame() override { Tell("Frame"); }
    void EachLateFrame() override { Tell("Late"); }
    void WhenDisabled() override { Tell("Disabled"); }
    void WhenDestroyed() override { Tell("Destroyed"); }
    void WhenAppPaused(bool paused) override { Tell(paused ? "Paused" : "Resumed"); }
    void WhenAppQuits() override { Tell("Quits"); }
};
struct EarlyWitness : Witness {
    static constexpr int FrameOrder = FrameOrders::Sequences;
};

SceneObject& AddWitness(SceneObject& object) {
    object.AddComponent<Witness>();
    return object;
}
SceneObject& Make(const char* name, SceneObject* parent = nullptr) {
    return AddWitness(SceneObject::Create(name, parent ? &parent->GetTransform() : nullptr));
}
/// What happened since the last time.
std::string Told() { return std::exchange(told, {}); }

class LifeCycle : public testing::Test {
protected:
    ~LifeCycle() override {
        // This must come before the scene is cleared: clearing destroys the remaining objects, and
        // their callbacks could run a reaction whose captured locals ended with the test. The text
        // is emptied after clearing for the same reason, as those callbacks still write to it.
        react = nullptr;
        Scene::Clear();
        Clock::UseRealTime();
        told.clear();
        Log::SetEnabled(true);
        Log::ForgetErrors();
    }
};

TEST_F(LifeCycle, FromFirstFrameToLast) {
    SceneObject& a = Make("a");
    EXPECT_EQ(Told(), "a.Created a.Enabled");
    Frame::Run();
    EXPECT_EQ(Told(), "a.Started a.Frame a.Late");
    Frame::Run();
    EXPECT_EQ(Told(), "a.Frame a.Late");
    a.SetActive(false);
    // The object is inactive for this whole frame, so nothing stands between Disabled and Enabled
    // below, and coming back does not start it again.
    Frame::Run();
    a.SetActive(true);
    EXPECT_EQ(Told(), "a.Disabled a.Enabled");
    // Destroy only marks the object, so it still gets both callbacks of the next frame before it
    // goes.
    Destroy(&a);
    Frame::Run();
    EXPECT_EQ(Told(), "a.Frame a.Late a.Disabled a.Destroyed");
}

/// A tree a(b(c), d) outside the scene, put into it and changed.
struct TreeCase {
    const char* name;
    std::function<void(SceneObject& a, SceneObject& b, SceneObject& c)> before; // while it is loose
    std::function<void(SceneObject& a, SceneObject& b, SceneObject& c)> after;  // once it is in
    const char* expected;
};
class LifeCycleOfTrees : public LifeCycle, public testing::WithParamInterface<TreeCase> {};

TEST_P(LifeCycleOfTrees, TellInOrder) {
    SceneObject& a = AddWitness(SceneCalls::CreateLoose("a"));
    SceneObject &b = Make("b", &a), &c = Make("c", &b);
    Make("d", &a);
    EXPECT_TRUE(c.IsTemplate());
    if (GetParam().before) GetParam().before(a, b, c);
    // A loose tree is silent whatever is done to it; the callbacks wait until it enters the scene.
    EXPECT_EQ(Told(), "");
    SceneCalls::Enter(a, nullptr);
    if (GetParam().after) GetParam().after(a, b, c);
    EXPECT_EQ(Told(), GetParam().expected);
}

/// Does something at the first of these callbacks.
void At(std::string_view when, std::function<void(Component&)> act) {
    // The callback name is kept as a view, so it must outlive the reaction; the callers pass
    // literals. Clearing react before acting makes this happen once and keeps callbacks caused by
    // the action from coming back here.
    react = [when, act](Component& component, std::string_view callback) {
        if (callback != when) return;
        react = nullptr;
        act(component);
    };
}

// The cases share one rule: Created goes through the whole active tree, parents first, before the
// first Enabled. Changes made on the way count at once. A branch switched off during a.Created is
// skipped and gets both callbacks when it is switched on later, while a child added to the active
// root gets both immediately, ahead of b.Created.
INSTANTIATE_TEST_SUITE_P(
    , LifeCycleOfTrees,
    testing::ValuesIn(std::vector<TreeCase>{
        {"Whole", {}, {}, "a.Created b.Created c.Created d.Created a.Enabled b.Enabled c.Enabled d.Enabled"},
        {"InactiveRootThenActivated", [](auto& a, auto&, auto&) { a.SetActive(false); },
         [](auto& a, auto&, auto&) {
             // The dash marks the moment of activation; with nothing before it, entering with an
             // inactive root was silent.
             told += "-";
             a.SetActive(true);
         },
         "- a.Created b.Created c.Created d.Created a.Enabled b.Enabled c.Enabled d.Enabled"},
        {"InactiveBranch",
         [](auto&, auto& b, auto&) { b.SetActive(false); },
         {},
         "a.Created d.Created a.Enabled d.Enabled"},
        {"DisabledComponentIsCreated",
         [](auto&, auto& b, auto&) { b.template GetComponent<Witness>()->SetEnabled(false); },
         [](auto&, auto& b, auto&) { b.template GetComponent<Witness>()->SetEnabled(true); },
         "a.Created b.Created c.Created d.Created a.Enabled c.Enabled d.Enabled b.Enabled"},
        {"BranchSwitchedOffByFirstCallback",
         [](auto&, auto& b, auto&) { At("a.Created", [&](Component&) { b.SetActive(false); }); },
         [](auto&, auto& b, auto&) { b.SetActive(true); },
         "a.Created d.Created a.Enabled d.Enabled b.Created c.Created b.Enabled c.Enabled"},
        {"BranchDestroyedByFirstCallback",
         [](auto&, auto& b, auto&) { At("a.Enabled", [&](Component&) { DestroyNow(&b); }); },
         {},
         "a.Created b.Created c.Created d.Created a.Enabled b.Destroyed c.Destroyed d.Enabled"},
        {"ChildAddedByFirstCallback",
         [](auto& a, auto&, auto&) { At("a.Created", [&](Component&) { Make("new", &a); }); },
         {},
         "a.Created new.Created new.Enabled b.Created c.Created d.Created a.Enabled b.Enabled c.Enabled d.Enabled"},
        {"SwitchedOffAndOnByOwnCallback",
         [](auto&, auto&, auto& c) {
             At("c.Enabled", [&](Component&) {
                 c.SetActive(false);
                 c.SetActive(true);
             });
         },
         {},
         "a.Created b.Created c.Created d.Created a.Enabled b.Enabled c.Enabled c.Disabled c.Enabled d.Enabled"},
        {"RootDestroysItself",
         [](auto&, auto&, auto&) {
             // Only a and b were created by now, so only they are told of the destruction, and
             // without Disabled, since neither was enabled.
             At("b.Created", [](Component& b) { DestroyNow(&b.GetTransform().Root().GetObject()); });
         },
         {},
         "a.Created b.Created a.Destroyed b.Destroyed"},
        {"MovedBelowInactive",
         {},
         [](SceneObject&, SceneObject& b, SceneObject& c) {
             SceneObject& off = SceneObject::Create("off");
             off.SetActive(false);
             // Drops the callbacks of entering, so that the expected text holds just the two
             // moves. The object named off has no Witness and adds nothing.
             Told();
             b.GetTransform().SetParent(&off.GetTransform());
             c.GetTransform().SetParent(nullptr);
         },
         "b.Disabled c.Disabled c.Enabled"},
    }),
    [](auto& info) { return info.param.name; });

TEST_F(LifeCycle, OrderOfAFrame) {
    Make("a");
    Make("b").AddComponent<EarlyWitness>();
    Told();
    Frame::Run();
    // The early witness of b goes first in each round, then the plain ones by age. Both witnesses
    // of b write the same name.
    EXPECT_EQ(Told(), "b.Started a.Started b.Started b.Frame a.Frame b.Frame b.Late a.Late b.Late");

    // What is made in a frame starts before the late callbacks, and keeps its place by age when it comes back.
    At("a.Frame", [](Component& a) {
        // c is enabled before a returns, so if the order followed the time of enabling, a.Late
        // would come last. It keeps its place ahead of b and c instead.
        a.GetObject().SetActive(false);
        Make("c");
        a.GetObject().SetActive(true);
    });
    Frame::Run();
    EXPECT_EQ(Told(),
              "b.Frame a.Frame a.Disabled c.Created c.Enabled a.Enabled b.Frame c.Started b.Late a.Late b.Late c.Late");
}

TEST_F(LifeCycle, CallbackThatThrowsRunsAgain) {
    Log::SetEnabled(false);
    Make("dialog");
    Make("other");
    react = [](Component& component, std::string_view) {
        if (component.Name() == "dialog") Ref<Object>()->Name();
    };
    Frame::Run();
    Told();
    Frame::Run();
    EXPECT_EQ(Told(), "dialog.Frame other.Frame dialog.Late other.Late");
    // Three errors come from Started, Frame and Late in the first frame and two from the second.
    // They are counted although the log is switched off.
    EXPECT_EQ(Log::ErrorsSoFar().count, 5);
    EXPECT_EQ(Log::ErrorsSoFar().first[0], "Engine::NullReferenceError: an empty reference was used");
}

TEST_F(LifeCycle, DestroyedObjectsAreWholeUntilTheEndOfTheFrameAndNeverDrawn) {
    Clock::UseFixedSteps(0.02, DateTime::UnixStart);
    Ref<SceneObject> ship = &Make("ship");
    Ref<Witness> witness = ship->GetComponent<Witness>();
    Frame::Run();
    Told();
    bool seen = false;
    CallbackList<>& draw = Frame::OnDraw();
    // Drawing comes after the destruction at the end of the frame, so the reference is already
    // empty when this runs.
    Callback<> look = [&] { seen |= bool(ship); };
    draw.Add(look);
    At("ship.Frame", [](Component& ship) { Destroy(&ship.GetObject()); });
    Frame::Run();
    draw.Remove(look);
    EXPECT_EQ(Told(), "ship.Frame ship.Late ship.Disabled ship.Destroyed");
    EXPECT_FALSE(seen);
    EXPECT_FALSE(witness);

    Ref<SceneObject> spark = &SceneObject::Create("spark");
    Destroy(spark, 0.05f);
    // With fixed steps of 0.02 two frames reach 0.04, short of the delay of 0.05, and the third
    // reaches 0.06.
    Frame::Run();
    Frame::Run();
    EXPECT_TRUE(spark);
    Frame::Run();
    EXPECT_FALSE(spark);
    EXPECT_THROW(Destroy(&SceneObject::Create("x").GetTransform()), InvalidOperationError);
}

TEST_F(LifeCycle, OneComponentGoesAlone) {
    SceneObject& a = Make("a");
    a.AddComponent<EarlyWitness>();
    Told();
    DestroyNow(a.GetComponent<EarlyWitness>());
    EXPECT_EQ(Told(), "a.Disabled a.Destroyed");
    // The plain Witness and the transform remain.
    EXPECT_EQ(a.Components().size(), 2u);
}

TEST_F(LifeCycle, NoticesReachActiveComponents) {
    Make("a");
    Make("off").SetActive(false);
    Told();
    Frame::PauseApp(true);
    Frame::PauseApp(true);
    Frame::PauseApp(false);
    // Quitting tells of a pause first, which the last call then ends. The repeated pause above is
    // told once.
    Frame::QuitApp();
    Frame::PauseApp(false);
    EXPECT_EQ(Told(), "a.Paused a.Resumed a.Paused a.Quits a.Resumed");
}

TEST_F(LifeCycle, ScenesComeAndGo) {
    SceneObject& kept = Make("kept");
    Scene::Load("hub");
    Make("hall");
    // Keeping it after the load of hub is still in time, as no frame has run since.
    Scene::Keep(kept);
    std::string notices;
    Callback<const Scene::LoadedNotice&> listen = [&](const Scene::LoadedNotice& notice) {
        notices += notice.scene->Name() + std::to_string(notice.scene->BuildIndex()) + (notice.additive ? "+ " : " ");
    };
    Scene::OnLoaded().Add(listen);
    // Indices are compared relative to this one, as scenes loaded by earlier tests may have moved
    // the count.
    const int hub = Scene::Active().BuildIndex();
    auto source = SceneCalls::SetSceneSource([](const std::string& name) { Make((name + "Root").c_str()); });
    Scene& news = Scene::Load("news", true);
    EXPECT_EQ(news.Roots()[0]->Name(), "newsRoot");
    EXPECT_EQ(Scene::Active().Name(), "hub");
    Told();
    Scene::Unload("news");
    Frame::Run();
    Scene::Load("run");
    Frame::Run();
    SceneCalls::SetSceneSource(source);
    Scene::OnLoaded().Remove(listen);
    EXPECT_THAT(Told(), testing::HasSubstr("newsRoot.Destroyed"));
    EXPECT_EQ(SceneObject::Find("hall"), nullptr);
    EXPECT_EQ(SceneObject::Find("kept"), &kept);
    EXPECT_EQ(notices, "news" + std::to_string(hub + 1) + "+ run" + std::to_string(hub + 2) + " ");
}

TEST_F(LifeCycle, FindsByNameAndPath) {
    // Each initialiser is complete before the next begins, so a child can name its parent in the
    // same declaration.
    SceneObject &dialog = Make("Dialog"), &canvas = Make("Canvas", &dialog), &title = Make("Title", &canvas);
    EXPECT_EQ(SceneObject::Find("Title"), &title);
    EXPECT_EQ(SceneObject::Find("/Dialog/Canvas"), &canvas);
    EXPECT_EQ(SceneObject::Find("Canvas/Title"), nullptr);
    canvas.SetActive(false);
    EXPECT_EQ(SceneObject::Find("Title"), nullptr);
    EXPECT_EQ(dialog.GetTransform().Find("Canvas/Title"), &title.GetTransform());
    // Inactive children count unless false is passed; with Canvas off, only Dialog is left then.
    EXPECT_EQ(dialog.GetComponentsInChildren<Witness>().size(), 3u);
    EXPECT_EQ(dialog.GetComponentsInChildren<Witness>(false).size(), 1u);
    EXPECT_EQ(title.GetComponentInParent<Witness>()->Name(), "Title");
}

}
