#include "engine/particles/Particles.h"
#include "engine/Register.h"
#include "engine/frame/Frame.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

using namespace Engine;

namespace {

class ParticlesTest : public testing::Test {
protected:
    ParticlesTest() {
        RegisterEngine();
        Clock::UseFixedSteps(0.125, DateTime(2026, 1, 1));
        emitter = &SceneObject::Create("sparks").AddComponent<Particles>();
        emitter->ratePerSecond = 16;
        emitter->lifeTime = {1, 1, {}};
        emitter->shape = Particles::Shape::Point;
    }
    ~ParticlesTest() override {
        Scene::Clear();
        Clock::UseRealTime();
    }
    void RunFrames(int count) {
        for (int i = 0; i < count; ++i) Frame::Run();
    }
    Particles* emitter;
};

TEST_F(ParticlesTest, LiveMoveAndDie) {
    emitter->gravity = 0;
    RunFrames(4);
    EXPECT_EQ(emitter->Count(), 8);
    emitter->GetTransform().SetPosition({100, 0, 0}); // they stay where they were emitted
    EXPECT_LT(emitter->Living()[0].position.x, 1);
    RunFrames(20);
    EXPECT_NEAR(emitter->Count(), 16, 2);
    emitter->Stop();
    EXPECT_TRUE(emitter->IsAlive());
    RunFrames(9);
    EXPECT_FALSE(emitter->IsAlive());
}

TEST_F(ParticlesTest, BurstsComeOnceARoundAndRespectTheLimit) {
    emitter->ratePerSecond = 0;
    emitter->loop = false;
    emitter->duration = 1;
    emitter->bursts = {{0, 5, 5, 1, 0.01f}, {0.5f, 50, 50, 1, 0.01f}};
    emitter->mostParticles = 20;
    RunFrames(1);
    EXPECT_EQ(emitter->Count(), 5);
    RunFrames(5);
    EXPECT_EQ(emitter->Count(), 20);
    RunFrames(20);
    EXPECT_FALSE(emitter->IsPlaying());
    EXPECT_EQ(emitter->Count(), 0);

    emitter->loop = true;
    emitter->duration = 0.3f; // no round begins with a frame
    emitter->bursts = {{0, 1, 1, 1, 0.01f}};
    emitter->lifeTime = {100, 100, {}};
    emitter->Play();
    RunFrames(11);
    EXPECT_EQ(emitter->Count(), 5);
}

TEST_F(ParticlesTest, SameSeedSamePicture) {
    emitter->shape = Particles::Shape::Sphere;
    emitter->Simulate(0.5f, true, true);
    const auto first = emitter->Living();
    emitter->Simulate(0.5f, true, true);
    ASSERT_EQ(first.size(), emitter->Living().size());
    for (size_t i = 0; i < first.size(); ++i) EXPECT_EQ(first[i].position, emitter->Living()[i].position);
    emitter->loop = false;
    emitter->Simulate(10, true, false); // over its end
    emitter->Play();
    RunFrames(2);
    EXPECT_GT(emitter->Count(), 0);
}

}
