#pragma once

#include "characters/animation/MainCharacterAnimationController.h"
#include "run/movement/collision/CollideType.h"
#include "run/movement/kinematics/AbstractCharacterPathKinematics.h"

namespace Brenvik::Velmora {

class CollidableObject;
class CollisionController;
class LevelBlockBehaviour;
class LevelBlockData;
struct KvHitInfo;

/// Moves the running character. Each update carries out the player's last move, advances, sweeps the character's box
/// over the track and decides what came of it: a landing, a wobble, a crash. Longer sequences are started by the run
/// controller and ended by the character's clips. Each section below names the source that holds it.
class CharacterPathKinematics : public AbstractCharacterPathKinematics {
public:
    enum class LoopingDirection : int { Left, Right };

    // Content sets these.
    Engine::Ref<CollisionController> collisionController;
    float smallObstacleHeight = 1; // running into something up to this high is a small crash
    float snapToCameraSpeed = 10;

    Engine::Ref<LevelBlockBehaviour> levelBlockBehaviour;
    float runningSpeed = 2.5f;
    float rooftopHeight = 0; // 0 on the street
    bool inputPaused = false;
    bool specialEventEnded = false; // the hero brakes and cheers, and nothing moves him any more
    MoveActions currentInputFilter = MoveActions::All;

    // Raised when the move is carried out.
    Engine::CallbackList<> onActionUp;
    Engine::CallbackList<> onActionDown;
    Engine::CallbackList<> onActionLeft;
    Engine::CallbackList<> onActionRight;

    Engine::CallbackList<> onFxCrashStarted;
    Engine::CallbackList<> onFxFallStarted;

    // CharacterPathKinematics.cpp: life, the order of a frame, and speed.

    const char* Tag() const override { return "CharacterPathKinematics"; }
    void Init() override;
    void StartRun(Engine::Vector3 position, bool withIntro) override;
    void Reset(Engine::Vector3 position, bool withIntro, bool resetSuperjump) override;
    void ResetToStartPosition();
    /// On the street of a new track; a jump goes on.
    void StandUp();
    void OnIntroEnd() override;
    void EndRun();

    void SetInitialPathMesh(LevelBlockBehaviour* block);
    void SetNextPathMesh(LevelBlockBehaviour* block);
    LevelBlockData* GetCurrentLevelBlock() const;

    void OnUpdate(float deltaTime);
    void Move(float deltaTime) override;
    void OffsetCharacterOnStartForSeconds(float time) { UpdateMove(time); }
    /// Lets the running speed fall to 0 for the rest of the run; a higher `speed` stops sooner.
    void LerpSpeedOfCharacterToPause(float speed);
    /// Places the model, its shadow and the camera.
    void OnLateUpdate(bool updateOnlyCamera);
    /// Draws the model towards a point in the camera's space, until the next reset.
    void OnSnapToCamera(float offsetx, float offsety, float offsetz);

    // Moves.cpp: which moves are allowed, and what they do.

    bool CanQueueMoveAction() const override { return !blockMoveQueue && !inputPaused && !specialEventEnded; }
    void SetAllowedInputFilter(MoveActions filter);
    void ClearAllowedInputFilter() { SetAllowedInputFilter(MoveActions::All); }
    void ResetInput();
    /// Returns false and changes nothing if input is already paused.
    bool TryPauseInput();
    /// Returns false and changes nothing if input isn't paused.
    bool TryResumeInput();
    void HandleUpAction();
    void HandleDownAction();
    void HandleLeftAction() { HandleSideAction(MoveActions::Left); }
    void HandleRightAction() { HandleSideAction(MoveActions::Right); }
    void AnimateCharacterToMiddleLane();

    // Lanes.cpp

    /// Starts a change of lane. The caller makes sure that there is a lane on that side.
    bool ChangeLane(bool left);
    void UpdateChangeLaneMesh() override;

    // Jumps.cpp: these follow the clips, a gadget's too.

    void OnDuckStart() { isDucking = true; }
    void OnDuckEnd();

    // Crashes.cpp: wobbles, crashes and falls.

    /// Crashes into the object last hit, unless a shield, the superpower, save-me or god mode prevents it.
    virtual void OnCrashStart();
    void DefeatCharacter(CollidableObject* collidableObject);
    /// Does nothing in god mode or after a crash.
    void FallDown(CrashMode crashMode);
    void OnCrashEnd();
    /// The crash's clip was left. If it hasn't told its end, nothing else will.
    void OnCrashLeft();
    /// For `wobbleTimeout` from now, a side hit is a crash.
    void StartOrExtendWobbleAnimation(bool shakeCamera);
    void ResetWobble() override;

    // Sequences.cpp: what the character's clips time.

    void SetCharacter(CharacterInstance* characterInstance) override;
    /// Starts the climb onto a rooftop (`intro`) or the way down from it.
    void AddRooftopTransition(bool intro, Engine::Vector3 endPosition);
    /// Stands the character on the roof, or on the street.
    void EndRooftopTransition(bool onRoof);
    void OnSaveMe(Engine::Vector3 position, CrashMode crashMode);
    void OnSaveMeWithKite(Engine::Vector3 position);
    /// What waited for the end of a save-me.
    void EndSpecialEventIfDue();
    /// Waits for the end of a save-me in progress.
    void TriggerEndOfSpecialEvent();
    void StartLandingAfterQTE(float clipLength, float blendDuration);
    /// Does nothing while the character ducks, is in the air or is a snowball.
    void SetFightAction(Animation::FightAction fightAction);

    void WhenDestroyed() override { CleanDelegates(); }
    static void Register();

private:
    // CharacterPathKinematics.cpp
    int StageSpeed() const;
    float NextRunningSpeed(float deltaTime);
    void SetTimeOnPreviousSpeed(int speed);
    void MoveInSteps(float deltaTime);
    void UpdateMove(float deltaTime);
    void ApplyRootMotion();
    void PlaceShadow();
    void SnapToCamera();

    // Moves.cpp
    void WorkOffMoveQueue();
    void HandleUp();
    void HandleDown();
    void HandleDownInAir();
    void HandleSideAction(MoveActions side);
    void NormalJump(MoveActions side);
    void SupersonicBoardLoopToDirection(LoopingDirection direction);
    bool CanSlam() const;

    // Jumps.cpp
    void Land();
    void CollectJumpedOverObjects();
    void ReportJumpedOverObjects();
    void OnDisableShockwave() { canShockwave = false; }
    void OnLongJumpMidAir();
    void OnEndCraneJump();

    // CollisionStep.cpp
    void UpdateMoveCollision(float deltaTime);
    void UpdateHeight(float deltaTime);
    /// Returns false if the rest of the collision step is to be left out.
    bool Sweep(float deltaTime);
    Engine::Vector3 TriggerCentre() const;
    /// Returns whether it is a crash.
    bool RespondTo(CollideType result, bool movingRight);
    bool RespondToSideHit(bool right);
    bool SmashesThrough() const;
    void CheckFallFromRooftop();
    void ProbeGround();
    bool OnCollideCallback(CollidableObject* collidableObject, KvBoxCollider* collider, KvHitInfo& hit,
                           Engine::Vector3 position, Engine::Vector3 movementDirection,
                           CollideDelegateType contactType);

    // Crashes.cpp
    CrashMode GetCrashMode(CollidableObject* collidableObject);
    void OnCrash(const Engine::CallbackList<>& effects);
    bool CanFall() const;
    void OnFallEnd();
    /// Starts a wobble, or returns true if the side hit is one too many.
    bool DetermineWobble(bool right);
    void UpdateWobble();

    // Sequences.cpp
    void ListenToAnimation(bool listen);
    void CleanDelegates() { ListenToAnimation(false); }
    bool IsInTransition() const { return transitionUpTime >= 0 || transitionDownTime >= 0; }
    void UpdateClimb(float deltaTime);
    void UpdateDescent(float deltaTime);
    void OnSpecialEventEnd();

    MoveActions pausedInputFilter = MoveActions::All; // what resuming restores
    bool previousJumpedLeft = false;
    bool previousJumpedRight = false;
    int changeLaneIndex = 0;    // counts the changes since the last reset
    int changeLaneHitIndex = 0; // the last of them that a side hit turned back

    OnCollideDelegate onCollideInstance;
    Engine::Vector3 hitNormal{0};

    double timeSinceSpeedStart = 0;
    int analyticsCurrentSpeed = 0;
    bool lerpEventEnd = false;
    float lerpSpeedEventEnd = 1;
    float lerpAmountEventEnd = 0;

    bool isSpecialGameOverTriggered = false;

    float previousRootOffset = 0;
    float modelLag = 0; // how far the model is still to the right of the place to which a change of lane has led
    bool isSnappingToCamera = false;
    Engine::Vector3 snapToCameraOffset{0};
    float snapToCameraBlend = 0;

    // For the goals of special events. Each list holds an object once.
    Engine::List<Engine::Ref<CollidableObject>> jumpOverObjects;
    Engine::List<Engine::Ref<CollidableObject>> objectsJumpedFrom;
    Engine::List<Engine::Ref<CollidableObject>> slideUnderObjects;
    bool shouldCheckForJumpOver = false;
    bool didRemoveTakeOffObjects = false;
};

}
