#pragma once

#include "engine/objects/List.h"
#include "sequencer/OrrinParameter.h"

namespace Pentaro::Orrin {

class OrrinSequence;

/// What an event drives: a member of a target. An actor list can put other targets in its place.
class OrrinPropertyComponent : public SceneObjectComponent {
public:
    Engine::Ref<Engine::Object> targetComponent; // a component of `target`, or `target` itself
    Engine::Ref<Engine::SceneObject> target;

    std::string ToString() const override;
    virtual OrrinPropertyComponent* ChildPropertyComponent() const = 0;
    virtual int ParameterIndex() const = 0; // of the actor list that retargets it; negative: none
    virtual void Initialize(OrrinSequence& sequence) { (void)sequence; }
    virtual void OnEnter() = 0;
    /// Its targets have changed.
    virtual void OnSetTargets(const ActorList& actors) { (void)actors; }

    /// From now on it acts on these objects, or on their component of the target's type; on nothing if there are none.
    void SetTargets(const ActorList& actors);

    static void Register();

protected:
    /// The component of an actor that takes the target's place; none if it has no such thing.
    virtual Engine::Component* CounterpartOn(const Engine::SceneObject& actor) const;
    bool HasOverridenTargetComponents() const { return hasOverridenTargetComponents; }

    Engine::List<Engine::Ref<Engine::Object>> overridenTargetComponents; // one for each actor
    bool hasOverridenTargetComponents = false;                           // they count, even when there are none
};

}
