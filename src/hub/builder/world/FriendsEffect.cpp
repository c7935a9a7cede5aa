/*
 * Listens for the beaten boss while enabled and passes the event on to the animators as a trigger.
 */
#include "hub/builder/world/FriendsEffect.h"

#include "engine/animation/Animator.h"
#include "engine/registry/Class.h"
#include "kinds/BuilderEvents.h"

namespace Brenvik::Velmora {

using namespace Engine;

void FriendsEffect::WhenEnabled() { BuilderEvents::onBeatenBossComesBy.Add(this, &FriendsEffect::Greet); }

// Names the same object and method as the Add above, to undo it.
void FriendsEffect::WhenDisabled() { BuilderEvents::onBeatenBossComesBy.Remove(this, &FriendsEffect::Greet); }

void FriendsEffect::Greet() {
    for (const auto& each : friends) each->SetTrigger("Greet");
}

void FriendsEffect::Register() {
    Class<FriendsEffect, BuilderEffectHookController>("FriendsEffect").Field("Friends", &FriendsEffect::friends);
}

}
