/*
 * Places the run camera once a frame. OnLateUpdate builds the view in currentCameraState: Follow
 * sets it from the runner's lane and a blended height, BlendFromAnimation and Glide mix in an
 * animated or earlier view, and ApplyState hands the result to the engine camera. After a crash
 * Follow is skipped, and the view kept from that moment moves with a short fall instead. The steps
 * change the same state one after another, so a later one has the last word.
 */
#include "run/camera/CameraFollowPlayer.h"

#include "animation/GameTime.h"
#include "engine/drawing/Camera.h"
#include "engine/time/Clock.h"
#include "run/camera/CameraShakeController.h"
#include "run/controller/RunnerController.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/base/CollidableTypes.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

/// Rigs author their camera looking along -z.
constexpr Rotation DefaultAnimationCameraRotation{0, 0, 1, 0};
// Bounds the camera's own y in the world, whereas the limits below are measured from the road.
constexpr float HighestOverTheBoard = 3.5f;
// Above the road that the camera follows. Further up or down he would leave the picture, as on a swing at whose end the
// superpower's camera is gone, or in a dive from a high ramp.
constexpr float HighestHero = 4.4f;
constexpr float LowestHero = -0.7f;
constexpr float LowestFall = -1.2f; // that the camera goes along with, after a crash

}

void CameraFollowPlayer::OnLateUpdate(Vector3 worldSpacePosition, float deltaTime, bool ignoreCameraClamp) {
    if (isHeroDrawnLast != CoversOnlyTheWorld()) DrawHeroInOrder();
    const CharacterPathKinematics* runner =
        runnerController ? runnerController->characterPathKinematics.Get() : nullptr;
    // Runs once per crash, as the mode is Death from then on. The view kept here is last frame's,
    // and the fall and shake are added to it anew each frame, so they don't pile up.
    if (runner && runner->crashed && currentFollowMode != CameraFollowMode::Death) {
        SetCameraMode(CameraFollowMode::Death);
        blendFromCameraState = currentCameraState;
        fallAfterCrash = 0;
    }
    const bool inIntro = animatedCameraTime < introBlendStartTime && currentFollowMode == CameraFollowMode::Animated;

    if (currentFollowMode == CameraFollowMode::Death) {
        // The kept view less its configured offset gives the height the camera was following. A
        // hero 3 below that counts as -1.2, which the camera reaches at 6 units a second in 0.2
        // seconds.
        const float road = blendFromCameraState.position.y - currentCameraConfig.positionOffset.y;
        const float fall = Clamp(worldSpacePosition.y - road, LowestFall, 0.0f); // it may have risen with a jump
        fallAfterCrash = MoveTowards(fallAfterCrash, fall, 6 * deltaTime);
        currentCameraState.position =
            blendFromCameraState.position + Up * fallAfterCrash + cameraShakeController->UpdateShakeController();
    } else if (runner) {
        UpdateHeight(*runner);
        const Vector3 onLane(worldSpacePosition.x, runner->currentLanePosition.y, worldSpacePosition.z);
        // Only x and z of the position count here, since Follow replaces y by the blended height.
        // In a pause the step of 0 holds x where it is.
        Follow(inIntro ? runner->laneSpacePosition : onLane, GameTime::paused ? 0 : Clock::FrameStep(), true,
               ignoreCameraClamp && !inIntro);
        // Shifts the camera by as much as the hero is outside the band: 5 above the road lifts it
        // by 0.6, 1 below lowers it by 0.3.
        if (currentFollowMode != CameraFollowMode::Animated) {
            const float road = currentCameraState.position.y - currentCameraConfig.positionOffset.y;
            const float height = worldSpacePosition.y - road;
            currentCameraState.position.y += height - Clamp(height, LowestHero, HighestHero);
        }
    }

    if (currentFollowMode == CameraFollowMode::BlendToNormal) {
        animatedCameraTime += deltaTime;
        // The rig is no longer read in this mode, so its last view is carried along with the
        // runner, or it would fall behind during the blend.
        animatedCameraState.position.z += worldSpacePosition.z - previousWorldSpacePosition.z;
        const float weight = animatedCameraTime * outroBlend01Factor;
        BlendFromAnimation(weight, isAnimatedCameraClamped);
        if (weight >= 1) SetCameraMode(CameraFollowMode::Normal);
    } else if (currentFollowMode == CameraFollowMode::Animated) {
        // Read before the time advances, so that it belongs to the same phase as inIntro.
        const float weight = FollowWeight();
        animatedCameraTime += deltaTime;
        animatedCameraState = {.position = characterCamera->Position(),
                               .rotation = characterCamera->WorldRotation() * DefaultAnimationCameraRotation,
                               .fieldOfView = 100 * characterAnimationCameraAttribute->LocalPosition().y};
        BlendFromAnimation(weight, isAnimatedCameraClamped && !ignoreCameraClamp);
        // The weight is also 1 when the intro begins. Without the test for inIntro the animation
        // could end on its first frame.
        if (!inIntro && weight >= 1 && lerpToNormalOnEnd) SetCameraMode(CameraFollowMode::Normal);
    }

    Glide(worldSpacePosition - previousWorldSpacePosition, deltaTime);

    // Comes after the blends, so that none of them can move the camera out of this range again.
    if (runner && runner->currentRunnerState == Runner::RunnerState::SupersonicBoarding)
        currentCameraState.position.y = Clamp(currentCameraState.position.y, 0.0f, HighestOverTheBoard);
    ApplyState(characterRoot->Position());
    // Set last, because UpdateHeight, the shift in z and Glide need the position of the frame
    // before.
    previousWorldSpacePosition = worldSpacePosition;
}

// The share of the following view against the animated one. It falls from 1 during the intro, is 0
// in between, and rises from outroBlendStartTime on: with a start at 3 and a factor of 2, it is
// 0.5 at 3.25.
float CameraFollowPlayer::FollowWeight() const {
    if (animatedCameraTime < introBlendStartTime) return 1 - animatedCameraTime * introBlend01Factor;
    return std::max(animatedCameraTime - outroBlendStartTime, 0.0f) * outroBlend01Factor;
}

// Picks a new height to blend to when the runner has clearly climbed or is falling. The early
// return leaves the heights as they are.
void CameraFollowPlayer::UpdateHeight(const CharacterPathKinematics& kinematics) {
    const bool inTransition = kinematics.transitionUpTime >= 0 || kinematics.transitionDownTime >= 0;
    if (runnerController->collisionController->GetCollideType() == CollideType::Front || inTransition ||
        kinematics.isLaserShiping)
        return;

    CameraBlendingController& heights = internalCameraBlendingController;
    const float level = heights.LastHeight();
    const Vector3 runner = kinematics.worldSpacePosition;
    const CollidableObject* ground = kinematics.collisionController->lastGroundCollidableObjectHit;
    if (kinematics.isOnGround && ground && runner.y >= level + 0.4f) {
        // A hop over a single low box doesn't move the camera.
        const bool lasting = kinematics.isOnRamp || ground->collidableType == CollidableTypes::Indestructible ||
                             ground->collidableType == CollidableTypes::Rooftop;
        // From a level of 0, standing on a box at 1.0 changes nothing, while a rooftop at 1.0 or a
        // box at 1.3 does.
        if (lasting || runner.y >= level + 1.3f)
            heights.AddBlendState(ground->GetTransform().Position().y + ground->obstacleSize.y - 0.089f, 0.55f);
    } else if (runner.y < level - 0.1f && runner.y < previousWorldSpacePosition.y) {
        // Looks for ground a little ahead and from above. FindGroundPosition leaves the height it
        // found in probe; if it finds none, the rooftop height serves.
        Vector3 probe = runner + Up + Forward;
        const float below =
            kinematics.collisionController->FindGroundPosition(probe) ? probe.y : kinematics.rooftopHeight;
        if (heights.BlendStatesCount() == 1 || level != below) heights.AddBlendState(below, 0.5f);
    }
}

void CameraFollowPlayer::Follow(Vector3 position, float step, bool blendHeight, bool ignoreClamp) {
    if (blendHeight) position.y = internalCameraBlendingController.UpdateBlendStep();
    if (cameraOverridenY != NoOverridenY) position.y = cameraOverridenY;
    // With a factor of 0.2, one step at 60 frames covers 0.2 of the way. At 120 frames a step
    // covers 0.106, and two of them again make 0.2.
    const float followed = 1 - std::pow(1 - xdelayFactor, step * 60); // the same way at 120 frames a second
    position.x = Lerp(previousCharacterPosX, ignoreClamp ? position.x : ClampSideways(position.x), followed);
    // Kept before the offset and the shake are added, so that neither feeds into the next frame's
    // x.
    previousCharacterPosX = position.x;

    const Vector3 offset = currentCameraConfig.positionOffset + Forward * (overrideFOV ? overridenZPos : 0);
    currentCameraState.position = position + offset + cameraShakeController->UpdateShakeController();
    // The target doesn't shake but the camera's position does, so a shake also turns the view
    // slightly.
    currentCameraState.rotation =
        LookRotation(position + currentCameraConfig.lookAtOffset - currentCameraState.position);
    BlendFieldOfView(step);
}

void CameraFollowPlayer::BlendFieldOfView(float step) {
    float& fov = currentCameraState.fieldOfView;
    if (overrideFOV && useFOVBlendCurve) {
        fovBlendAnimatedTime += step;
        // Negative until the start time, which holds startFOV. With a start at 0.2 and a blend
        // time of 0.5, the curve is read at 0.5 when 0.45 seconds have passed.
        const float time = fovBlendAnimatedTime - fovBlendStartTime;
        fov = Lerp(startFOV, overridenFOV, time > 0 ? fovBlendAC->Evaluate(time / fovBlendTime) : 0);
    } else {
        fov = Lerp(fov, overrideFOV ? overridenFOV : currentCameraConfig.fov, fovBlendSpeed * step);
    }
}

// A weight of 0 gives the animated view, 1 the one already in currentCameraState. The clamp
// follows the mix, so it holds for the mixed x.
void CameraFollowPlayer::BlendFromAnimation(float weight, bool clamp) {
    CameraState& state = currentCameraState;
    state.position = Lerp(animatedCameraState.position, state.position, weight);
    if (clamp) state.position.x = ClampSideways(state.position.x);
    state.rotation = Lerp(animatedCameraState.rotation, state.rotation, weight);
    state.fieldOfView = Lerp(animatedCameraState.fieldOfView, state.fieldOfView, weight);
}

void CameraFollowPlayer::Glide(Vector3 way, float deltaTime) {
    if (glideTimeLeft <= 0) return;
    glideTimeLeft -= deltaTime;
    // The old view travels with the hero, so that only the difference between the views is
    // blended. With 0.5 of 2 seconds left, the curve is read at 0.75; on the last frame it may be
    // read slightly past 1.
    glideFrom.position += way;
    CameraState& state = currentCameraState;
    const float weight = blendingAC->Evaluate(1 - glideTimeLeft / glideDuration);
    state.position = Lerp(glideFrom.position, state.position, weight);
    state.rotation = Slerp(glideFrom.rotation, state.rotation, weight);
    state.fieldOfView = Lerp(glideFrom.fieldOfView, state.fieldOfView, weight);
}

float CameraFollowPlayer::ClampSideways(float x) const {
    const Vector2 limits = currentCameraConfig.cameraClamp;
    return x < 0 ? std::max(x, limits.x) : std::min(x, limits.y);
}

void CameraFollowPlayer::ApplyState(Vector3 lookAt) {
    const CameraState& state = currentCameraState;
    camera->GetTransform().SetPosition(state.position);
    camera->GetTransform().SetWorldRotation(state.rotation);
    camera->SetFieldOfView(state.fieldOfView);

    // Culling looks straight down the track, whose bend only the shaders know. A camera that has turned further than
    // its picture is wide would lose what it looks at that way.
    const float yaw = DeltaAngle(0, ToEuler(state.rotation).y);
    // At a field of view of 60, a yaw beyond 30 either way goes back to the camera's own culling,
    // as does a yaw of 0, which needs no correction.
    if (yaw == 0 || std::abs(yaw) > state.fieldOfView / 2) {
        camera->ResetCullingMatrix();
        return;
    }
    const float aside = -(lookAt.z - state.position.z) * std::sin(yaw * ToRadians);
    // Read from the right: into camera space, sideways by aside, turned by the yaw, then
    // projected. For a point 10 ahead and a yaw of 30 degrees, aside is -5.
    camera->SetCullingMatrix(camera->Projection() * Place(Zero, FromEuler(0, yaw, 0), One) *
                             Place(Right * aside, NoRotation, One) * camera->WorldToCamera());
}

}
