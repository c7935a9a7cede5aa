#include "animation/GameTime.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "effects/projectiles/ClearingEffect.h"
#include "effects/superpower/SuperpowerController.h"
#include "effects/trails/Trail.h"
#include "effects/vfx/EffectController.h"
#include "engine/content/Content.h"
#include "engine/particles/Particles.h"
#include "kinds/ClearType.h"
#include "run/effects/ProjectileController.h"
#include "run/effects/VFXPoolBase.h"
#include "run/effects/VfxManager.h"
#include "support/PlayedRun.h"

using namespace Brenvik::Velmora;

namespace {

template <class T> std::vector<T*> ActiveBelow(const Engine::Component& parent) {
    return parent.GetObject().GetComponentsInChildren<T>(false);
}

TEST(RunEffects, EveryBurstShowsAndGoesBackAfterASecondOfRunTime) {
    PlayedRun::Play([](PlayedRun& run) {
        VfxManager& vfx = *run.Controller().vfxManager;
        auto& stage = Engine::SceneObject::Create("Stage", &run.Controller().GetTransform()).GetTransform();
        for (int type = 0; type <= static_cast<int>(ParticleType::BrickWallDestruction); ++type)
            vfx.Play(static_cast<ParticleType>(type), Engine::Zero, 1, &stage, {"_Tex0Color1", Engine::White});
        run.Frames(3);
        EXPECT_EQ(ActiveBelow<VFXPoolBase>(stage).size(), 9u);
        const auto expectAllToFly = [&stage] {
            for (const auto* particles : ActiveBelow<Engine::Particles>(stage))
                EXPECT_GT(particles->Count(), 0) << particles->Name();
        };
        expectAllToFly();

        GameTime::Pause();
        run.Frames(70);
        EXPECT_EQ(ActiveBelow<VFXPoolBase>(stage).size(), 9u);
        expectAllToFly();
        GameTime::Resume(1, 0, 1);
        run.Frames(60);
        EXPECT_EQ(ActiveBelow<VFXPoolBase>(stage).size(), 0u);
        EXPECT_THROW(vfx.Play(static_cast<ParticleType>(10), Engine::Zero), Engine::ArgumentError);
    });
}

TEST(RunEffects, BlastsFlyTheirLaneFollowTheWorldAndAreUsedAgain) {
    PlayedRun::Play([](PlayedRun& run) {
        ProjectileController& blasts = *run.Controller().projectileController;
        const auto made = [&] { return blasts.GetObject().GetComponentsInChildren<ClearingEffect>().size(); };
        const auto flying = [&] { return ActiveBelow<ClearingEffect>(blasts); };
        const Engine::Vector3 from(1.25f, 50, 1000); // far from anything that could stop them
        const size_t atFirst = made();

        for (int round = 0; round < 2; ++round) {
            for (ClearType type : {ClearType::Shockwave, ClearType::Shockwave, ClearType::Shield})
                blasts.FireProjectile(type, from, 2000, 10, true);
            ASSERT_EQ(flying().size(), 3u);
            EXPECT_EQ(flying()[0]->GetTransform().Position().x, 1.25f);
            EXPECT_EQ(flying()[1]->GetTransform().Position().x, 0) << "the shield's takes the middle lane";
            blasts.Offset({0, 0, -500});
            run.Frames(2);
            EXPECT_NEAR(flying()[0]->GetTransform().Position().z, 502, 2);
            EXPECT_TRUE(run.Until([&] { return flying().empty(); }, 1));
            EXPECT_EQ(made(), atFirst + 1);
        }

        blasts.FireProjectile(ClearType::SaveMe, from, from.z - 1, 3, true); // fired beyond its block's end
        blasts.FireExplosion(ClearType::ExplosionBlast, from, 6, 12);
        EXPECT_TRUE(run.Until([&] { return flying().empty(); }, 1));

        blasts.FireProjectile(ClearType::LaserShipLaser, from, 2000, 40, true);
        blasts.StopAndClearProjectiles();
        run.Frames(1);
        EXPECT_TRUE(flying().empty());
        EXPECT_THROW(blasts.FireProjectile(ClearType::Hit, from, 0, 1, false), Engine::ArgumentError);
    });
}

TEST(RunEffects, APowerUpStaysUntilItsEndHasPlayedUnlessItIsEndedAtOnce) {
    PlayedRun::Play([](PlayedRun& run) {
        EffectController& shield = *run.Controller().characterController->shield;
        const auto shows = [&] { return shield.objects[0]->ActiveSelf(); };
        for (bool immediate : {false, true, false}) {
            EXPECT_FALSE(shows());
            shield.StartEffect(false);
            run.Frames(5);
            shield.DisableEffect(immediate);
            EXPECT_EQ(shows(), !immediate);
            run.Frames(30);
        }

        // Picked up again while it shrinks away.
        shield.StartEffect(false);
        shield.DisableEffect(false);
        shield.StartEffect(false);
        run.Frames(60);
        // And while it stands there: it must not blink.
        for (int i = 0; i < 30; ++i) {
            EXPECT_TRUE(shows());
            EXPECT_NEAR(shield.objects[0]->GetTransform().LocalScale().x, 1, 0.01f) << i;
            if (i == 5) shield.StartEffect(false);
            run.Frames(1);
        }
    });
}

TEST(RunEffects, RibbonsFollowTheWorldBackToItsOrigin) {
    PlayedRun::Play([](PlayedRun& run) {
        RunnerController& controller = run.Controller();
        run.Frames(60);
        for (TrailTypes type : {TrailTypes::Intro, TrailTypes::Rooftop}) {
            controller.superpowerController->EnableTrail(true, type);
            run.Hero().Jump();
            run.Frames(10);
            const auto ribbons = ActiveBelow<Engine::Renderer>(*controller.superpowerController->trailController);
            ASSERT_EQ(ribbons.size(), 1u);
            const float length = ribbons[0]->WorldBounds().Size().z;
            const float usualLimit = std::exchange(controller.maxPlayerPositionBeforeOffset, 0);
            run.Frames(1);
            controller.maxPlayerPositionBeforeOffset = usualLimit;
            EXPECT_LT(run.Hero().worldSpacePosition.z, 1);
            EXPECT_GT(length, 0.7f);
            EXPECT_NEAR(ribbons[0]->WorldBounds().Size().z, length, 0.6f);
            run.Frames(60);
        }

        // Who dives from a kite's height draws no line up to the sun.
        controller.superpowerController->EnableTrail(true, TrailTypes::Intro);
        run.Hero().Jump();
        run.Frames(10);
        run.Hero().worldSpacePosition.y = 8;
        run.Hero().HandleDownAction();
        const auto streak = ActiveBelow<Engine::Renderer>(*controller.superpowerController->trailController)[0];
        float highest = 0;
        ASSERT_TRUE(run.Until([&] {
            highest = std::max(highest, streak->WorldBounds().Size().y);
            return !run.Hero().IsInTheAir();
        }));
        EXPECT_GT(highest, 1);
        EXPECT_LT(highest, 3);
    });
}

TEST(RunEffects, ALongRibbonReachesItsHead) {
    auto& trail = Engine::SceneObject::Create("Trail").AddComponent<Trail>();
    trail.lifeTime = 10;
    for (int i = 0; i < 300; ++i) {
        GameTime::time += 1 / 60.0f;
        trail.GetTransform().SetPosition({0, 0, 2 * i});
        trail.OnUpdate();
    }
    trail.GetTransform().SetPosition(Engine::Zero); // else its bounds reach there anyway
    EXPECT_NEAR(trail.WorldBounds().Most().z, 598, 1);
}

TEST(RunEffects, NoSuperpowerLeavesAnythingShowingOnTheHero) {
    PlayedRun::Play([](PlayedRun& run) {
        for (const std::string hero : {"kasimo", "mirena", "dorvo", "tibbo", "osker"}) {
            auto* joint = &Engine::SceneObject::Create(hero).GetTransform();
            auto& power =
                Instantiate(*Engine::Content::Load<SuperpowerController>("effects/superpower/" + hero), joint);
            power.Init(joint, joint, joint, joint, joint);
            for (bool brokenOff : {false, true}) {
                EXPECT_THAT(ActiveBelow<Engine::Particles>(*joint), testing::IsEmpty()) << hero;
                power.OnSuperpowerStart();
                power.OnSuperpowerIntroEnd();
                run.Frames(2);
                EXPECT_THAT(ActiveBelow<Engine::Particles>(*joint), testing::Not(testing::IsEmpty())) << hero;
                if (!brokenOff) power.OnSuperpowerForwardEnd();
                power.OnSuperpowerEnd();
                run.Frames(60); // what shrinks away or still flies
            }
            EXPECT_THAT(ActiveBelow<Engine::Particles>(*joint), testing::IsEmpty()) << hero;
        }
    });
}

TEST(RunEffects, AHeroTakesNoSparksOfTheRunToItsResult) {
    PlayedRun::Play([](PlayedRun& run) {
        run.Frames(60);
        const auto& hero = *run.Controller().characterController;
        const auto& clips = *run.Game().characterManager->selectedCharacter->characterAnimationEvents;
        clips.onSaveMeChargeVfx();
        clips.onCheckpointChargeVfx();
        run.Controller().superpowerController->OnSuperpowerStart();
        run.Frames(20);
        EXPECT_THAT(ActiveBelow<Engine::Particles>(hero), testing::Not(testing::IsEmpty()));
        run.Controller().superpowerController->OnSuperpowerEnd();
        run.Game().FireAction(GameAction::Pause);
        run.Frames(1);
        run.Game().FireAction(GameAction::Ok);
        ASSERT_EQ(run.State(), "GameOver");
        for (const auto* sparks : ActiveBelow<Engine::Particles>(hero))
            EXPECT_EQ(sparks->Count(), 0) << sparks->Name() << " in " << sparks->GetTransform().Parent()->Name();
    });
}

}
