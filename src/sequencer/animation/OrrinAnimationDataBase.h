#pragma once

#include "sequencer/OrrinParameter.h"
#include "sequencer/animation/OrrinEaseUtility.h"
#include "sequencer/animation/OrrinValueInterpolator.h"

namespace Pentaro::Orrin {

class OrrinAnimationPropertyComponentBase;
template <class T> class OrrinAnimationPropertyBase;
class OrrinSequence;

/// How a start or end value is chosen when its event is entered.
enum class EOrrinValueType : int {
    Constant,
    Range,  // drawn between two
    Current // what the target has
};

/// What a parameter stores, as this type of value.
template <class T> T ValueOf(const OrrinParameter& parameter);

/// Says which value an animated property has at a time of its event.
class OrrinAnimationDataComponentBase : public SceneObjectComponent {
public:
    virtual void Initialize(OrrinSequence& sequence, OrrinAnimationPropertyComponentBase& property) = 0;
    virtual const std::type_info& GetAnimationDataType() const = 0;

    static void Register();

protected:
    /// The parameter, or none; logs when there should be one.
    OrrinParameter* FindParameter(OrrinSequence& sequence, int index) const;
};

template <class T> class OrrinAnimationDataBase : public OrrinAnimationDataComponentBase {
public:
    void Initialize(OrrinSequence& sequence, OrrinAnimationPropertyComponentBase& property) override;
    const std::type_info& GetAnimationDataType() const final { return typeid(T); }

    /// Does it want to know the target's value when its event is entered?
    virtual bool ShouldSyncStartingValues() const = 0;
    /// The property is about to write this value.
    virtual void PostprocessFinalValue(const T& value, Engine::Object* targetObject) {
        (void)value;
        (void)targetObject;
    }
    /// `time` is counted in seconds from the start of the event, which lasts `duration`.
    virtual T EvaluateAtTime(double time, double duration) = 0;

    void OnEnter() { OnEnterCallback(); }
    void OnExit() { OnExitCallback(); }
    void TrySyncStartingValues(const T& values) {
        if (ShouldSyncStartingValues()) SyncStartingValues(values);
    }

protected:
    virtual void OnEnterCallback() {}
    virtual void OnExitCallback() {}
    virtual void SyncStartingValues(const T& values) = 0;
    virtual T GetValueFromParameterCallback(const OrrinParameter& parameter) const = 0;

    /// A parameter that holds an object stands for what the animated member is on that object.
    T GetValueFromParameter(const OrrinParameter& parameter) const;
    /// What the animated member is on this object.
    T GetValueOf(Engine::Object* object) const;
    /// What a value is fixed to when its event is entered: `currentValue` where it is read anew each time.
    static T GetStartValue(const T& currentValue, const T& valueStart, const T& valueEnd, EOrrinValueType valueType,
                           const OrrinParameter* parameter, bool isObjectLink);

    Engine::Ref<OrrinAnimationPropertyBase<T>> property;
};

/// The time within the current repeat, stretched over the whole duration; every second repeat runs backwards if
/// mirrored.
double GetTimeForRepeatableMirror(double time, double duration, int repeatCount, bool mirror);
/// The same for what may run just once.
inline double GetCurrentTime(double time, double duration, int repeatCount, bool mirror) {
    return repeatCount <= 1 && !mirror ? time : GetTimeForRepeatableMirror(time, duration, repeatCount, mirror);
}

}
