#include "animation/AnimationStateMachine.h"
#include "app/Register.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Content.h"
#include "engine/frame/Frame.h"
#include "engine/time/Clock.h"
#include "run/setpieces/raccoons/RaccoonAnimationController.h"
#include "run/setpieces/raccoons/RaccoonAnimationEvents.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"
#include "sound/AudioEventManager.h"
#include "support/PlayedRun.h"

using namespace Engine;
using namespace Brenvik::Velmora;
using Controller = RaccoonAnimationController;

namespace {

class RaccoonAnimationTest : public testing::Test {
protected:
    RaccoonAnimationTest() {
        RegisterGame();
        Content::Open("content");
        machine = Content::Load<AnimationStateMachine>("characters/animation/raccoon");
        SceneObject& model = Instantiate(*Content::Load<SceneObject>("models/raccoon"));
        raccoon = &model.AddComponent<Controller>();
        raccoon->animation = &model.AddComponent<ClipPlayer>();
        raccoon->Preload(*machine);
        raccoon->raccoonAnimationEvents->audioEnabled = false;
    }
    ~RaccoonAnimationTest() override {
        Scene::Clear();
        Content::Close();
    }

    Ref<AnimationStateMachine> machine;
    Ref<Controller> raccoon;
};

TEST_F(RaccoonAnimationTest, EveryDefeatEndsInOneDespawnAndOnlyBasicOnesHitTheScreen) {
    std::string heard;
    RaccoonAnimationEvents& events = *raccoon->raccoonAnimationEvents;
    events.onScreenSlam.Assign([&](float) { heard += "slam "; });
    events.onRaccoonDisappear.Assign([&] { heard += "puff "; });
    events.onDespawn.Assign([&] { heard += "gone"; });
    for (RaccoonType type : {RaccoonType::Basic, RaccoonType::Big, RaccoonType::Flyer})
        for (int index = 0; index < 7; ++index) {
            heard.clear();
            raccoon->Reset();
            raccoon->SetAnimationState(Controller::AnimationState::Idle, type);
            raccoon->OnUpdate(0.5f);
            raccoon->SetAnimationState(Controller::AnimationState::Alert);
            raccoon->OnUpdate(0.1f);
            raccoon->SetAnimationIndex(index);
            raccoon->SetAnimationState(Controller::AnimationState::Defeat, type);
            for (int frame = 0; frame < 20; ++frame) raccoon->OnUpdate(0.1f);
            EXPECT_EQ(heard, type == RaccoonType::Basic && index >= 3 ? "slam puff gone" : "puff gone") << index;
        }

    const Ref<AnimationStateMachine> own = raccoon->animationStateMachine;
    DestroyNow(&raccoon->GetObject());
    Frame::Run();
    EXPECT_FALSE(own) << "the machine goes with its raccoon";
}

TEST_F(RaccoonAnimationTest, ItsPuffIsStillHeardWhenItIsGone) {
    Clock::UseFixedSteps(1.0 / 60, DateTime(2026, 1, 1));
    Brenvik::AudioEventManager::Init(4);
    RaccoonAnimationEvents& events = *raccoon->raccoonAnimationEvents;
    events.audioEnabled = true;
    events.onDespawn.Assign([&] { raccoon->GetObject().SetActive(false); });
    raccoon->Reset();
    raccoon->SetAnimationState(Controller::AnimationState::Defeat, RaccoonType::Basic);
    int framesGone = 0;
    for (int frame = 0; frame < 200 && framesGone < 8; ++frame) {
        raccoon->OnUpdate(Clock::FrameStep());
        Frame::Run();
        Brenvik::AudioEventManager::OnUpdate();
        if (!raccoon->GetObject().ActiveSelf()) ++framesGone;
    }
    EXPECT_EQ(framesGone, 8);
    EXPECT_EQ(Brenvik::AudioEventManager::UsedCount(), 1);
    Brenvik::AudioEventManager::Cleanup();
    Clock::UseRealTime();
}

TEST_F(RaccoonAnimationTest, PropsGoBySeasonAndAreMadeOnce) {
    using Season = SeasonalConfigType;
    const auto config = [&](Season season, const char* name) {
        const RaccoonPropData data{&SceneObject::Create(name).AddComponent<RaccoonPropController>(),
                                   &raccoon->GetTransform()};
        return Controller::RaccoonPropConfig{season, {data}};
    };
    Controller::AnimationPropPair& pair = raccoon->animationPropPairs.emplace_back();
    pair.raccoonPropConfigs = {config(Season::Halloween, "lantern")};
    EXPECT_EQ(pair.GetRandomProp(Season::Christmas), nullptr);
    pair.raccoonPropConfigs.push_back(config(Season::Default, "pot"));
    pair.raccoonPropConfigs.push_back(config(Season::Default, "brush"));
    EXPECT_EQ(pair.GetRandomProp(Season::Christmas)->prop->Name(), "brush");

    raccoon->Init(*machine, Season::Halloween);
    raccoon->TrySetProp(pair.animationType);
    const SceneObject& shown = raccoon->GetTransform().Find("lantern")->GetObject();
    raccoon->TrySetProp(Controller::AnimationType::Baseball);
    EXPECT_FALSE(shown.ActiveSelf());
    raccoon->TrySetProp(pair.animationType);
    EXPECT_TRUE(shown.ActiveSelf());
}

TEST(Raccoons, ThatArePlacedTogetherDontMoveInStep) {
    PlayedRun::Play([](PlayedRun& run) {
        RaccoonCharacterController* placed = nullptr;
        Object::ForEach([&](Object& object) {
            auto* model = dynamic_cast<RaccoonCharacterController*>(&object);
            if (model && model->raccoonAnimationController->animationStateMachine) placed = model;
        });
        ASSERT_TRUE(placed);
        std::set<float> times;
        for (int time = 0; time < 5; ++time) {
            placed->raccoonAnimationController->Reset(); // as the pool gives them
            placed->Init(true, 0, RaccoonType::Basic, run.Record().seasonalConfigType);
            times.insert(placed->raccoonAnimationController->animationStateMachine->GetLayerCurrentNormalizedTime(0));
        }
        EXPECT_EQ(times.size(), 5u);
    });
}

}
