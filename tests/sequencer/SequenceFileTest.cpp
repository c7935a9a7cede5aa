#include <filesystem>
#include <fstream>
#include <set>

#include "engine/content/ContentCheck.h"
#include "sequencer/SequencerTest.h"
#include "sound/AudioEventManager.h"

namespace Pentaro::Orrin {
namespace {

using namespace Engine;

TEST_F(SequencerTest, FilesTellWhatHappensWhen) {
    Content::AddFile("sequences/show.json", R"({"type": "Sequence", "duration": 2, "fps": 10,
        "parameters": {"Loud": {"Bool": true}, "Goal": {"Float": 8}},
        "bookmarks": {"Show": 0, "Hide": {"at": 1, "then": "Stop"}},
        "tracks": [
            {"entries": [
                {"at": 0.2, "call": "Say", "with": ["Hello", true], "if": {"Loud": true}},
                {"at": 0.2, "call": "Say", "with": ["hello", false], "if": {"Loud": false}},
                {"at": 0.2, "call": "Say", "with": ["some", false], "if": {"Goal": {"Greater": 1, "Less": 7}}},
                {"at": 0.4, "call": "12345", "with": ["by key", false]},
                {"from": 0.5, "to": 0.9, "tween": "Lamp.brightness", "end": {"parameter": "Goal"}, "ease": "InQuad"},
                {"at": 1, "call": "Switch", "with": false}]},
            {"target": "./Other", "entries": [
                {"at": 0, "set": "position", "value": [1, 2, 3]},
                {"at": 1.5, "call": "SetActive", "with": false},
                {"from": 1, "to": 2, "tween": "position", "start": {"of": "/"}, "end": [8, 0, 0]}]}]})");
    Content::AddFile("lamp.json", R"({"Lamp": {}, "OrrinSequence": {"from": "sequences/show", "timeScale": 0.5},
                                      "children": [{"name": "Other"}]})");
    SceneObject& object = Instantiate(*Content::Load<SceneObject>("lamp"));
    Lamp& lamp = *object.GetComponent<Lamp>();
    OrrinSequence& sequence = SequenceOf(lamp);
    Transform& other = *object.GetTransform().Children()[0];
    EXPECT_EQ(sequence.Name(), "sequences/show");
    EXPECT_EQ(sequence.timeScale, 0.5);
    sequence.timeScale = 1;

    sequence.Play("Show", false);
    GoTo(sequence, 0.7);
    EXPECT_EQ(lamp.told, "Hello! by key");
    EXPECT_FLOAT_EQ(lamp.brightness, 5 + 3 * 0.25f);
    EXPECT_EQ(other.LocalPosition(), Vector3(1, 2, 3));
    GoTo(sequence, 1.2);
    EXPECT_FALSE(sequence.Playing());
    EXPECT_FLOAT_EQ(lamp.brightness, 8);
    EXPECT_EQ(lamp.told, "Hello! by key"); // what begins with "Hide" has to wait

    sequence.Play("Hide", false);
    GoTo(sequence, 1.5);
    EXPECT_EQ(lamp.told, "Hello! by key Off");
    EXPECT_EQ(other.LocalPosition(), Vector3(4, 0, 0));
    EXPECT_FALSE(other.GetObject().ActiveSelf());
}

/// What the example in the docs calls.
struct SaveMe : Component {
    std::string told;
    void StartCountDown(bool) { told += "count "; }
    void OnHidden() { told += "hidden"; }
};

TEST_F(SequencerTest, TheExampleOfTheDocsPlays) {
    Class<SaveMe, Component>("SaveMe")
        .Call("StartCountDown", &SaveMe::StartCountDown)
        .Call("OnHidden", &SaveMe::OnHidden);
    std::stringstream docs;
    docs << std::ifstream("docs/sequences.md").rdbuf();
    const std::string text = docs.str(), begin = "```json\n";
    const size_t start = text.find(begin) + begin.size();
    Content::AddFile("sequences/save-me.json", text.substr(start, text.find("```", start) - start));
    Content::AddFile("sounds/ui/whoosh.json", R"({"type": "AudioEventData", "audioDefinitions": [{}]})");
    Content::AddFile("save-me.json", R"({"Rectangle": {}, "SaveMe": {}, "OrrinSequence": {"from": "sequences/save-me"},
                                         "children": [{"name": "Panel", "FadeGroup": {}}]})");
    SceneObject& object = Instantiate(*Content::Load<SceneObject>("save-me"));
    auto& sequence = *object.GetComponent<OrrinSequence>();
    auto& panel = *object.GetTransform().Children()[0];

    sequence.Play("Show", false);
    GoTo(sequence, 0.1);
    EXPECT_EQ(panel.LocalPosition().y, -900);
    GoTo(sequence, 0.7);
    EXPECT_FALSE(sequence.Playing());
    EXPECT_EQ(panel.LocalPosition().y, 0);
    sequence.Play("Hide", false);
    GoTo(sequence, 1);
    EXPECT_EQ(panel.LocalPosition().y, -900);
    EXPECT_EQ(object.GetComponent<SaveMe>()->told, "count hidden");
}

TEST_F(SequencerTest, SoundsAndJumpsHaveTheirTime) {
    using Brenvik::AudioEventManager;
    AudioEventManager::Init(4);
    Content::AddFile("sounds/hello.json", R"({"type": "AudioEventData", "audioDefinitions": [{}]})");
    Lamp& lamp = MakeLamp(R"({"bookmarks": {"Again": 0.5}, "tracks": [{"entries": [
        {"at": 1, "sound": "sounds/hello", "volume": 0.5}, {"at": 1, "goTo": "Again", "loopCount": 2}]}]})");
    SequenceOf(lamp).Play(true, true);
    EXPECT_EQ(AudioEventManager::UsedCount(), 3);
    AudioEventManager::Cleanup();
}

TEST_F(SequencerTest, ASoundThatFailsToPlayGivesItsSlotBack) {
    using Brenvik::AudioEventManager;
    AudioEventManager::Init(4);
    Content::AddFile("sounds/clipless.json", R"({"type": "AudioEventData"})");
    SequenceOf(MakeLamp(R"({"tracks": [{"entries": [{"at": 0, "sound": "sounds/clipless"}]}]})")).Play(true, true);
    EXPECT_EQ(AudioEventManager::UsedCount(), 1);
    AudioEventManager::OnUpdate();
    EXPECT_EQ(AudioEventManager::UsedCount(), 0);
    AudioEventManager::Cleanup();
    Log::ForgetErrors();
}

TEST_F(SequencerTest, CopiesOfATemplateCanAddToItsSequence) {
    Content::AddFile("lamp.json", R"({"Lamp": {}, "OrrinSequence": {"parameters": {"Strength": {"Float": 1}},
        "tracks": [{"entries": [{"at": 0, "set": "brightness", "value": {"parameter": "Strength"}}]}]}})");
    Content::AddFile("bright.json", R"({"from": "lamp", "OrrinSequence": {"parameters": {"Strength": {"Float": 9}},
        "tracks": [{"entries": [{"at": 0, "call": "Reset"}]}]}})");
    Lamp& lamp = *Instantiate(*Content::Load<SceneObject>("bright")).GetComponent<Lamp>();
    SequenceOf(lamp).Play(true, true);
    EXPECT_EQ(lamp.brightness, 9);
    EXPECT_EQ(lamp.told, "Reset");
}

TEST_F(SequencerTest, CallsTakeEightListsOfArguments) {
    Lamp& lamp = MakeLamp(R"({"duration": 1, "fps": 4, "bookmarks": {"Later": 0.5}, "tracks": [
        {"entries": [
            {"at": 0, "call": "Reset"}, {"at": 0, "call": "Switch", "with": true}, {"at": 0, "call": "Dim", "with": 3},
            {"at": 0, "call": "Paint", "with": "#FF0000"}, {"at": 0, "call": "Shout", "with": "Hey"},
            {"at": 0, "call": "Turn", "with": [true, false]}, {"at": 0, "call": "Follow", "with": "."},
            {"from": 0.5, "to": 1, "call": "Say", "with": ["again", false], "interpolate": false}]},
        {"target": "./Other", "entries": [
            {"at": 0, "call": "Play", "with": ["Later", true]}, {"at": 0.25, "call": "Play", "with": [true, true]}]}]},
        "children": [{"name": "Other", "Lamp": {}, "OrrinSequence": {"bookmarks": {"Later": 1}, "tracks": [{"entries": [
            {"at": 0, "call": "Reset"}, {"at": 1.5, "call": "Shout", "with": "late"}]}]}}])");
    SequenceOf(lamp).Play(true, true);
    EXPECT_EQ(lamp.told, "Reset On Dim 3 Paint 255 Hey! left-down lamp again");
    EXPECT_EQ(lamp.GetTransform().Children()[0]->GetComponent<Lamp>()->told, "late! Reset late!");
}

/// What stands in a sequence, and what is said about it.
struct MistakeCase {
    const char* sequence;
    const char* expected;
};
class SequenceMistakes : public SequencerTest, public testing::WithParamInterface<MistakeCase> {};

TEST_P(SequenceMistakes, AreToldWithTheirPlace) {
    Content::AddFile("round.json", R"({"type": "Sequence", "from": "round"})");
    Content::AddFile("late.json", R"({"type": "Sequence", "bookmarks": {"Late": 1.9}})");
    Content::AddFile("lamp.json", std::string(R"({"Lamp": {}, "OrrinSequence": )") + GetParam().sequence + "}");
    try {
        Content::Load<SceneObject>("lamp");
        ADD_FAILURE() << "no mistake was found";
    } catch (const ContentError& error) {
        EXPECT_THAT(error.what(), testing::HasSubstr(GetParam().expected));
    }
}

#define ENTRY(text) R"({"tracks": [{"entries": [)" text "]}]}"
INSTANTIATE_TEST_SUITE_P(
    , SequenceMistakes,
    testing::Values(
        MistakeCase{R"({"durration": 1})", "did you mean \"duration\"?"},
        MistakeCase{R"({"from": "nowhere"})", "there is no \"nowhere\""},
        MistakeCase{R"({"from": "round"})", "round.json: the files go round in a circle"},
        MistakeCase{R"({"from": "late", "duration": 1})", "it is over before all has happened"},
        MistakeCase{R"({"bookmarks": {"Show": 0, "Hide": {"at": 0.01, "then": "Stop"}}})",
                    "\"Show\" stands on the same frame"},
        MistakeCase{R"({"parameters": {"A": "Boo"}})", "did you mean \"Bool\"?"},
        MistakeCase{R"({"parameters": ["A"]})", "parameters: should be an object"},
        MistakeCase{R"({"tracks": ["A"]})", "tracks[0]: should be an object"},
        MistakeCase{R"({"bookmarks": {"Late": 3}})", "bookmarks.Late: the sequence goes from 0 to 2 s"},
        MistakeCase{ENTRY(R"({"at": 0})"), "tracks[0].entries[0]: an entry has one of"},
        MistakeCase{ENTRY(R"({"at": 0, "call": "Swich", "with": true})"),
                    "has no call \"Swich\", did you mean \"Switch\"?"},
        MistakeCase{ENTRY(R"({"at": 0, "call": "Switch"})"), "the call is Lamp.Switch(bool)"},
        MistakeCase{ENTRY(R"({"call": "Reset"})"), "\"from\" and \"to\""},
        MistakeCase{ENTRY(R"({"at": 0, "set": "brightnes", "value": 1})"), "did you mean \"brightness\"?"},
        MistakeCase{ENTRY(R"({"at": 0, "set": "brightness", "value": "full"})"), "value: should be a number"},
        MistakeCase{ENTRY(R"({"at": 0, "set": "brightness", "value": {"least": 1}})"),
                    "value.most: should be a number"},
        MistakeCase{ENTRY(R"({"at": 0, "set": "brightness", "value": 1, "only": "x"})"), "a float has no components"},
        MistakeCase{ENTRY(R"({"at": 0, "set": "Lmp.brightness", "value": 1})"), "did you mean \"Lamp.brightness\"?"},
        MistakeCase{ENTRY(R"({"from": 0, "to": 1, "curve": "brightness"})"), "it needs its \"keys\""},
        MistakeCase{ENTRY(R"({"from": 0, "to": 1, "curve": "size", "curves": [[[0, 1]]]})"), "the keys of 3 curves"},
        MistakeCase{ENTRY(R"({"at": 0, "set": "sequence", "value": "."})"), "can't be animated"},
        MistakeCase{ENTRY(R"({"at": 0, "set": "Float", "material": "_Color", "value": 1})"),
                    "\"lamp\" has no material"},
        MistakeCase{ENTRY(R"({"at": 0, "set": "Color", "global": "_GlobalHasColor", "value": 1})"),
                    "did you mean \"_GlobalHazeColor\"?"},
        MistakeCase{ENTRY(R"({"from": 0, "to": 1, "tween": "on", "end": true})"), "a bool has no tween"},
        MistakeCase{ENTRY(R"({"at": 0, "tween": "brightness", "end": 1})"), "it goes on for a time"},
        MistakeCase{ENTRY(R"({"from": 0, "to": 1, "tween": "brightness", "end": 1, "eas": "InSine"})"),
                    "did you mean \"ease\"?"},
        MistakeCase{ENTRY(R"({"at": 0, "call": "Reset", "if": {"Ready": true}})"), "there is no parameter \"Ready\""},
        MistakeCase{R"({"parameters": {"A": "Int"}, "bookmarks": {"B": {"at": 0, "if": {"A": {"More": 1}}}}})",
                    "(known: \"Equal\", "},
        MistakeCase{ENTRY(R"({"at": 1, "goTo": "Start"})"), "there is no bookmark \"Start\""},
        MistakeCase{ENTRY(R"({"at": 1, "goTo": 1})"), "it jumps to itself"},
        MistakeCase{R"({"bookmarks": {"Idle": {"at": 0, "then": "Loop"}}})", "a loop stands at the end"},
        MistakeCase{R"({"parameters": {"A": "Int"}, "tracks": [{"actors": "A"}]})", "\"A\" is of another type"},
        MistakeCase{R"({"parameters": {"A": "Int"}, "tracks": [{"entries": [
            {"from": 0, "to": 1, "tween": "brightness", "end": {"parameter": "A"}}]}]})",
                    "end: the parameter \"A\" is of another type"},
        MistakeCase{R"({"parameters": {"A": "Int", "B": "Float"}, "tracks": [{"if": {"A": {"Less": "B"}}}]})",
                    "if.A: the parameter \"B\" is of another type"},
        MistakeCase{ENTRY(R"({"from": 0, "to": 2, "curve": "brightness", "keys": [[0, 1], [2, 5]]})"), "from 0 to 1"},
        MistakeCase{ENTRY(R"({"from": 0, "to": 2, "tween": "brightness", "end": 1, "ease": []})"), "ease: needs keys"},
        MistakeCase{ENTRY(R"({"at": 0, "set": "brightness", "value": 1, "ease": "InSine"})"), ".ease: nothing here"},
        MistakeCase{ENTRY(R"({"at": 0, "set": "count", "value": {"least": 2, "most": 1}})"), "less than \"least\""},
        MistakeCase{ENTRY(R"({"at": 0, "call": "Reset"}, {"at": 0, "call": "Reset", "isBarrier": true})"),
                    "only the first entry"}));
#undef ENTRY

TEST_F(SequencerTest, TheCheckerFindsWhatCodeWantsAndSequencesLack) {
    const auto folder = std::filesystem::path(testing::TempDir()) / "velmora-sequences";
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "lamp.json") << R"({"Lamp": {"sequence": "."},
        "OrrinSequence": {"duration": 0, "timeScale": -1, "parameters": {"Strength": "Float"}, "bookmarks": {"Shown": 0}}})";
    EXPECT_THAT(
        ContentCheck::Run(folder),
        testing::UnorderedElementsAre(
            "lamp.json: Lamp.sequence: code uses \"Show\", which \"lamp\" doesn't have, did you mean \"Shown\"?",
            "lamp.json: the sequence has no duration, so it ends at once",
            "lamp.json: the sequence never gets on: its timeScale isn't above 0"));
    std::filesystem::remove_all(folder);
}

TEST_F(SequencerTest, EachComparisonOfAConditionHasItsOwnValue) {
    Lamp& lamp = MakeLamp(R"({"duration": 1, "parameters": {"Score": {"Int": 5}, "Best": {"Int": 9}},
        "tracks": [{"entries": [{"at": 0, "call": "Reset", "if": {"Score": {"LessOrEqual": "Best", "Greater": 3}}}]}]})");
    SequenceOf(lamp).Play(true, true);
    EXPECT_EQ(lamp.told, "Reset");
}

TEST_F(SequencerTest, ShaderValuesAreToldToo) {
    Lamp& lamp = MakeLamp(R"({"duration": 1,
        "tracks": [{"entries": [{"at": 0, "set": "Float", "global": "_GlobalShadowFade", "value": 7, "tell": "Dim"}]}]})");
    SequenceOf(lamp).Play(true, true);
    EXPECT_EQ(lamp.told, "Dim 7");
}

TEST_F(SequencerTest, TheMostOfARangeIsDrawnToo) {
    Lamp& lamp =
        MakeLamp(R"({"tracks": [{"entries": [{"at": 0, "set": "count", "value": {"least": 3, "most": 4}}]}]})");
    std::set<int> drawn;
    for (int i = 0; i < 100; ++i) {
        SequenceOf(lamp).Play(true, true);
        drawn.insert(lamp.count);
    }
    EXPECT_EQ(drawn, (std::set{3, 4}));
}

TEST_F(SequencerTest, APlayShowsItsFirstFrameAtOnce) {
    Content::AddFile("label.json",
                     R"({"Lamp": {}, "OrrinSequence": {"playOnEnable": true, "duration": 1,
        "tracks": [{"entries": [{"from": 0, "to": 1, "tween": "brightness", "start": 0, "end": 1}]}]}})");
    Lamp& lamp = *Instantiate(*Content::Load<SceneObject>("label")).GetComponent<Lamp>();
    lamp.GetObject().SetActive(false); // in the same frame
    OrrinSequence::BeginStarted();
    EXPECT_EQ(lamp.brightness, 5);
    lamp.GetObject().SetActive(true);
    OrrinSequence::BeginStarted();
    EXPECT_EQ(lamp.brightness, 0);
}

TEST_F(SequencerTest, TwoThatPlayEachOtherLetTheFrameEnd) {
    Lamp& lamp = MakeLamp(R"({"tracks": [
        {"entries": [{"at": 0, "call": "Reset"}]},
        {"target": "./Other", "entries": [{"at": 0, "call": "Play", "with": [true, false]}]}]},
        "children": [{"name": "Other", "OrrinSequence": {"tracks": [
            {"target": "..", "entries": [{"at": 0, "call": "Play", "with": [true, false]}]}]}}])");
    SequenceOf(lamp).Play(true, false);
    OrrinSequence::BeginStarted();
    EXPECT_TRUE(lamp.told.starts_with("Reset"));
}

TEST_F(SequencerTest, ASequencePlaysBeforeItsObjectWasEverActive) {
    Content::AddFile("early.json", R"({"active": false, "Lamp": {}, "OrrinSequence": {"duration": 1,
        "bookmarks": {"Show": 0.5}, "tracks": [{"entries": [{"at": 0.2, "call": "Switch", "with": true}, {"at": 0.6, "call": "Reset"}]}]}})");
    Lamp& lamp = *Instantiate(*Content::Load<SceneObject>("early")).GetComponent<Lamp>();
    SequenceOf(lamp).Play("Show", true);
    EXPECT_EQ(lamp.told, "Reset");
    EXPECT_FALSE(SequenceOf(lamp).Playing());
}

TEST_F(SequencerTest, AContinuousCallMayPauseItsSequence) {
    OrrinSequence& sequence = SequenceOf(MakeLamp(R"({"duration": 1,
        "tracks": [{"entries": [{"from": 0.2, "to": 0.8, "call": "OrrinSequence.Pause"}]}]})"));
    sequence.Play(true, false);
    GoTo(sequence, 0.5);
    EXPECT_FALSE(sequence.Playing());
}

}
}
