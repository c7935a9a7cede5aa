/*
 * Declares animation data that holds one value throughout an event, with the authored settings
 * public and the working state private. The settings say where the value comes from; Initialize
 * and OnEnterCallback turn them into the private state that evaluation uses.
 */
#pragma once

#include "sequencer/animation/OrrinAnimationDataBase.h"

namespace Pentaro::Orrin {

/// One value for the whole event, chosen when it is entered. From a parameter or a linked object it is read each time.
template <class T> class OrrinAnimationDataSet : public OrrinAnimationDataBase<T> {
public:
    // A constant uses the first of the two and ignores the second.
    T startValueStart{}, startValueEnd{}; // the constant, or the bounds of the range
    // Has no effect on the result while a parameter is found or the object link is on.
    EOrrinValueType startValueType = EOrrinValueType::Constant;
    // Decides whether the link below is read; filling in the link alone changes nothing.
    bool startValueIsObjectLink = false;
    Engine::Ref<Engine::Object> startValueObjectLink; // what the member is there
    // Any negative index means that no parameter is used.
    int startParameterIndex = -1;

    void Initialize(OrrinSequence& sequence, OrrinAnimationPropertyComponentBase& property) override;
    bool ShouldSyncStartingValues() const final { return startValueType == EOrrinValueType::Current; }
    T EvaluateAtTime(double time, double duration) final;

protected:
    void OnEnterCallback() final;
    void SyncStartingValues(const T& values) final;
    // Reached for parameters that hold a plain value or an object that is itself the value. The
    // specialisations of ValueOf live in the base's source file, so a new T needs one there.
    T GetValueFromParameterCallback(const OrrinParameter& parameter) const final { return ValueOf<T>(parameter); }

private:
    // Written on entry, by syncing or by GetStartValue, and kept until the next entry.
    T startValue{};
    // Points at a parameter that the sequence hands out and is not freed here, so it must not
    // outlive that parameter. Null means that the link or the stored value is used.
    OrrinParameter* startParameter = nullptr;
};

// The concrete classes differ in their value type alone and exist to be registered by name.
class OrrinAnimationDataSetBool final : public OrrinAnimationDataSet<bool> {};
class OrrinAnimationDataSetInt final : public OrrinAnimationDataSet<int> {};
class OrrinAnimationDataSetFloat final : public OrrinAnimationDataSet<float> {};
class OrrinAnimationDataSetDouble final : public OrrinAnimationDataSet<double> {};
class OrrinAnimationDataSetVector2 final : public OrrinAnimationDataSet<Engine::Vector2> {};
class OrrinAnimationDataSetVector3 final : public OrrinAnimationDataSet<Engine::Vector3> {};
class OrrinAnimationDataSetVector4 final : public OrrinAnimationDataSet<Engine::Vector4> {};
class OrrinAnimationDataSetColor final : public OrrinAnimationDataSet<Engine::Colour> {};
class OrrinAnimationDataSetQuaternion final : public OrrinAnimationDataSet<Engine::Rotation> {};
class OrrinAnimationDataSetRect final : public OrrinAnimationDataSet<Engine::Rect> {};
class OrrinAnimationDataSetGradient final : public OrrinAnimationDataSet<GradientValue> {};
class OrrinAnimationDataSetSprite final : public OrrinAnimationDataSet<SpriteValue> {};
class OrrinAnimationDataSetMaterial final : public OrrinAnimationDataSet<MaterialValue> {};

void RegisterSets();

}
