#pragma once

#include "engine/drawing/Material.h"
#include "sequencer/properties/OrrinComponentMask.h"
#include "sequencer/properties/OrrinTriggerPropertyBase.h"

namespace Pentaro::Orrin {

/// Animates a value that every shader sees. It needs no target and can't be read back: every read gives zero.
template <class T>
class OrrinShaderGlobalPropertyBase : public OrrinAnimationPropertyBase<T> {
public:
    std::string targetShaderProperty;

    bool IsCustom() const override { return true; }
    void Initialize(OrrinSequence& sequence) override;
    T GetValue(Engine::Object*) override { return T{}; }

protected:
    void SetValue(const T& value, Engine::Object* target) override;
    void PostEvaluateAtTime(double time, double duration, const T& value, Engine::Object* target) override;
    bool IsCustomValid() const override { return true; }

private:
    Engine::ValueId targetShaderPropertyId{""};
    Engine::Ref<Compiler::OrrinTriggerPropertyBase<T, std::string>> triggerPropertyCast;
};

class OrrinShaderGlobalPropertyFloat final : public OrrinShaderGlobalPropertyBase<float> {};
class OrrinShaderGlobalPropertyColor final
    : public OrrinComponentMask<OrrinShaderGlobalPropertyBase<Engine::Colour>, Engine::Colour, 4> {};
class OrrinShaderGlobalPropertyVector4 final
    : public OrrinComponentMask<OrrinShaderGlobalPropertyBase<Engine::Vector4>, Engine::Vector4, 4> {};

}
