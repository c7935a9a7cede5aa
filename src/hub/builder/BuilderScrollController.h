#pragma once

#include "engine/maths/Curve.h"
#include "run/movement/input/ScrollController.h"
#include "sound/AudioEventObject.h"

namespace Brenvik::Velmora {

class BuilderManager;

/// The worlds stand one behind the other below this object, which moves so that one of them is at the origin.
class BuilderScrollController : public ScrollController {
public:
    static constexpr float ScrollDuration = 0.8333334f; // seconds; the scroll of an unlock takes twice as long

    std::shared_ptr<Engine::Curve> scrollCurve = Engine::Curve::Line(0, 0, 1, 1);
    AudioEventObject scrollSound;
    float scrollDistance = 1; // between two worlds

    void Init(BuilderManager& manager, MainTouchController* touches);
    void OnUpdate();

    /// The world that is shown, or that the scroll leads to.
    int WorldIndex() const { return worldIndex; }
    /// Jumps there. A scroll that was running ends without an event.
    void SetWorldIndex(int index);
    bool IsScrolling() const { return isScrolling; }
    /// Which world stands at the origin; between two of them while it scrolls.
    float WorldPosition() const;

    /// The release of this press is no swipe.
    void OnUiButtonDown() { ignoreTouch = true; }
    /// False when there is no world in that direction.
    bool TryScrollToNextWorld(bool forward, bool unlockWorld, bool toCurrentWorldOnly, bool switchBuilderAudio);
    /// With `unlockWorld` it stops at the world before.
    void TryScrollToCurrentWorld(bool unlockWorld, bool switchBuilderAudio);

    static void Register();

private:
    void OnSwipe(bool forward);
    void StartScrollingAnimation(int targetWorld, bool unlockWorld, bool switchBuilderAudio);
    void HandOverVisibility(float fromDepth, float toDepth);
    void SetWorldVisible(int world, bool visible);

    Engine::Wired<BuilderManager> builderManager;
    int maxWorldIndex = 0;
    int oldWorldIndex = 0;
    int worldIndex = 0;
    int scrollWorldIndex = 0; // the last one passed on the way
    bool isScrolling = false;
    bool isUnlockWorld = false;
    float scrollTime = 0;
    Engine::Vector3 scrollStartPosition{0};
    Engine::Vector3 scrollEndPosition{0};
};

}
