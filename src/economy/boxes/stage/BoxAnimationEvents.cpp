/*
 * Passes the end of the box's opening animation on to the game, by calls that animations make by
 * name or by watching which animator state is entered.
 */
#include "economy/boxes/stage/BoxAnimationEvents.h"

#include "engine/animation/Animator.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BoxAnimationEventsController::Register() {
    using This = BoxAnimationEventsController;
    Class<This, Component>("BoxAnimationEventsController")
        .Call("OnOpenEnd", &This::OnOpenEnd)
        .Call("OnGoUpEnd", &This::OnGoUpEnd);
}

void BoxOpenStateBehaviour::WhenCreated() {
    // If no Animator is found, nothing is subscribed and this component stays silent.
    if (auto* animator = GetComponent<Animator>())
        animator->onStateEntered.Add(this, &BoxOpenStateBehaviour::OnStateEnter);
}

void BoxOpenStateBehaviour::OnStateEnter(const std::string& entered) {
    // Only an exact match with the state name set in content counts.
    if (entered == state) BoxAnimationEvents::onOpenEnd();
}

void BoxOpenStateBehaviour::Register() {
    Class<BoxOpenStateBehaviour, Component>("BoxOpenStateBehaviour").Field("State", &BoxOpenStateBehaviour::state);
}

}
