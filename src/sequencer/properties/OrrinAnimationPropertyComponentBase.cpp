#include "sequencer/properties/OrrinAnimationPropertyComponentBase.h"

#include "engine/registry/Class.h"
#include "sequencer/OrrinTriggerPropertyComponentBase.h"
#include "sequencer/animation/OrrinAnimationDataBase.h"
#include "sequencer/properties/OrrinAnimationPropertyBase.h"
#include "sequencer/properties/OrrinComponentMask.h"

namespace Pentaro::Orrin {

bool OrrinAnimationPropertyComponentBase::IsValid() const {
    return animationData && animationData->GetAnimationDataType() == GetPropertyType() && IsCustomValid() &&
           IsTriggerPropertyValid();
}

bool OrrinAnimationPropertyComponentBase::IsTriggerPropertyValid() const {
    return !triggerProperty || triggerProperty->IsValid();
}

OrrinPropertyComponent* OrrinAnimationPropertyComponentBase::ChildPropertyComponent() const { return triggerProperty; }

void OrrinAnimationPropertyComponentBase::Initialize(OrrinSequence& sequence) {
    if (triggerProperty) triggerProperty->Initialize(sequence);
    if (animationData) animationData->Initialize(sequence, *this);
}

void OrrinAnimationPropertyComponentBase::Register() {
    using Mode = EOrrinAnimationPropertyType;
    Engine::Enumeration<Mode>("EOrrinAnimationPropertyType", {{"Set", Mode::Set},
                                                              {"Add", Mode::Add},
                                                              {"RelativeAdd", Mode::RelativeAdd},
                                                              {"Multiply", Mode::Multiply},
                                                              {"RelativeMultiply", Mode::RelativeMultiply}});
    Engine::RecordClass<OrrinApplyValues>("OrrinApplyValues")
        .Field("first", &OrrinApplyValues::first)
        .Field("second", &OrrinApplyValues::second)
        .Field("third", &OrrinApplyValues::third)
        .Field("fourth", &OrrinApplyValues::fourth);
    using Base = OrrinAnimationPropertyComponentBase;
    Engine::Class<Base, OrrinPropertyComponent>("OrrinAnimationPropertyComponentBase")
        .Field("triggerProperty", &Base::triggerProperty)
        .Field("animationData", &Base::animationData)
        .Field("componentType", &Base::componentType)
        .Field("memberName", &Base::memberName)
        .Field("targetHash", &Base::targetHash);
}

}
