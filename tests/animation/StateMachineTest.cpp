/*
 * Drives animation state machines written as short JSON and compares their states, events and the
 * x of one arm with sums done by hand. Start loads a machine, makes an instance and updates it by
 * 0 seconds, which enters its first states. Step then lets time pass, samples the player and reads
 * the arm. The clips lie 10 apart in x, so a blended x tells which clips share the pose and by how
 * much. Geometry, preloading and the content checker are tested without a running machine.
 */
#include <filesystem>

#include "animation/AnimationStateMachineHelper.h"
#include "animation/machine/Geometry.h"
#include "app/Register.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/ContentCheck.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"

using namespace Engine;
using namespace Brenvik::Velmora;
using testing::HasSubstr;

namespace {

// The JSON names these calls in its events. Hear records a mark; the other three change the
// machine while it is still in the middle of raising the event.
struct EventListener : Component {
    std::string heard;
    void Hear(std::string what) { heard += what; }
    void StartOver() { GetComponent<AnimationStateMachine>()->Reset(); }
    void SwitchOff() { GetObject().SetActive(false); }
    void LetGo() { GetComponent<AnimationStateMachine>()->SetTargetAnimation(nullptr); }
};

/// A clip that moves the arm from x = `from` to `from` + 1.
std::string ClipFile(int from, int seconds) {
    // Two keys, with x running evenly between them: test/a is at 10.5 after 0.5 s, and test/c, 3 s
    // long, at 30 + 2/3 after 2 s.
    const Json values = Json::Array({Json::Array({from, 0, 0, 0}), Json::Array({from + 1, 0, 0, 0})});
    const Json track = Json::Object({{"path", "arm"}, {"times", Json::Array({0, seconds})}, {"values", values}});
    return Json::Object({{"type", "Clip"}, {"tracks", Json::Array({track})}}).ToText();
}

class StateMachineTest : public testing::Test {
protected:
    StateMachineTest() {
        RegisterGame();
        if (!FindType(typeid(EventListener)))
            Class<EventListener, Component>("EventListener")
                .Call("Hear", &EventListener::Hear)
                .Call("StartOver", &EventListener::StartOver)
                .Call("SwitchOff", &EventListener::SwitchOff)
                .Call("LetGo", &EventListener::LetGo);
        Content::Open("content");
        Content::AddFile("test/a.json", ClipFile(10, 1));
        Content::AddFile("test/b.json", ClipFile(20, 1));
        Content::AddFile("test/c.json", ClipFile(30, 3));
        // Events of the clip itself, beside those of the state that plays it: { at its start, c at
        // 1 s, } at its end.
        Content::AddFile("test/c.animevent.json", R"({"type": "AnimationClipEvent",
            "enter": [["Hear", "{"]], "at": [1, "Hear", "c"], "exit": [["Hear", "}"]]})");
    }
    ~StateMachineTest() override {
        Scene::Clear();
        Content::Close();
    }

    // The text in `more` goes right in front of "layers", so unless it is empty it has to end with
    // a comma.
    static AnimationStateMachine* Read(const std::string& layers, const std::string& more = "") {
        static int count = 0;
        const std::string path = "test/machine" + std::to_string(++count);
        Content::AddFile(path + ".json", R"({"children": [{"name": "arm"}], "ClipPlayer": {}, "EventListener": {},
            "AnimationStateMachine": {"targetAnimation": ".", "updateTime": false, "updateIfPaused": false,
                "enums": {"Mood": ["Calm", "Wild"]},
                "parameters": {"Go": "trigger", "Other": "trigger", "N": "int", "X": "float", "Y": "float", "Mood": "Mood"},
                )" + more + R"("layers": )" + layers +
                                             "}}");
        return Content::Load<AnimationStateMachine>(path);
    }
    void Start(const std::string& layers, const std::string& more = "") {
        machine = &Instantiate(*Read(layers, more));
        machine->CustomUpdate(0);
    }
    void StartStates(const std::string& states) { Start(R"({"Base": {"states": )" + states + "}}"); }

    int Index(const char* name) const { return machine->FindParameterIndex(name); }
    std::string State(int layer = 0) const { return machine->layers[layer].currentState->name; }
    std::string& Heard() const { return machine->GetComponent<EventListener>()->heard; }
    /// Where the arm is after a step.
    float Step(float seconds) {
        machine->CustomUpdate(seconds);
        machine->GetTargetAnimation()->Sample();
        return machine->GetTransform().Child(0).LocalPosition().x;
    }

    Ref<AnimationStateMachine> machine;
};

TEST_F(StateMachineTest, ACrossFadeStartsAtOnceAndItsStateInTheNextUpdate) {
    StartStates(R"({"A": {"clip": "test/a", "go": "Go -> B in 0.4"}, "B": {"clip": "test/b"}})");
    EXPECT_FLOAT_EQ(Step(0.5f), 10.5f);
    machine->SetBoolTriggerParameter(Index("Go"));
    Step(0);
    EXPECT_EQ(State(), "A") << "while paused";
    // The fade counts this step, 0.1 of 0.4 s, so B has a quarter of the weight. The clips haven't
    // moved yet: A is at 10.5 and B at 20. From the next step on they move too.
    EXPECT_FLOAT_EQ(Step(0.1f), 0.75f * 10.5f + 0.25f * 20);
    EXPECT_FLOAT_EQ(Step(0.1f), 0.5f * 10.6f + 0.5f * 20.1f);
    EXPECT_FLOAT_EQ(Step(5), 21) << "and holds its last pose";
    EXPECT_EQ(machine->layers[0].previousState, nullptr);
}

TEST_F(StateMachineTest, AnAtomicFadeBlocksAndASwitchKeepsTheLongerFade) {
    StartStates(R"({"A": {"clip": "test/a", "go": {"go": "Go -> S in 1", "atomic": true, "updateTime": false}},
                    "S": {"switch": true, "go": "-> B in 0.1"},
                    "B": {"clip": "test/b", "go": "-> C"}, "C": {}})");
    machine->SetBoolTriggerParameter(Index("Go"));
    Step(0.25f);
    // The way leads through the switch S, with fades of 1 s and 0.1 s, and the longer one counts:
    // after 0.5 s it is halfway.
    EXPECT_FLOAT_EQ(Step(0.25f), 0.5f * 10.25f + 0.5f * 20) << "B stands still while it fades in";
    Step(0.5f);
    // B has an open way to C, but the atomic fade holds it back until the update after its full
    // second.
    EXPECT_EQ(State(), "B");
    Step(0.1f);
    EXPECT_EQ(State(), "C");
}

TEST_F(StateMachineTest, EveryLayerSeesATriggerAndOnlyTestedTriggersAreCleared) {
    Start(R"({"One": {"any": "Go, N == 2, Mood == Wild -> B", "states": {"A": {}, "B": {}}},
              "Two": {"any": "Go, N has 1, X < Y -> B", "states": {"A": {}, "B": {}}}})");
    // These values meet the conditions of both layers: Wild is 1 in Mood, N = 2 has bit 1 set, and
    // X is still 0, below Y = 1.
    for (const char* name : {"Go", "Other", "Mood"}) machine->SetIntParameter(Index(name), 1);
    machine->SetIntParameter(Index("N"), 2);
    machine->SetFloatParameter(Index("Y"), 1);
    machine->SetIntParameter(Index("Missing"), 1);
    Step(0.1f);
    EXPECT_EQ(State(0) + State(1), "BB");
    // Go was tested and is cleared once both layers have seen it, Other stands in no condition and
    // stays set, and N is no trigger.
    EXPECT_FALSE(machine->GetBoolParameter(Index("Go")));
    EXPECT_TRUE(machine->GetBoolParameter(Index("Other")));
    EXPECT_EQ(machine->GetIntParameter(Index("N")), 2);
}

TEST_F(StateMachineTest, LoopsWrapAndRaiseTheirEventsOncePerRound) {
    StartStates(R"({"A": {"clip": "test/a", "loop": true, "at": [[0.9, "Hear", "z"], [0, "Hear", "a"]]}})");
    // Entering A with an update of 0 seconds doesn't raise the event at time 0; that waits for the
    // first step that takes time.
    EXPECT_EQ(Heard(), "");
    Step(0.8f);
    // From 0.8 to 1.2 s the loop passes 0.9 and then its new start, which adds z and a and leaves
    // the clip at 0.2 s.
    EXPECT_FLOAT_EQ(Step(0.4f), 10.2f);
    EXPECT_EQ(Heard(), "aza");
    // Parameter 0 holds the time in the state and doesn't wrap with the loop: 0.8 + 0.4.
    EXPECT_FLOAT_EQ(machine->GetFloatParameter(0), 1.2f);
}

TEST_F(StateMachineTest, EventsOfClipsStatesAndTransitionsComeInOrder) {
    StartStates(R"({"C": {"clip": "test/c", "enter": [["Hear", "<"]], "exit": [["Hear", ">"]],
                          "go": {"go": "time > 0.5 -> C in 1", "before": [["Hear", "1"]], "after": [["Hear", "2"]]}}})");
    Step(2);
    EXPECT_EQ(std::exchange(Heard(), ""), "<{c");
    // The fade is at 0.5 of 1 s; the leaving clip stands at 2 of its 3 s, the arriving one at its
    // start.
    EXPECT_FLOAT_EQ(Step(0.5f), 0.5f * (30 + 2.0f / 3) + 0.5f * 30) << "one clip plays twice at once";
    // First the clip and the state that end, then the state that begins, the transition's
    // "before", the clip's start and the transition's "after".
    EXPECT_EQ(std::exchange(Heard(), ""), "}><1{2");
    machine->Reset();
    EXPECT_EQ(Heard(), "}>");
}

TEST_F(StateMachineTest, AnEventMayResetItsOwnMachine) {
    for (const char* event : {R"("at": [0.1, "StartOver"])", R"("exit": "StartOver")", R"("enter": "StartOver")"}) {
        StartStates(R"({"A": {"clip": "test/a", "go": "Go -> B in 0.5"},
                        "B": {"clip": "test/b", "go": "end -> A in 0.5", )" +
                    std::string(event) + "}}");
        machine->SetBoolTriggerParameter(Index("Go"));
        // Twelve steps make 3 s, enough for the fade to B, its clip and the reset. With Go used
        // up, one more step must find clip a alone at its end, 11; a leftover fade would pull x
        // towards 20.
        for (int i = 0; i < 12; ++i) Step(0.25f);
        EXPECT_FLOAT_EQ(Step(0.25f), 11) << event;
    }
}

TEST_F(StateMachineTest, AResetOnTheWayOutEndsTheTransition) {
    StartStates(R"({"A": {"go": "Go -> B"}, "B": {"clip": "test/b", "exit": "StartOver", "go": "end -> C"}, "C": {}})");
    machine->SetBoolTriggerParameter(Index("Go"));
    // The first step enters B, the second brings its clip of 1 s to the end, and the third leaves
    // it. B's exit resets the machine to A, so the transition mustn't carry on to C.
    for (int i = 0; i < 3; ++i) Step(1);
    EXPECT_EQ(State(), "A");
}

TEST_F(StateMachineTest, NothingStartsAfterAnEventHasPutItsMachineAway) {
    for (const std::string events : {R"(["SwitchOff"])", R"(["StartOver", "LetGo"])", R"(["LetGo"])"})
        for (const bool onExit : {false, true}) {
            const std::string exit = onExit ? events : "[]";
            const std::string enter = onExit ? "[]" : events;
            StartStates(R"({"A": {"clip": "test/a", "go": "Go -> B", "exit": )" + exit +
                        R"(}, "B": {"clip": "test/b", "enter": )" + enter + "}}");
            // Held from the start, because after LetGo the machine has no player to ask.
            const ClipPlayer& player = *machine->GetTargetAnimation();
            machine->SetBoolTriggerParameter(Index("Go"));
            EXPECT_NO_THROW(machine->CustomUpdate(0.1f)) << events;
            EXPECT_FALSE(player.IsPlaying()) << events;
        }
}

TEST_F(StateMachineTest, AnUpdateFromWithinAChangeOfStateIsSkipped) {
    Start(R"({"Base": {"any": "Go -> A", "states": {"A": {"enter": [["Hear", "a"]]}}}})");
    // Both callbacks come in the middle of the change. An update that ran there could meet Go
    // still set and enter A once more.
    machine->callbacks.onPreStateChangeEvent.Add([&](int, int, int) { machine->CustomUpdate(0.1f); });
    machine->callbacks.onPostStateChangeEvent.Add([&](int, int, int) { machine->CustomUpdate(0.1f); });
    machine->SetBoolTriggerParameter(Index("Go"));
    Step(0.1f);
    EXPECT_EQ(Heard(), "aa");
}

TEST_F(StateMachineTest, AStateStopsWhatThePlayerPlayedInItsLayer) {
    StartStates(R"({"A": {"clip": "test/a"}})");
    // After the reset the player gets a clip behind the machine's back. The step enters A again,
    // which has to stop that clip for x to be 10.
    machine->Reset();
    machine->GetTargetAnimation()->Add(*Content::Load<Clip>("test/b"), "own");
    machine->GetTargetAnimation()->Play("own");
    EXPECT_FLOAT_EQ(Step(0.1f), 10);
}

TEST_F(StateMachineTest, BlendTreesShareTheWeightAndTheLength) {
    struct Case {
        float x, y, line, area;
    };
    // On the line, x beyond either end counts as that end. In the area the nearest place of the
    // triangle counts: (1.5, 0) gives corner b, 20, and (5, 5) the middle between b and c, 25.
    // Inside, (0.2, 0.3) gives 0.5 * 10 + 0.2 * 20 + 0.3 * 30 = 18.
    for (const Case at :
         {Case{-1, 0, 10, 10}, {0.5f, 0, 15, 15}, {1.5f, 0, 25, 20}, {5, 5, 30, 25}, {0.2f, 0.3f, 12, 18}})
        for (const bool isArea : {false, true}) {
            StartStates(
                isArea ? R"({"A": {"blend": {"x": "X", "y": "Y", "areas": [[0, 1, 2]],
                                           "points": [["test/a", 0, 0], ["test/b", 1, 0], ["test/c", 0, 1]]}}})"
                       : R"({"A": {"blend": {"x": "X", "points": [["test/a", 0], ["test/b", 1], ["test/c", 2]]}}})");
            machine->SetFloatParameter(Index("X"), at.x);
            machine->SetFloatParameter(Index("Y"), at.y);
            EXPECT_NEAR(Step(0), isArea ? at.area : at.line, 1e-4f) << at.x;
            if (isArea || at.x != 1.5f) continue;
            Step(1);
            // Half of b and half of c make a length of 2 s, so 1 s is halfway.
            EXPECT_FLOAT_EQ(machine->GetLayerCurrentNormalizedTime(0), 0.5f) << "between 1 and 3 seconds";
        }
}

TEST(Geometry, NoPlaceOfATriangleIsNearerThanTheClosestPoint) {
    const Vector3 a(0, 0, 0), b(3, 0, 0), c(-2, 1, 0); // obtuse, so that corners aren't always the answer
    for (float x = -5; x <= 5; x += 1.25f)
        for (float y = -5; y <= 5; y += 1.25f) {
            Vector2 bc;
            const Vector3 point(x, y, 0), found = Animation::Geometry::GetClosestPointOnTriangle(a, b, c, point, bc);
            ASSERT_TRUE(bc.x >= 0 && bc.y >= 0 && bc.x + bc.y <= 1.0001f);
            // As a is the origin, s eighths of b plus t eighths of c with s + t <= 8 give 45
            // places of the triangle, corners included.
            for (int s = 0; s <= 8; ++s)
                for (int t = 0; s + t <= 8; ++t)
                    ASSERT_LE(Distance(found, point), Distance((b * float(s) + c * float(t)) / 8.0f, point) + 1e-4f);
        }
}

TEST_F(StateMachineTest, VariantsAndSetsChooseTheClipAndAdditiveLayersSkipTheirLead) {
    Start(R"({"Base": {"any": "Go -> A", "states": {"A": {"clip": {"Land": ["test/a", "test/b"], "Sea": "test/c"}}}},
              "Top": {"additive": true, "states": {"None": {"go": "Other -> A"}, "A": {"clip": "test/a"}}}})",
          R"("sets": ["Land", "Sea"], "variant": "N",)");
    machine->SetIntParameter(Index("N"), 7);
    machine->SetBoolTriggerParameter(Index("Go"));
    // Land has two clips for A, and N = 7 still picks one of them, test/b, which starts at 20.
    EXPECT_FLOAT_EQ(Step(0.1f), 20);
    machine->SetBoolTriggerParameter(Index("Other"));
    // Base has moved by 0.1 s. The additive layer adds how far its clip is from its own start, not
    // the 10 it starts at, and begins 1/30 s into it.
    EXPECT_FLOAT_EQ(Step(0.1f), 20.1f + 1.0f / 30);
    machine->EnableLayer(1, false);
    machine->currentAnimationSetIndex = machine->FindAnimationSetIndex("Sea");
    machine->SetBoolTriggerParameter(Index("Go"));
    EXPECT_FLOAT_EQ(Step(0.1f), 30);
}

TEST_F(StateMachineTest, MistakesAreTold) {
    const std::pair<const char*, const char*> cases[]{
        {R"({"go": "Og -> A"})", "there is no parameter \"Og\""},
        {R"({"go": "Mood == Wold -> A"})", "did you mean \"Wild\""},
        {R"({"go": "Go -> B"})", "there is no state \"B\""},
        {R"({"go": "Go"})", "conditions -> State"},
        {R"({"go": "X has 1 -> A"})", "a float has no bits"},
        {R"({"lop": true})", "did you mean \"loop\""},
        {R"({"enter": "Hear"})", "nobody has a call \"Hear\" with 0 arguments"},
        {R"({"go": "-> A"})", "Infinite loop!"}};
    // The lambda covers the loading and the first update, so a mistake may be told in either. The
    // last case, a way from A to A without a condition, must end in an error and not hang.
    for (const auto [state, mistake] : cases)
        EXPECT_THAT([&] { StartStates(std::string(R"({"A": )") + state + "}"); },
                    testing::ThrowsMessage<Error>(HasSubstr(mistake)));
}

TEST_F(StateMachineTest, PreloadingSkipsLowStatesAndWhatTheFilterRefuses) {
    AnimationStateMachine& read = *Read(
        R"({"Base": {"states": {"A": {"clip": ["test/a", "test/b"]}, "C": {"clip": "test/c", "priority": "Low"}}}})");
    AnimationClipInfoMap map;
    AnimationStateMachineHelper::PreloadAllGameStateAnimations(
        read, map,
        [](const Animation::State& state, int, int, int variant) { return variant == 1 || state.name == "C"; });
    // test/a is variant 0 and fails the filter; test/c passes it, but its state has low priority.
    EXPECT_THAT(map, testing::ElementsAre(testing::Key("test/b")));
    AnimationStateMachineHelper::TakePreloadedClips(read, map);
    using Priority = Animation::State::PriorityEnum;
    // After the preloaded clips are taken over, asking for one that is missing is an error at
    // normal priority, while test/c is still loaded at low priority.
    EXPECT_THROW(read.callbacks.LoadAnimationClipInfo("test/a", Priority::Normal), Error);
    EXPECT_TRUE(read.callbacks.LoadAnimationClipInfo("test/c", Priority::Low)->AnimationClip());
}

TEST_F(StateMachineTest, TheCheckerFindsWhatWouldHangARun) {
    const std::string folder = testing::TempDir() + "machines" + std::to_string(getpid());
    std::filesystem::create_directories(folder);
    Files::Write(folder + "/a.json", ClipFile(0, 1));
    Files::Write(folder + "/hero.json", std::string(R"({"CharacterAnimationEvents": {}, "AnimationStateMachine": {
        "parameters": {"Action": "HeroAction trigger", "HitAction": "int"},
        "layers": {"Base": {"any": ["Action == Duck -> Slide", "Action == SaveMe -> Revive"], "states": {
            "Slide": {"clip": "a", "enter": "DuckStart", "exit": "DuckEnd"},
            "Revive": {"clip": "a", "at": [1, "EndSaveMe"]},
            "Run": {"clip": "nothing"}}}}}})"));
    // Slide calls DuckEnd as it exits but has no way out of its own, Revive's event lies at the
    // very end of its clip of 1 s, and no transition waits for Start. DuckStart is called on
    // entering Slide, so it mustn't be reported.
    const std::vector<std::string> mistakes = ContentCheck::Run(folder);
    std::filesystem::remove_all(folder);
    for (const char* mistake : {"waits for DuckEnd after", "Revive never reaches EndSaveMe", "no clip \"nothing\"",
                                "\"HitAction\", which should be", "transition on Action == Start"})
        EXPECT_THAT(mistakes, testing::Contains(HasSubstr(mistake)));
    EXPECT_THAT(mistakes, testing::Not(testing::Contains(HasSubstr("DuckStart"))));
}

}
