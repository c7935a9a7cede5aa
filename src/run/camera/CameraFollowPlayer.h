#pragma once

#include <limits>
#include <optional>

#include "effects/tunnels/TunnelType.h"
#include "engine/objects/Component.h"
#include "run/camera/CameraBlendingController.h"
#include "run/track/CameraFollowPlayerConfig.h"

namespace Engine {
class Camera;
class SoundListener;
}

namespace Brenvik::Velmora {

class CameraOverdrawMonitor;
class CameraShakeController;
class CharacterInstance;
class CharacterPathKinematics;
class DipToOrrinSequenceController;
class DipToWhiteController;
class FadeInFadeOutController;
class RunnerController;
class SewersFloodingWaterWaveController;
class TunnelController;
class UIManager;
class VqCharacterController;
class WorldData;

enum class GameStateMode : int { Home, Runner };

/// Owns the one camera that shows the world, in the run and in the hub. It follows the runner, plays the camera
/// animation that is part of the character's rig, blends between the two, and freezes on a crash.
class CameraFollowPlayer : public Engine::Component {
public:
    enum class CameraFollowMode : int { Disabled, Normal, Animated, BlendToNormal, Death };
    using TunnelType = Velmora::TunnelType;

    struct CameraState {
        Engine::Vector3 position{0, 0, 0};
        Engine::Rotation rotation = Engine::NoRotation;
        float fieldOfView = 35;
    };

    /// How the rig's camera plays, in seconds.
    struct AnimatedCamera {
        float startBlend = 0;         // when it begins to give way to following; 0 is never
        float animationEnd = 0;       // when it has given way
        float introBlendDuration = 0; // how long it takes to come in
        bool returnToNormal = false;  // the mode is `Normal` once it has given way
        bool clamped = true;          // it keeps to the road, as the following one does
    };

    /// `cameraOverridenY` when the height isn't forced.
    static constexpr float NoOverridenY = std::numeric_limits<float>::lowest();

    // Content.
    Engine::Ref<Engine::Camera> camera;
    Engine::Ref<Engine::SoundListener> audioListener;
    Engine::Ref<CameraShakeController> cameraShakeController;
    Engine::Ref<DipToWhiteController> dipToWhiteHeadStartEndController;
    Engine::Ref<FadeInFadeOutController> fadeInFadeOutOfWhiteController;
    Engine::Ref<DipToOrrinSequenceController> dipToWhite;
    Engine::Ref<SewersFloodingWaterWaveController> sewersFloodingController;
    Engine::Ref<CameraOverdrawMonitor> cameraOverdrawMonitor;
    Engine::Ref<TunnelController> tunnel;
    CameraFollowPlayerConfig currentCameraFollowPlayerConfig;
    std::shared_ptr<Engine::Curve> blendingAC = Engine::Curve::EaseInOut(0, 0, 1, 1); // the shape of every height blend
    std::shared_ptr<Engine::Curve> fovBlendAC = Engine::Curve::EaseInOut(0, 0, 1, 1);
    float fovBlendTime = 2;  // seconds, of the blend along that curve
    float fovBlendSpeed = 2; // per second, of the plain blend
    float xdelayFactor = 1;  // the part of the way sideways that it follows in 1/60 s
    float overridenZPos = 0; // how far it moves forward while the field of view is overridden

    // Set by Main.
    Engine::Wired<UIManager> uiManager;

    Engine::Ref<RunnerController> runnerController; // none outside a run
    float cameraOverridenY = NoOverridenY;

    void Init();
    /// The body joint, the animation camera, and the node whose local y is that camera's field of view / 100.
    void SetCharacter(Engine::Transform* root, Engine::Transform* animationCamera, Engine::Transform* attribute);
    /// Follows the hero, and replaces the tunnel by a new one in their colours.
    void OnCharacterSelected(CharacterInstance& hero);

    // These three put the camera behind the position at once, in the world's framing.
    void StartRun(const WorldData& world, Engine::Vector3 position);
    void HeadStart(const WorldData& world, Engine::Vector3 position) { ResetToPositionWithoutBlend(world, position); }
    void ResetToPositionWithoutBlend(const WorldData& world, Engine::Vector3 position);
    void EndRun();
    /// Follows the shift of the whole world, so that a blend under way goes on undisturbed.
    void OffsetTo000(Engine::Vector3 offset);
    void Pause(bool pause);
    void FreezeFrame(bool freeze);
    /// Sets how far the camera sees. Throws for an unknown mode.
    void ApplySettingsForGameState(GameStateMode mode);
    void ApplyCameraFollowPlayerConfig(const CameraFollowPlayerConfig& config);

    CameraFollowMode CurrentFollowMode() const { return currentFollowMode; }
    /// `Disabled` switches the camera and the listener off.
    void SetCameraMode(CameraFollowMode mode);
    /// Plays the rig's camera.
    void SetAnimatedCameraMode(const AnimatedCamera& animation);
    void SetNormalCameraAfterBlend(float blendDuration);
    /// The picture goes over from what it shows now, beside the hero, to what the mode just set shows.
    void GlideFromHere(float seconds);

    void AddBlendToHeight(float height);
    void ResetHeight(float height);
    void EnableFOVOverride(bool enable, float fov, bool useCurve, float delay);

    void EnableTunnel(TunnelType type);
    /// Out of the tunnel, however much of the world it still covers.
    void LeaveTunnel();
    /// Does a tunnel show a sun of its own, in the place of the world's?
    bool IsSunInTunnel() const;
    void EnableSuperspeedTunnel(bool enable, bool enhanced);
    void EnableSuperspeedTunnel(bool enable, bool computeFromFov, bool enhanced);
    void EnhanceSuperspeedTunnel(bool enhance);
    void EnableWindEffect(bool enable);

    /// Late in every frame, after the character has moved there.
    void OnLateUpdate(Engine::Vector3 worldSpacePosition, float deltaTime, bool ignoreCameraClamp);

    static void Register();

private:
    /// Does a tunnel show, or the sky of a fade? The hero is then drawn after it.
    bool CoversOnlyTheWorld() const;
    void DrawHeroInOrder();
    /// How far an animation has given way to following: 0 is the pure animation.
    float FollowWeight() const;
    void UpdateHeight(const CharacterPathKinematics& kinematics);
    void Follow(Engine::Vector3 position, float step, bool blendHeight, bool ignoreClamp);
    void BlendFieldOfView(float step);
    void BlendFromAnimation(float weight, bool clamp);
    void Glide(Engine::Vector3 way, float deltaTime);
    float ClampSideways(float x) const;
    void ApplyState(Engine::Vector3 lookAt);

    CameraFollowMode currentFollowMode = CameraFollowMode::Disabled;
    CameraConfig currentCameraConfig;
    CameraState currentCameraState;
    CameraState blendFromCameraState; // frozen at the crash
    CameraState animatedCameraState;
    CameraState glideFrom;
    CameraBlendingController internalCameraBlendingController{blendingAC};
    float previousCharacterPosX = 100;
    Engine::Vector3 previousWorldSpacePosition{0, 0, 0};

    float glideTimeLeft = 0;
    float glideDuration = 0;
    float animatedCameraTime = 0;
    float fallAfterCrash = 0; // how far it has come down with the hero
    float introBlendStartTime = -1;
    float introBlend01Factor = 0;
    float outroBlendStartTime = 0;
    float outroBlend01Factor = 0;
    bool lerpToNormalOnEnd = false;
    bool isAnimatedCameraClamped = false;

    bool isInTunnel = false;
    bool isHeroDrawnLast = false;
    bool overrideFOV = false;
    float overridenFOV = 35;
    bool useFOVBlendCurve = false;
    float fovBlendStartTime = 0;
    float fovBlendAnimatedTime = 0;
    float startFOV = 0;

    Engine::Ref<Engine::Transform> characterRoot;
    Engine::Ref<Engine::Transform> characterCamera;
    Engine::Ref<Engine::Transform> characterAnimationCameraAttribute;
    Engine::Ref<VqCharacterController> characterController;
};

}
