#pragma once

#include "TrackTest.h"
#include "animation/AnimationStateMachine.h"
#include "animation/GameTime.h"
#include "characters/CharacterInstance.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/roster/SkinData.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/particles/Particles.h"
#include "engine/sound/Sound.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/camera/CameraShakeController.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/controller/RunnerController.h"
#include "run/movement/animation/CharacterAnimationController.h"
#include "run/movement/collision/RunnerPhysicsController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerStateData.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/track/StageData.h"
#include "screens/haptics/HapticManager.h"

namespace Brenvik::Velmora {

/// A character without model or clips on an endless block, at 12 units a second and 60 frames a second.
class RunnerTest : public TrackTest {
protected:
    /// Stops at a crash, where the rest of a run would take over.
    struct Hero : CharacterPathKinematics {
        void OnCrashStart() override { crashed = true; }
    };
    static constexpr float Step = 1.0f / 60;

    void SetUp() override {
        TrackTest::SetUp();
        GameTime::Reset();
        hero = &Make<Hero>();
        WireRun();
        MakeCharacter();
        hero->Init();
        hero->SetCharacter(character);
        hero->characterAnimationController->SetCharacter(character);

        stage.playerSpeed = 12;
        auto& block = Make<LevelBlockBehaviour>();
        block.levelBlock = &blockData;
        block.stageData = &stage;
        block.endPosition.z = 10000;
        hero->StartRun(Engine::Zero, false);
        hero->SetInitialPathMesh(&block);
        Run(1);
    }

    void Run(int frames, float step = Step) {
        for (int frame = 0; frame < frames; ++frame) {
            GameTime::Advance(step);
            hero->OnUpdate(step);
            hero->OnLateUpdate(false);
        }
    }
    /// Offers the move, and runs the frame that carries it out.
    void Swipe(MoveActions move) {
        hero->QueueMoveAction(move, true);
        Run(1);
    }
    Engine::Vector3 Position() const { return hero->worldSpacePosition; }
    template <class T = CollidableObject> T& Place(const Box& box) {
        return TrackTest::Place<T>(run->placeables->nearObstacles, box);
    }

    Hero* hero = nullptr;
    RunnerController* run = nullptr;
    CharacterInstance* character = nullptr;
    CharacterAnimationEvents* clips = nullptr;
    StageData stage;

private:
    void WireRun() {
        auto& camera = Make<CameraFollowPlayer>();
        camera.camera = &Make<Engine::Camera>();
        camera.audioListener = &Make<Engine::SoundListener>();
        camera.cameraShakeController = &Make<CameraShakeController>();
        run = &Make<RunnerController>();
        run->characterPathKinematics = hero;
        run->specialEventsManager = &Make<SpecialEventsManager>();
        run->hapticManager = &haptics;
        run->runnerStateData = std::make_shared<RunnerStateData>();

        hero->runnerController = run;
        hero->cameraFollowPlayer = &camera;
        hero->collisionController = collision;
        hero->pickUpsController = &Make<PickUpsController>();
        hero->gamePhysicsController = &Make<RunnerPhysicsController>();
        hero->gamePhysicsController->characterPathKinematics = hero;
        hero->characterAnimationController = &Make<Runner::Animations::CharacterAnimationController>();
        hero->characterAnimationController->characterPathKinematics = hero;
    }

    void MakeCharacter() {
        auto& model = Make<VqCharacterController>();
        model.characterTransform = &model.GetTransform();
        model.rootJoint = &Engine::SceneObject::Create("Root", &model.GetTransform()).GetTransform();
        model.bodyJoint = model.rootJoint;
        model.vertigo = &Make<Engine::Particles>();
        model.skinData = &skin;
        for (auto* part : {&model.bodyRenderer, &model.headRenderer, &model.eyeRendererL, &model.eyeRendererR})
            *part = &Make<Engine::MeshRenderer>();
        run->characterController = &model;
        hero->cameraFollowPlayer->SetCharacter(model.rootJoint, model.rootJoint, model.rootJoint);

        clips = &Make<CharacterAnimationEvents>();
        animation.Init(Make<AnimationStateMachine>(), *clips, CharacterType::Kasimo);
        character = &Make<CharacterInstance>();
        character->characterController = &model;
        character->mainCharacterAnimationController = &animation;
    }

    MainCharacterAnimationController animation;
    LevelBlockData blockData;
    HapticManager haptics;
    SkinData skin;
};

}
