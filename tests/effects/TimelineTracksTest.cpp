#include "app/Register.h"
#include "effects/timeline/MaterialTracks.h"
#include "effects/timeline/SceneTracks.h"
#include "effects/timeline/TimelinePlaybackComponent.h"
#include "effects/timeline/TimelinePlayerExtensions.h"
#include "engine/content/Content.h"
#include "engine/frame/Frame.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "sound/AudioEventBehaviour.h"
#include "sound/AudioEventManager.h"

using namespace Engine;
namespace Timelines = Brenvik::TimelinePlayerExtensions;

namespace {

struct TimelineListener : Component {
    std::string heard;
    void Hear(int number) { heard += std::to_string(number); }
    void HearFloat(float number) { heard += Format("{0}", number); }
    void HearText(std::string text) { heard += text; }
    void HearObject(Object* object) { heard += dynamic_cast<SceneObject&>(*object).Name(); }
};

/// Frames last a quarter of a second. "./A" is a particle system with a material, "./B" stands at x = 8.
class TimelineTracksTest : public testing::Test {
protected:
    TimelineTracksTest() {
        Brenvik::Velmora::RegisterGame();
        if (!FindType(typeid(TimelineListener)))
            Class<TimelineListener, Component>("TimelineListener")
                .Call("Hear", &TimelineListener::Hear)
                .Call("HearFloat", &TimelineListener::HearFloat)
                .Call("HearText", &TimelineListener::HearText)
                .Call("HearObject", &TimelineListener::HearObject);
        Clock::UseFixedSteps(0.25, DateTime(2026, 1, 1));
        Content::Open("content");
    }
    ~TimelineTracksTest() override {
        Brenvik::AudioEventManager::Cleanup();
        Scene::Clear();
        Content::Close();
        Clock::UseRealTime();
    }

    /// Plays a copy, so that a track that acts on the template fails.
    void Make(const std::string& tracks) {
        const std::string path = "timeline" + std::to_string(++files);
        Content::AddFile(path + ".json", R"({"TimelineListener": {}, "TimelinePlayer": {"tracks": [)" + tracks + R"(]},
            "children": [
              {"name": "A", "TimelineRendererShaderComponent": {"targetRenderer": "."},
               "Particles": {"materials": "effects/shapes/disc", "playAtStart": false, "ratePerSecond": 40, "lifeTime": {"least": 9, "most": 9}}},
              {"name": "B", "position": [8, 0, 0], "ClipPlayer": {}, "children": [{"name": "Arm"}], "TimelinePlayer": {"tracks":
                {"target": "../A", "clips": {"from": 0, "to": 0.5, "tween": "position", "start": 0, "end": [4, 0, 0]}}}}
            ]})");
        SceneObject& root = Instantiate(*Content::Load<SceneObject>(path));
        player = root.GetComponent<TimelinePlayer>();
        listener = root.GetComponent<TimelineListener>();
        a = root.GetTransform().Find("A")->GetComponent<Particles>();
        b = root.GetTransform().Find("B");
    }

    /// What `read` gives at the start and after each frame, up to the timeline's end.
    template <class F> std::string Watch(F read, int mostFrames = 12) {
        player->Play();
        std::string seen = Format("{0}", read());
        for (int frame = 0; frame < mostFrames && player->IsPlaying(); ++frame) {
            Frame::Run();
            seen += Format(" {0}", read());
        }
        return seen;
    }

    int files = 0;
    TimelinePlayer* player = nullptr;
    TimelineListener* listener = nullptr;
    Particles* a = nullptr;
    Transform* b = nullptr;
};

TEST_F(TimelineTracksTest, EachTrackShowsTheSameValuesEveryTimeItPlays) {
    const auto x = [&] { return a->GetTransform().LocalPosition().x; };
    const auto alpha = [&] { return a->SharedMaterial()->values.GetFloat("_AlphaMult"); };
    const auto materials = [&] { return static_cast<float>(a->SharedMaterials().Count()); };
    const struct {
        const char* track;
        std::function<float()> read;
        const char* expected;
    } cases[] = {
        {R"({"target": "./A", "clips": [{"from": 0.25, "to": 0.75, "tween": "position", "start": 2, "end": 4},
                                        {"from": 1, "to": 1.5, "tween": "Transform.position", "end": 0}]})",
         x, "2 2 3 4 4 2 0"},
        {R"({"target": "./A", "clips": [{"at": 0, "set": "active", "value": false}, {"at": 0.4, "set": "active", "value": true}]})",
         [&] { return a->GetObject().ActiveSelf(); }, "0 0 1"},
        {R"({"type": "TweenPositionTrack", "target": "./A", "clips": [
              {"type": "PositionOffsetClip", "from": 0, "to": 0.5, "offset": [2, 0, 0]},
              {"type": "PositionTweenClip", "from": 0.5, "to": 1, "end": "./B"},
              {"type": "PositionCurvesClip", "from": 1, "to": 1.5, "x": [[0, 1], [1, 3]]}]})",
         x, "0 1 2 5 1 2 0"},
        {R"({"type": "TweenScaleTrack", "target": "./A", "hold": true, "clips": {"from": 0.25, "to": 1, "startScale": 2, "endScale": 5}})",
         [&] { return a->GetTransform().LocalScale().x; }, "2 2 3 4 1"},
        {R"({"type": "AnimationTrack", "target": "./B", "clips": {"from": 0, "to": 0.5, "clip": {"type": "Clip", "length": 1,
              "tracks": {"path": "Arm", "times": [0, 1], "values": [[0, 0, 0, 0], [4, 0, 0, 0]]}}}})",
         [&] { return b->Child(0).LocalPosition().x; }, "0 1 2"},
        {R"({"type": "ParticleTrack", "target": "./A", "clips": [{"from": 0, "to": 0.5}, {"from": 0.75, "to": 1.25}]})",
         [&] { return std::round(static_cast<float>(a->Count()) / 10); }, "0 1 0 1 2 0"},
        {R"({"type": "AttachedParticleTrack", "target": "./B", "clips": {"from": 0, "to": 0.75, "templateParticle": "./A", "offset": [1, 0, 0]}})",
         [&] { return x() * std::round(static_cast<float>(a->Count()) / 10); }, "0 9 18 0"},
        {R"({"type": "RendererTrack", "target": "./A", "postPlaybackState": "Revert", "clips": [{"from": 0.25, "to": 0.5}, {"from": 0.8, "to": 0.9}]})",
         [&] { return a->IsShown(); }, "0 1 0 0 1"},
        {R"({"type": "ControlTrack", "clips": {"from": 0.25, "to": 0.5, "sourceObject": "./B"}})",
         [&] { return b->GetObject().ActiveSelf(); }, "0 1 1"},
        {R"({"type": "LoopTrack", "clips": {"from": 0.25, "to": 1.25, "repeat": 1}})",
         [&] { return static_cast<float>(player->Time()); }, "0 0.25 0.5 0.25 0.5 0.75 1 0"},
        {R"({"type": "SequenceTrack", "target": "./B", "clips": {"from": 0, "to": 1, "playBackwards": true}})", x,
         "4 3 2 1 0"},
        {R"({"type": "ShaderPropertyTrack", "target": "./A", "clips": {"from": 0, "to": 1,
              "trackShaderPropertyName": "_AlphaMult", "trackShaderPropertyType": "Float", "trackFloat": 5}})",
         alpha, "1 2 3 4 1"},
        {R"({"type": "PlayableTrack", "clips": {"type": "ChangeMaterialAsset", "from": 0.25, "to": 0.75, "target": "./A",
              "newMaterial": "effects/overdraw"}})",
         alpha, "1 0 0 1"},
        {R"({"type": "PlayableTrack", "clips": {"type": "MaterialAppendAsset", "from": 0.25, "to": 0.75, "renderer": "./A",
              "materialToAppend": "effects/overdraw"}})",
         materials, "1 2 2 1"},
    };
    for (const auto& each : cases) {
        Make(each.track);
        EXPECT_EQ(Watch(each.read), each.expected) << each.track;
        Watch(each.read, 1);
        player->Stop();
        EXPECT_EQ(Watch(each.read), each.expected) << "again: " << each.track;
    }
}

TEST_F(TimelineTracksTest, AShaderTrackWaitsForItsRenderer) {
    Make(R"({"type": "ShaderPropertyTrack", "target": "./A", "clips": {"from": 0, "to": 1,
              "trackShaderPropertyName": "_AlphaMult", "trackShaderPropertyType": "Float", "trackFloat": 5}})");
    a->GetComponent<Brenvik::TimelineRendererShaderComponent>()->targetRenderer = nullptr;
    Watch([] { return 0; });
    EXPECT_EQ(Log::ErrorsSoFar().count, 0);
}

TEST_F(TimelineTracksTest, APulseThatIsCutShortLeavesNoOtherSize) {
    Make(R"({"target": "./A", "clips": {"from": 0, "to": 1, "curve": "scale", "keys": [[0, 1], [0.5, 3], [1, 1]]}})");
    Watch([&] { return a->GetTransform().LocalScale().x; }, 2);
    EXPECT_EQ(a->GetTransform().LocalScale().x, 3);
    player->GetObject().SetActive(false);
    EXPECT_EQ(a->GetTransform().LocalScale().x, 1);
}

TEST_F(TimelineTracksTest, CuesAndEventsFireOnceInEachPlayHoweverShortTheyAre) {
    Make(R"({"clips": [{"at": 0, "call": "Hear", "with": 1}, {"at": 0.25, "call": "Hear", "with": 2},
                       {"at": 0.3, "call": "Hear", "with": 3}, {"at": 1.1, "call": "Hear", "with": 6}]},
            {"type": "EventsTrack", "clips": [
              {"from": 0.3, "to": 0.35, "intParam": 4, "trackEvent": {"type": "EventIntConfig", "id": "hear", "eventTrigger": "Hear"}},
              {"from": 0.6, "to": 1.05, "intParam": 5, "trackEvent": "#hear"}]})");
    const auto heard = [&] { return std::exchange(listener->heard, ""); };
    EXPECT_EQ(Watch(heard), "1 2 34 5  6");
    EXPECT_EQ(Watch(heard), "1 2 34 5  6");

    player->SetTime(1);
    player->Evaluate();
    EXPECT_EQ(heard(), "5") << "scrubbing makes no calls";
}

TEST_F(TimelineTracksTest, EachKindOfEventHandsOverItsOwnParameter) {
    Make(R"({"type": "EventsTrack", "clips": [
        {"at": 0.1, "floatParam": 0.5, "trackEvent": {"type": "EventFloatConfig", "eventTrigger": "HearFloat"}},
        {"at": 0.4, "stringParam": "x", "trackEvent": {"type": "EventStringConfig", "eventTrigger": "HearText"}},
        {"at": 0.6, "objectParam": "./B", "trackEvent": {"type": "EventObjectConfig", "eventTrigger": "HearObject"}}]})");
    Watch([] { return 0; });
    EXPECT_EQ(listener->heard, "0.5xB");
}

TEST_F(TimelineTracksTest, APauseClipHaltsOnceInEachPass) {
    Make(R"({"type": "PlayableTrack", "clips": {"type": "PauseTimelineAsset", "from": 0.25, "to": 0.75}})");
    const auto time = [&] { return player->Time(); };
    for (int pass = 0; pass < 2; ++pass) {
        EXPECT_EQ(Watch(time), "0 0.25");
        EXPECT_EQ(Watch(time), "0.25 0.5 0");
    }
    player->loop = true;
    EXPECT_EQ(Watch(time), "0 0.25");
    for (int pass = 0; pass < 2; ++pass) EXPECT_EQ(Watch(time), "0.25 0.5 0 0.25");
}

TEST_F(TimelineTracksTest, SoundsGoBackToThePoolWhenTheirClipOrTheTimelineEnds) {
    Brenvik::AudioEventManager::Init(4);
    Make(
        R"({"type": "PlayAudioEventTrack", "clips": [{"from": 0, "to": 0.5, "eventData": "sounds/run/rope", "isTrigger": false},
                                                      {"from": 0.5, "to": 1.25, "eventData": "sounds/run/bell"}]})");
    const auto used = [] {
        Brenvik::AudioEventManager::OnUpdate();
        return Brenvik::AudioEventManager::UsedCount();
    };
    EXPECT_EQ(Watch(used), "0 1 1 1 1 0");
    EXPECT_EQ(Watch(used), "0 1 1 1 1 0");
    Make(R"({"type": "PlayableTrack", "clips": {"type": "PauseTimelineAsset", "from": 0.25, "to": 1}},
            {"type": "PlayAudioEventTrack", "clips": {"from": 0, "to": 1, "eventData": "sounds/run/rope", "isTrigger": false}})");
    EXPECT_EQ(Watch(used), "0 0") << "a pause is silent";

    auto& steady = b->GetObject().AddComponent<Brenvik::AudioEventBehaviour>();
    steady.audioEventData = Content::Load<Brenvik::AudioEventData>("sounds/run/rope");
    for (bool on : {false, true, false, true}) {
        steady.SetEnabled(on);
        for (int frame = 0; frame < 3; ++frame) {
            Frame::Run();
            used();
        }
        EXPECT_EQ(used(), on ? 1 : 0);
    }
}

TEST_F(TimelineTracksTest, CodeGivesOneClipAnotherObjectOrAnimation) {
    Make(R"({"type": "ControlTrack", "name": "Show", "clips": [
              {"name": "First", "from": 0, "to": 0.5, "sourceObject": "./B"}, {"from": 0.5, "to": 1, "sourceObject": "./B"}]})");
    Timelines::SetControlTrackSourceObject(*player, "Show", "First", &a->GetObject());
    EXPECT_EQ(Watch([&] { return a->GetObject().ActiveSelf() + 2 * b->GetObject().ActiveSelf(); }), "1 1 2 2 2");

    const auto walk = [](int to) {
        return Format(R"({0}"type": "Clip", "length": 1,
            "tracks": {0}"path": "Arm", "times": [0, 1], "values": [[0, 0, 0, 0], [{2}, 0, 0, 0]]{1}{1})",
                      "{", "}", to);
    };
    Make(R"({"type": "AnimationTrack", "name": "Pose", "target": "./B", "clips":
              {"name": "Walk", "from": 0, "to": 0.5, "clip": )" +
         walk(4) + "}}");
    Content::AddFile("far.json", walk(8));
    Timelines::SetAnimationBinding(*player, "Pose", "Walk", Content::Load<Clip>("far"));
    const auto arm = [&] { return b->Child(0).LocalPosition().x; };
    EXPECT_EQ(Watch(arm), "0 2 4");
    EXPECT_EQ(Watch(arm), "0 1 2");

    Make(
        R"({"type": "AnimationTrack", "target": "./B", "clips": {"type": "AnimationClipOverride", "from": 0, "to": 0.5}})");
    player->SetReference("clip", Content::Load<Clip>("far"));
    EXPECT_EQ(Watch(arm), "0 2 4");
}

TEST_F(TimelineTracksTest, ATimelineThatSwitchesItselfOffCostsTheNextOneNoFrame) {
    Make(R"({"clips": {"at": 0.2, "set": "active", "value": false}})");
    b->GetObject().SetActive(false);
    player->Play();
    Make(R"({"type": "LoopTrack", "clips": {"from": 0, "to": 0.75}})");
    EXPECT_EQ(Watch([&] { return player->Time(); }), "0 0.25 0.5 0");
}

TEST_F(TimelineTracksTest, CodeFindsBindsAndMutesTracksByName) {
    Make(
        R"({"name": "Group", "children": {"type": "TweenValueTrack", "name": "Value", "clips": {"name": "Rise", "from": 0, "to": 0.5}}})");
    float value = -1;
    const auto tween = Timelines::GetTweenTrack<float>(*player, "Value", [&](float now) { value = now; });
    tween->finalValue = 10;
    const auto read = [&] { return std::exchange(value, -1); };
    EXPECT_EQ(Watch(read), "0 5 10");

    const Brenvik::TimelineEntry entry{player, {"Nothing", "Value"}};
    EXPECT_EQ(entry.PlayTimelineEntry(0), 0.5f);
    EXPECT_EQ(Watch(read), "-1 -1 -1");
    Timelines::PlayWithSpeed(*player, 2);
    EXPECT_EQ(Watch(read), "0 10");

    auto& playback = player->GetObject().AddComponent<Brenvik::TimelinePlaybackComponent>();
    playback.behaviourOnStop = Brenvik::TimelinePlaybackComponent::PlaybackStopBehaviour::ForceFirstFrame;
    EXPECT_EQ(Watch(read), "0 0");
    playback.behaviourOnStop = Brenvik::TimelinePlaybackComponent::PlaybackStopBehaviour::ForceLastFrame;
    for (int play = 0; play < 2; ++play) EXPECT_EQ(Watch(read), "0 10");

    EXPECT_EQ(Timelines::GetClip<Brenvik::RendererClip>(*player, "Value", "Rise"), nullptr);
    EXPECT_THROW(Timelines::GetClip<Brenvik::RendererClip>(*player, "Value", "rise"), ArgumentError);
    EXPECT_THROW(Timelines::GetTrack<Brenvik::RendererTrack>(*player, "Value"), InvalidCastError);
}

TEST_F(TimelineTracksTest, MistakesAreToldWithTheirPlace) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"clips": {"at": 0, "set": "positon", "value": 1}})", R"(did you mean "position")"},
        {R"({"clips": {"from": 1, "to": 0, "tween": "scale", "end": 1}})",
         "tracks[0].clips[0]: it begins before 0, or ends"},
        {R"({"clips": {"at": 0, "call": "Here"}})", "has no call"},
        {R"({"type": "ParticleTrack", "target": "./B"})", "has no Particles"},
        {R"({"type": "LoopTrack", "hold": true})", "can't hold"},
        {R"({"type": "TweenPositionTrack", "clips": {"at": 0, "type": "RendererClip"}})", "of PositionClip"},
    };
    for (const auto& [track, mistake] : cases)
        EXPECT_THAT([&] { Make(track); }, testing::ThrowsMessage<ContentError>(testing::HasSubstr(mistake)));
}

}
