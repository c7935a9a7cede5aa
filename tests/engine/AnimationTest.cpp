#include "engine/Register.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Model.h"
#include "engine/animation/Timeline.h"
#include "engine/content/Content.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/frame/Frame.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

using namespace Engine;

namespace {

struct StepListener : Component {
    std::string heard;
    void Step(std::string foot) { heard += foot; }
};

class AnimationTest : public testing::Test {
protected:
    AnimationTest() {
        RegisterEngine();
        if (!FindType(typeid(StepListener)))
            Class<StepListener, Component>("StepListener").Call("Step", &StepListener::Step);
        Clock::UseFixedSteps(0.25, DateTime(2026, 1, 1));
        body = &SceneObject::Create("body");
        arm = &SceneObject::Create("arm", &body->GetTransform()).GetTransform();
        leg = &SceneObject::Create("leg", &body->GetTransform()).GetTransform();
        arm->SetLocalPosition({100, 0, 0});
    }
    ~AnimationTest() override {
        Scene::Clear();
        Clock::UseRealTime();
    }

    /// Moves a transform from `from` to `to` along x within a second.
    Clip& Line(std::string name, float from, float to, std::string path = "arm") {
        auto& clip = *clips.emplace_back(std::make_unique<Clip>());
        clip.SetName(std::move(name));
        clip.tracks = {
            {std::move(path), Clip::Target::Position, Clip::Steps::Linear, {0, 1}, {{from, 0, 0, 0}, {to, 0, 0, 0}}}};
        clip.length = 1;
        return clip;
    }
    ClipState& Set(ClipPlayer& player, Clip& clip, float time, float weight, int layer) {
        ClipState& state = player.Add(clip, clip.Name());
        state.enabled = true;
        state.speed = 0;
        state.time = time;
        state.weight = weight;
        state.layer = layer;
        return state;
    }

    std::vector<std::unique_ptr<Clip>> clips;
    SceneObject* body;
    Transform *arm, *leg;
};

TEST_F(AnimationTest, WeightsAddUpAcrossTheLayersOfAGroupAndCoverLowerGroups) {
    auto& player = body->AddComponent<ClipPlayer>();
    ClipState& low = Set(player, Line("low", 0, 0), 0, 1, 0);
    ClipState& a = Set(player, Line("a", 10, 20), 0.5f, 0.25f, 20);
    ClipState& b = Set(player, Line("b", 35, 35), 0, 0.25f, 30);
    player.Sample();
    EXPECT_FLOAT_EQ(arm->LocalPosition().x, 12.5f); // half of the mean of 15 and 35
    a.weight = 3;
    b.weight = 1;
    player.Sample();
    EXPECT_FLOAT_EQ(arm->LocalPosition().x, 20);
    a.enabled = b.enabled = false;
    low.weight = 0.25f;
    player.Sample();
    EXPECT_FLOAT_EQ(arm->LocalPosition().x, 75); // the rest is how it stood at first
    ClipState& lean = Set(player, Line("lean", 5, 9), 1, 0.5f, 0);
    lean.additive = true;
    low.weight = 1;
    player.Sample();
    EXPECT_FLOAT_EQ(arm->LocalPosition().x, 2);
    low.SetMasks({{leg, true}});
    lean.enabled = false;
    arm->SetLocalPosition({7, 0, 0});
    player.Sample();
    EXPECT_FLOAT_EQ(arm->LocalPosition().x, 7);
}

TEST_F(AnimationTest, ClipsRunFadeEndAndCallEvents) {
    auto& listener = body->AddComponent<StepListener>();
    auto& player = body->AddComponent<ClipPlayer>();
    Clip &run = Line("run", 0, 1), &stop = Line("stop", 3, 3);
    run.wrap = Clip::Wrap::Loop;
    run.events = {{0, "Step", "L"}, {0.5f, "Step", "R"}, {0.9f, "Nobody", 1}};
    player.Add(run, "run");
    player.Add(stop, "stop");
    EXPECT_FALSE(player.Play("fly"));
    player.Play("run");
    for (int i = 0; i < 5; ++i) Frame::Run();
    EXPECT_EQ(listener.heard, "LRL");
    EXPECT_NEAR(arm->LocalPosition().x, 0.25f, 1e-5f);
    player.CrossFade("stop", 0.5f);
    Frame::Run();
    EXPECT_NEAR(arm->LocalPosition().x, 1.75f, 1e-5f);
    for (int i = 0; i < 4; ++i) Frame::Run();
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_EQ(arm->LocalPosition().x, 3);
}

TEST_F(AnimationTest, EventsAreCalledOnceHoweverTheStepsFall) {
    auto& listener = body->AddComponent<StepListener>();
    Clip& clip = Line("clip", 0, 1);
    clip.events = {{0, "Step", "0"}, {0.5f, "Step", "5"}, {1, "Step", "1"}};
    const auto hear = [&](bool loops, std::initializer_list<float> times) {
        listener.heard.clear();
        for (const float* at = times.begin(); at + 1 < times.end(); ++at) clip.CallEvents(at[0], at[1], loops, *body);
        return listener.heard;
    };
    EXPECT_EQ(hear(false, {0, 0.5f, 0.75f, 2, 3}), "051");
    EXPECT_EQ(hear(false, {0, 10'000}), "051");
    EXPECT_EQ(hear(true, {0, 0.5f, 0.75f, 1.25f, 1.5f}), "05015");
    EXPECT_EQ(hear(true, {0.25f, 10'000}), "051");
}

TEST_F(AnimationTest, ShownAgainItPlaysFromTheBeginning) {
    Clip& clip = Line("open", 0, 1);
    auto& player = body->AddComponent<ClipPlayer>();
    player.clip = &clip;
    player.Play();
    AnimatorStates states;
    states.states = {{"fall", &Line("fall", 0, 1, "leg"), 1, {{"lies", "", true, false, 0}}}, {"lies", nullptr, 1, {}}};
    auto& animator = body->AddComponent<Animator>();
    animator.states = &states;
    for (int i = 0; i < 3; ++i) Frame::Run();
    EXPECT_EQ(arm->LocalPosition().x, 0.75f);
    player.Sample(clip, 0.5f); // without playing it
    EXPECT_EQ(arm->LocalPosition().x, 0.5f);
    animator.SetEnabled(false);
    animator.SetEnabled(true); // goes on
    Frame::Run();
    EXPECT_EQ(leg->LocalPosition().x, 1);
    Frame::Run();
    EXPECT_TRUE(animator.IsIn("lies"));
    player.Play();
    Frame::Run();
    Frame::Run();
    body->SetActive(false);
    body->SetActive(true);
    Frame::Run();
    EXPECT_EQ(arm->LocalPosition().x, 0.25f);
    EXPECT_EQ(leg->LocalPosition().x, 0.25f);
}

TEST_F(AnimationTest, AnimatorFollowsFlagsAndTriggers) {
    AnimatorStates states;
    states.triggers = {"Pop"};
    states.fromAnywhere = {{"popped", "Pop", true, false, 0}};
    states.states = {{"idle", &Line("idle", 0, 0), 1, {{"open", "Opening", true, false, 0}}},
                     {"open", &Line("open", 5, 5), 1, {{"idle", "Opening", false, false, 0}}},
                     {"popped", &Line("pop", 9, 9), 1, {{"idle", "", true, false, 0}}}};
    auto& animator = body->AddComponent<Animator>();
    animator.states = &states;
    std::string entered;
    animator.onStateEntered.Add([&](const std::string& name) { entered += name + " "; });
    Frame::Run();
    animator.SetFlag("Opening", true);
    Frame::Run();
    EXPECT_EQ(arm->LocalPosition().x, 5);
    animator.SetTrigger("Pop");
    animator.SetFlag("Opening", false);
    animator.SetFlag("Unknown", true);
    for (int i = 0; i < 5; ++i) Frame::Run();
    EXPECT_EQ(entered, "idle open popped idle ");
    animator.Rebind();
    EXPECT_EQ(arm->LocalPosition().x, 100);
}

struct Recorder : TimelineTrack {
    static inline std::string log;
    static inline TimelinePlayer* player = nullptr; // to stop while it plays
    struct Mixer : TimelineMixer {
        void OnPlay() override { log += "play "; }
        void OnPause() override { log += "pause "; }
        void OnDestroyed() override { log += "destroyed "; }
        void Mix(std::span<TimelineInput> inputs, Object*, double) override {
            if (player && player->Time() > 0) player->Stop();
            for (auto& input : inputs)
                log += input.weight > 0 ? std::to_string(std::lround(input.time * 100)) + " " : "- ";
        }
    };
    std::unique_ptr<TimelineMixer> MakeMixer(TimelinePlayer&) override { return std::make_unique<Mixer>(); }
};

TEST_F(AnimationTest, TimelineWritesItsLastPoseAndTellsThatItStopped) {
    Timeline timeline;
    auto track = std::make_shared<Recorder>();
    track->clips = {{"a", 0, 0.3, nullptr}, {"b", 0.4, 0.2, nullptr}};
    timeline.tracks = {track};
    auto& player = body->AddComponent<TimelinePlayer>();
    player.timeline = &timeline;
    player.onStopped.Add([](TimelinePlayer&) { Recorder::log += "stopped"; });
    Recorder::log.clear();
    player.Play();
    for (int i = 0; i < 4; ++i) Frame::Run();
    EXPECT_EQ(Recorder::log, "play 0 - 25 - - 10 - 20 pause destroyed stopped");

    // A panel that shows its end at once.
    Recorder::log.clear();
    player.SetTime(player.Duration());
    player.initialTime = player.Duration();
    player.Play();
    EXPECT_EQ(Recorder::log, "play - 20 ");

    // A mixer may stop the player that is just asking it.
    body->SetActive(false);
    player.initialTime = 0;
    player.playAtStart = true;
    body->SetActive(true);
    Recorder::log.clear();
    Recorder::player = &player;
    Frame::Run();
    Recorder::player = nullptr;
    EXPECT_EQ(Recorder::log, "pause stopped25 - destroyed ");
    EXPECT_FALSE(player.IsPlaying());
}

TEST_F(AnimationTest, BrokenModelsAreRefusedByName) {
    const std::string cases[] = {
        "",
        "glTF",
        "{}",
        R"({"asset":{"version":"2.0"},"scenes":[{"nodes":[0]}],"nodes":[{"children":[0]}]})",
        R"({"asset":{"version":"2.0"},"scenes":[{"nodes":[5]}],"nodes":[{}]})",
        R"({"asset":{"version":"2.0"},"scenes":[{"nodes":[0]}],"nodes":[{"mesh":0}],"meshes":[{"primitives":[{"attributes":{"POSITION":3}}]}]})",
        R"({"asset":{"version":"2.0"},"extras":)" + std::string(100'000, '[') + std::string(100'000, ']') + "}"};
    for (const std::string& text : cases) {
        try {
            Model::Read({text.begin(), text.end()}, "models/broken.gltf");
            ADD_FAILURE() << text;
        } catch (const ContentError& error) {
            EXPECT_THAT(error.what(), testing::StartsWith("models/broken.gltf: ")) << text;
        }
    }
}

TEST_F(AnimationTest, ModelsKeepTheirOutsideOutside) {
    const std::string text = R"({"asset": {"version": "2.0"}, "scenes": [{"nodes": [0]}], "nodes": [{"mesh": 0}],
        "meshes": [{"primitives": [{"attributes": {"POSITION": 0}}]}],
        "accessors": [{"bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3", "min": [0, 0, 0], "max": [1, 1, 0]}],
        "bufferViews": [{"buffer": 0, "byteLength": 36}],
        "buffers": [{"byteLength": 36, "uri": "data:application/octet-stream;base64,AAAAAAAAAAAAAAAAAACAPwAAAAAAAAAAAAAAAAAAgD8AAAAA"}]})";
    const auto model = Model::Read({text.begin(), text.end()}, "triangle.gltf"); // it looks along z
    auto* renderer = model->Template().GetTransform().Child(0).GetComponent<MeshRenderer>();
    ASSERT_TRUE(renderer);
    renderer->mesh->RecalculateNormals();
    EXPECT_EQ(renderer->mesh->normals[0], Forward);

    // Whoever holds the template that a model has holds the model.
    Content::AddFile("triangle.gltf", text);
    Held<SceneObject> held("triangle");
    ASSERT_TRUE(held);
    Content::UnloadUnused();
    EXPECT_TRUE(held);
    held = {};
    Content::UnloadUnused();
    EXPECT_EQ(Content::LoadedCount(), 0);
}

}
