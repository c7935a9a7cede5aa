#pragma once

#include <memory>
#include <vector>

#include "core/util/NonReallocatingList.h"
#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"
#include "run/movement/kinematics/CrashMode.h"
#include "run/movement/kinematics/MoveActions.h"
#include "run/movement/kinematics/RunnerState.h"
#include "run/streaming/DynamicTrigger.h"

namespace Engine {
class Curve;
}

namespace Brenvik::Velmora {

namespace Runner::Animations {
class CharacterAnimationController;
}
class CameraFollowPlayer;
class CharacterAnimationEvents;
class CharacterInstance;
class MainCharacterAnimationController;
class PickUpsController;
class RunnerController;
class RunnerPhysicsController;
class VqCharacterController;
enum class GoalType : int;

/// Where the running character is and the ways in which it can move: along its lane, between lanes, through the air.
/// `CharacterPathKinematics` drives it. Lengths are world units and times seconds; the track runs along +z, and the
/// lanes 0, 1 and 2 lie at x -1.25, 0 and 1.25. Each section below names the source that holds it.
class AbstractCharacterPathKinematics : public Engine::Component {
public:
    using Animation = MainCharacterAnimationController;
    enum class KitingState : int { None, Ascending, Kiting, Descending };
    enum class LaserShipState : int { None, Ascending, Flying, Descending, Jumping, Diving };

    static constexpr float GravityConstant = -20; // on the ground; each kind of jump has a gravity of its own
    static constexpr float NearGroundDistance = 0.25f;
    static constexpr float MinCollisionClipLength = 0.1f;
    static constexpr float MinSideCollisionClipLength = 0.2f;
    static constexpr float NormalJumpTime = 0.4f; // to the top
    static constexpr float NormalJumpHeight = 1.5f;
    static constexpr float JetbikeJumpTime = 0.4f;
    static constexpr float JetbikeJumpHeight = 1.2f;
    static constexpr float LaserShipJumpTime = 0.55f;
    static constexpr float LaserShipJumpHeight = 1.5f;
    static constexpr float SupersonicBoardLoopJumpTime = 0.6f;
    static constexpr float SupersonicBoardLoopJumpHeight = 1.4f;
    static constexpr float SnowballSpeedupTimeAmount = 1;
    static constexpr float SnowballSpeedIncreaseAmount = 10;
    static constexpr float LaserShipHeightChangeSpeed = 0.3f;
    static constexpr float TargetLaserShipAirPosition = 20;

    // Content sets these.
    Engine::Ref<RunnerController> runnerController;
    Engine::Ref<RunnerPhysicsController> gamePhysicsController;
    Engine::Ref<PickUpsController> pickUpsController;
    Engine::Ref<Runner::Animations::CharacterAnimationController> characterAnimationController;
    std::shared_ptr<Engine::Curve> kiteAscendingCurve;
    float kiteHeightChangeSpeed = 0; // progress for each unit run
    float laneJumpSpeed = 1;         // progress for each unit run
    float smoothFactorBase = 3;
    float slamDownSpeed = 5;
    float duckTimeout = 0.3f;
    float wobbleTimeout = 1.5f;

    // The run controller hands in the camera, and `SetCharacter` the other two.
    Engine::Ref<CameraFollowPlayer> cameraFollowPlayer;
    Engine::Ref<VqCharacterController> characterController;
    Engine::Ref<MainCharacterAnimationController> mainCharacterAnimationController;

    // Place and speed.
    Engine::Vector3 worldSpacePosition{0}; // of the feet
    Engine::Vector3 previousWorldSpacePosition{0};
    Engine::Vector3 laneSpacePosition{0};   // the lane's x and z, with the world's y
    Engine::Vector3 currentLanePosition{0}; // y is the lane's floor
    Engine::Vector3 groundWorldSpacePosition{0};
    Engine::Vector3 obstacleHeightAdjustment{0};
    Engine::Vector3 currentFrameOffset{0}; // a shift to the origin that the model hasn't had yet
    Engine::Rotation worldspaceRotation = Engine::NoRotation;
    float initialZOffset = 0;
    float currentSpeed = 2.5f;
    float laneWidth = 0;
    int currentLane = 0;      // during a change, the lane that is being entered
    int currentLaneIndex = 0; // the lane from which x is measured
    float airPosition = 0;    // the height while in the air
    float raisedGroundHeight = 0;
    float additionalFixedGroundGravity = 0; // a drop for each update, whatever its length

    // What the character is doing.
    Runner::RunnerState currentRunnerState = Runner::RunnerState::Running;
    CrashMode currentCrashMode = CrashMode::Normal;
    bool canMove = true; // while false, updates run with a time step of zero
    bool canJump = false;
    bool godMode = false;
    bool gameOver = false;
    bool crashed = false;
    bool fallenDown = false;
    bool changingLane = false;
    bool isOnGround = false;
    bool isNearGround = false;
    bool isOnRamp = false;
    bool isDucking = false;
    bool isInWobble = false;
    bool animateJump = false;
    bool animateSuperJump = false;
    bool animateCraneJump = false;
    bool slammedDown = false;
    bool isSwinging = false;
    bool isKiting = false; // until the hero lets go of the kite
    bool isLaserShiping = false;
    bool isLevelFlooded = false;
    bool increasedSpeed = false;
    KitingState kiteState = KitingState::None;
    LaserShipState currentLaserShipState = LaserShipState::None;

    // Seconds into a sequence that the animation times, or -1 outside it.
    float transitionUpTime = -1;
    float transitionDownTime = -1;
    Engine::Vector3 transitionStartPosition{0};
    Engine::Vector3 transitionEndPosition{0};

    // The looping pipe writes these.
    bool isInsideLoopingTunnel = false;
    bool isInLoopingAnimation = false;
    bool isLoopingAllowed = false;

    Engine::CallbackList<> onHitGround;

    // AbstractCharacterPathKinematics.cpp: life, the step along the track, speed and dynamic triggers.

    virtual const char* Tag() const = 0;
    virtual void Init();
    /// Takes none to let go of the character.
    virtual void SetCharacter(CharacterInstance* characterInstance);
    virtual void StartRun(Engine::Vector3 position, bool withIntro);
    /// Stands the character at `position`. With an intro it waits there for `OnIntroEnd`.
    virtual void Reset(Engine::Vector3 position, bool withIntro, bool resetSuperjump);
    virtual void OnIntroEnd();
    virtual void ResetWobble();
    /// Advances along the lane and works out `airPosition`. The collision step sets the height.
    virtual void Move(float deltaTime);
    void OffsetTo000(Engine::Vector3 offset);
    /// Pauses or resumes the character's looping sounds.
    void Pause(bool pause);

    void IncreaseSpeed(float speedIncreaseAmount, float delay, bool enableTunnel);
    void ResetIncreasedSpeed();
    /// Counts the delay down, and adds the increase to `speed` once it has run out.
    float GetIncreasedSpeed(float speed, float deltaTime);

    void EnqueueDynamicTrigger(const DynamicTrigger& trigger);
    void ClearDynamicTriggers() { dynamicTriggers.clear(); }
    /// The distance along z from the body to the first trigger of that type, or the largest float if there is none.
    float DistanceToDynamicTrigger(DynamicTrigger::DynamicTriggerTypes type) const;

    // Moves.cpp: the queue of moves.

    /// Offers a move for the next update. Without `canQueue` it is dropped while it would have to wait for another.
    void QueueMoveAction(MoveActions moveAction, bool canQueue);
    virtual bool CanQueueMoveAction() const { return !blockMoveQueue; }
    void ClearInputQueue() { moveQueue.Clear(); }

    // Lanes.cpp

    /// Puts the character on a lane in the next update, without the motion of a change.
    void PositionCharacterOnLane(int lane);
    /// How far the running change goes along x in all; 0 when none runs.
    float GetLaneOffset() const;
    /// The x of the middle lane for a side lane's, and of a random side lane for the middle's.
    float GetRandomDifferentLaneXPos(float xPos) const;
    virtual void UpdateChangeLaneMesh();

    // Jumps.cpp: jumps, slams, ducks and swings.

    bool IsInTheAir() const;
    void Jump();
    void SlamDown();
    void ResetJump(bool resetSuperjump);
    virtual void ResetDuck();
    /// Flies `distance` along the track. The curve gives the height above the start for the part of the way behind.
    void SuperJump(Engine::Vector3 startPosition, std::shared_ptr<Engine::Curve> jumpCurve, float distance,
                   bool shockwaveOnLand, bool resetSpeedOnLand, bool animateCamera);
    /// Hangs at the joint's height until `EndSwing`, and takes no moves until `ReleaseSwing`.
    void StartSwing(Engine::Transform* swingJoint);
    void EndSwing();
    void ReleaseSwing() { blockMoveQueue = false; }

    // Rides.cpp: what things on the track set off, laser ship, and the board's flood.

    void StartSliding(float slidingFOV, float delay, float speedIncreaseAmount);
    void StopSliding();
    /// May be called in every update of the charge.
    void StartCheckpointCharge(float fov, float extraSpeed);
    void TriggerImpactAnimation();
    void ResetCheckpointCharge();
    void StartSnowpileCharge(float fov, float extraSpeed);
    void StopCharging();
    void StartKiting(float extraSpeed, float delay);
    void StopKiting();
    /// Rises from here under a kite, until `ComeDown`.
    void TakeOff();
    void ComeDown();
    void StartSnowball(float duration);
    /// Stops the ship if it is already flying.
    void StartLaserShip();
    void StopLaserShip();
    void EnableSupersonicBoardFloodedState(bool enable);

    static void Register();

protected:
    CharacterAnimationEvents* AnimationEventsIfBound() const;
    Engine::Vector3 BodyPosition() const;
    void ReportGoal(GoalType goal, int amount);

    float LaneX() const { return laneOffset + laneWidth * static_cast<float>(currentLaneIndex - 1); }
    void SetLaneOffset(float stepDistance);
    void ReverseChangeLane();

    bool DuckTimeoutPassed() const;
    void OnGroundHit();

    void LaserShipUpAction();
    void LaserShipDownAction();

    NonReallocatingList<MoveActions> moveQueue{20};
    MoveActions previousMoveAction = MoveActions::None;
    bool blockMoveQueue = false;

    Engine::Vector3 targetLanePosition{0}; // where the last reset was; a blocked character dodges towards its x
    Engine::Vector3 jumpVector{0};
    Engine::Rotation currentPathRotation = Engine::NoRotation;
    Engine::Rotation currentRotation = Engine::NoRotation;

    bool jumpingLeft = false;
    float laneOffset = 0;
    float laneOffsetProgress = 1;
    float previousLaneOffsetProgress = 1;

    bool wasJumpTriggeredThisFrame = false;
    bool canShockwave = true;
    float cachedJumpHeight = 0;    // where the last jump began or ended
    float gravityAcceleration = 0; // the vertical speed that ground gravity has built up
    float duckStartTime = -1000;
    float wobbleTime = 0;

private:
    void HandleDynamicTriggers();
    void UpdateAirPosition(float deltaTime);

    void ResetGravityAndInitialSpeed();
    void UpdateJump(float deltaTime);
    void UpdateSuperJump(float deltaTime);
    void UpdateSwing(float deltaTime);
    void StartCatching(float height);
    void Catch(float height, float deltaTime);

    void UpdateKiteHeight(float deltaTime);
    void UpdateLaserShip(float deltaTime);
    void UpdateLaserShipJump(float deltaTime);
    void StartLaserShipJump(LaserShipState kind);
    void ReturnLaserShipToFlying();

    std::vector<DynamicTrigger> dynamicTriggers; // sorted by z

    float speedIncrease = 0;
    float speedIncreaseDelay = 0;
    bool shouldEnableSuperSpeedTunnel = false;
    bool superSpeedTunnelEnabled = false;
    bool resetSpeedOnLanding = false;

    float gravity = 0;
    float initialJumpSpeed = 0;
    float jumpSpeed = 0;
    float lastJumpHeight = 0; // the highest point so far, or the lowest of a dive

    std::shared_ptr<Engine::Curve> superJumpCurve;
    float superJumpDistance = 0;
    float superJumpPercentage = 0;
    float superJumpDuration = 0;
    float superJumpStartPosition = 0;
    Engine::Ref<Engine::Transform> swingTransform;
    float heightToCatch = 0; // above the swing or spring that has taken him, when it did
    float timeToCatch = 0;

    float startingKiteAirPosition = 0;
    float previousKiteAirPosition = 0;
    float targetKiteAirPosition = 0;
    float kiteHeightOffsetProgress = 0;

    float laserShipHeightOffsetProgress = 0;
    bool zeroOut = false; // the ship's move interrupted its opposite, and ends on crossing the cruising height
};

}
