/*
 * Moves its own transform along z, so that world n is at the origin when z is -n times
 * scrollDistance. A swipe or an outside call picks a target, StartScrollingAnimation notes both
 * ends of the way and raises the start event, and OnUpdate moves the object until it raises the
 * end event. worldIndex takes the target's value at once, while scrollWorldIndex follows the
 * motion and decides which worlds are switched on and off.
 */
#include "hub/builder/BuilderScrollController.h"

#include "engine/objects/Transform.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/BuilderLogic.h"
#include "hub/builder/BuilderManager.h"
#include "kinds/BuilderEvents.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BuilderScrollController::Init(BuilderManager& manager, MainTouchController* touches) {
    ScrollController::Init({this, &BuilderScrollController::OnSwipe}, touches, nullptr, nullptr);
    builderManager = &manager;
    maxWorldIndex = manager.data->WorldPrefabs().Count() - 1;
}

void BuilderScrollController::OnSwipe(bool forward) { TryScrollToNextWorld(forward, false, false, true); }

void BuilderScrollController::SetWorldIndex(int index) {
    worldIndex = index;
    isScrolling = false;
    Vector3 position = GetTransform().LocalPosition();
    position.z = -scrollDistance * static_cast<float>(index);
    GetTransform().SetLocalPosition(position);
}

float BuilderScrollController::WorldPosition() const { return -GetTransform().LocalPosition().z / scrollDistance; }

bool BuilderScrollController::TryScrollToNextWorld(bool forward, bool unlockWorld, bool toCurrentWorldOnly,
                                                   bool switchBuilderAudio) {
    // With 10 worlds and a current index of 3, the last target is 3 if toCurrentWorldOnly is set,
    // otherwise 9.
    const int last = toCurrentWorldOnly ? std::min(maxWorldIndex, builderManager->CurrentWorldIndex()) : maxWorldIndex;
    if (forward ? worldIndex >= last : worldIndex <= 0) return false;
    // On the way from world 1 to world 2, world 3 comes into view behind it before the handover on
    // arrival would show it.
    if (forward) SetWorldVisible(worldIndex + 2, true);
    StartScrollingAnimation(worldIndex + (forward ? 1 : -1), unlockWorld, switchBuilderAudio);
    return true;
}

void BuilderScrollController::TryScrollToCurrentWorld(bool unlockWorld, bool switchBuilderAudio) {
    const int current = builderManager->CurrentWorldIndex();
    // For an unlock with current index 4 the scroll leads to 3. It is started as an ordinary
    // scroll, at full speed, and its end event reports no unlock.
    if (worldIndex != current) StartScrollingAnimation(current - (unlockWorld ? 1 : 0), false, switchBuilderAudio);
}

void BuilderScrollController::StartScrollingAnimation(int targetWorld, bool unlockWorld, bool switchBuilderAudio) {
    scrollSound.Play();
    oldWorldIndex = std::exchange(worldIndex, targetWorld);
    scrollWorldIndex = oldWorldIndex;
    scrollTime = 0;
    isScrolling = true;
    isUnlockWorld = unlockWorld;
    // The start is wherever the object is now, so a scroll that replaces a running one goes on
    // from there without a jump.
    scrollStartPosition = GetTransform().LocalPosition();
    scrollEndPosition = {0, 0, -scrollDistance * static_cast<float>(targetWorld)};
    BuilderEvents::onBuilderScrollStart(oldWorldIndex, worldIndex, switchBuilderAudio);
}

void BuilderScrollController::OnUpdate() {
    if (!isScrolling) return;
    scrollTime = std::min(scrollTime + Clock::FrameStep() * (isUnlockWorld ? 0.5f : 1.0f), ScrollDuration);
    const bool arrived = scrollTime >= ScrollDuration;
    const float share = Clamp01(scrollCurve->Evaluate(scrollTime / ScrollDuration));
    const Vector3 position = arrived ? scrollEndPosition : LerpUnclamped(scrollStartPosition, scrollEndPosition, share);
    // This compares the old depth with the new one, so it has to run before the transform is
    // moved.
    HandOverVisibility(GetTransform().LocalPosition().z, position.z);
    GetTransform().SetLocalPosition(position);
    if (!arrived) return;
    // Cleared before the event, so that a listener sees the scroll as over and can start another.
    isScrolling = false;
    BuilderEvents::onBuilderScrollEnd(oldWorldIndex, worldIndex, isUnlockWorld);
}

/// Shows the world that comes into view, and hides the one that has left it.
void BuilderScrollController::HandOverVisibility(float fromDepth, float toDepth) {
    // The cast drops the fraction. With a distance of 10, going forward reaches world 2 only at z
    // = -20, while going back from there reaches world 1 as soon as z is above -20.
    const int reached = static_cast<int>(-toDepth / scrollDistance);
    if (toDepth == fromDepth || reached == scrollWorldIndex) return;
    const bool forward = toDepth < fromDepth;
    SetWorldVisible(reached, true); // a long frame may have passed over its turn
    if (forward) SetWorldVisible(reached + 1, true);
    SetWorldVisible(forward ? scrollWorldIndex - 1 : scrollWorldIndex + 2, false);
    scrollWorldIndex = reached;
}

void BuilderScrollController::SetWorldVisible(int world, bool visible) {
    BuilderLogic& logic = *builderManager->logic;
    // Callers ask for neighbours without checking the ends, so an index such as -1 or one past the
    // last is ignored here.
    if (world >= 0 && world < logic.worldInstances.Count())
        logic.SetWorldVisible(world, visible, builderManager->AllBossesDefeated());
}

void BuilderScrollController::Register() {
    using This = BuilderScrollController;
    Class<This, ScrollController>("BuilderScrollController")
        .Field("ScrollCurve", &This::scrollCurve)
        .Field("ScrollSound", &This::scrollSound)
        .Field("ScrollDistance", &This::scrollDistance);
}

}
