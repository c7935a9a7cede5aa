#pragma once

#include "sequencer/OrrinPropertyComponent.h"
#include "sequencer/properties/OrrinUtility.h"

namespace Pentaro::Orrin {

class OrrinAnimationDataComponentBase;
class OrrinTriggerPropertyComponentBase;

/// What a property event drives over its frames: a value of one target, from animation data.
class OrrinAnimationPropertyComponentBase : public OrrinPropertyComponent {
public:
    Engine::Ref<OrrinTriggerPropertyComponentBase> triggerProperty; // optional: gets each final value too
    Engine::Ref<OrrinAnimationDataComponentBase> animationData;     // the value over time
    std::string componentType, memberName;                          // what is animated, as content names it
    uint64_t targetHash = OrrinUtility::invalidHash;                // the bound member's key

    /// Others never play: what they animate and their data are there and of one type.
    bool IsValid() const;

    OrrinPropertyComponent* ChildPropertyComponent() const override;
    void Initialize(OrrinSequence& sequence) override;
    /// Seconds since the start of the event, and its length.
    virtual void EvaluateAtTime(double time, double duration) = 0;
    virtual void OnExit() = 0;
    virtual const std::type_info& GetPropertyType() const = 0;
    /// Is what it animates there?
    virtual bool IsCustomValid() const = 0;

    static void Register();

private:
    bool IsTriggerPropertyValid() const;
};

}
