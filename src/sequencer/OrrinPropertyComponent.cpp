#include "sequencer/OrrinPropertyComponent.h"

#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"
#include "sequencer/OrrinTriggerPropertyComponentBase.h"
#include "sequencer/util/OrrinAssert.h"
#include "sequencer/util/OrrinLog.h"

namespace Pentaro::Orrin {

std::string OrrinPropertyComponent::ToString() const {
    return SceneObjectComponent::ToString() + " (" + std::to_string(InstanceId()) + ")";
}

Engine::Component* OrrinPropertyComponent::CounterpartOn(const Engine::SceneObject& actor) const {
    return actor.GetComponent(targetComponent->GetType());
}

void OrrinPropertyComponent::SetTargets(const ActorList& actors) {
    bool same = std::exchange(hasOverridenTargetComponents, true) && actors.size() == overridenTargetComponents.size();
    if (actors.empty()) return overridenTargetComponents.clear();

    const bool targetIsObject = dynamic_cast<Engine::SceneObject*>(targetComponent.Get());
    for (size_t i = 0; i < actors.size(); ++i) {
        if (!actors[i]) {
            Internal::OrrinLog::ErrorT(OrrinSequence::Tag, "Object {0}/{1} is null when setting actor list on {2}!", i,
                                       actors.size(), ToString());
            return;
        }
        if (!same) continue;
        Engine::Object* present = overridenTargetComponents[i];
        auto* component = dynamic_cast<Engine::Component*>(present);
        same = targetIsObject ? present == actors[i].Get() : component && &component->GetObject() == actors[i].Get();
    }
    if (same) return;

    overridenTargetComponents.clear();
    for (auto& actor : actors) {
        if (targetIsObject) {
            overridenTargetComponents.push_back(actor.Get());
            continue;
        }
        Engine::Component* component = CounterpartOn(*actor);
        OrrinAssert::IsTrue(component, "Failed to find component of type {0} on {1}!",
                            targetComponent->GetType().GetName(), actor->Name());
        overridenTargetComponents.push_back(component);
    }
    OnSetTargets(actors);
}

void OrrinPropertyComponent::Register() {
    Engine::Class<OrrinPropertyComponent, SceneObjectComponent>("OrrinPropertyComponent")
        .Field("targetComponent", &OrrinPropertyComponent::targetComponent)
        .Field("target", &OrrinPropertyComponent::target);
}

void OrrinTriggerPropertyComponentBase::Register() {
    Engine::Class<OrrinTriggerPropertyComponentBase, OrrinPropertyComponent>("OrrinTriggerPropertyComponentBase")
        .Field("parameterIndex", &OrrinTriggerPropertyComponentBase::parameterIndex)
        .Field("componentType", &OrrinTriggerPropertyComponentBase::componentType)
        .Field("functionName", &OrrinTriggerPropertyComponentBase::functionName)
        .Field("targetHash", &OrrinTriggerPropertyComponentBase::targetHash);
    Engine::Class<DummyTriggerNonBase, OrrinTriggerPropertyComponentBase>("DummyTriggerNonBase");
}

}
