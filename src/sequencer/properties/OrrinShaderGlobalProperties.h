/*
 * Writes animated floats, colours and vectors to the shader globals, which belong to no object.
 * Initialize turns the authored name into an id, and the SetValue of each final class writes
 * through that id. The name itself goes to the child trigger as its string argument. Colours and
 * vectors have OrrinComponentMask between them and the shared base, while the float class derives
 * from the base directly.
 */
#pragma once

#include "engine/drawing/Material.h"
#include "sequencer/properties/OrrinComponentMask.h"
#include "sequencer/properties/OrrinTriggerPropertyBase.h"

namespace Pentaro::Orrin {

/// Animates a value that every shader sees. It needs no target, and as it can't be read back, every read gives zero.
template <class T> class OrrinShaderGlobalPropertyBase : public OrrinAnimationPropertyBase<T> {
public:
    std::string targetShaderProperty;

    void Initialize(OrrinSequence& sequence) override {
        OrrinAnimationPropertyBase<T>::Initialize(sequence);
        triggerPropertyCast =
            dynamic_cast<Compiler::OrrinTriggerPropertyBase<T, std::string>*>(this->triggerProperty.Get());
        // The id is made once, here. A later change of targetShaderProperty reaches the child
        // trigger at the next evaluation, but the shader writes keep the old id until Initialize
        // runs again.
        targetShaderPropertyId = Engine::ValueId(targetShaderProperty);
    }
    bool IsCustomValid() const override { return true; }
    T GetValue(Engine::Object*) override { return T{}; }

protected:
    void PostEvaluateAtTime(double, double, const T& value, Engine::Object* target) override {
        // The target is only passed through, as the SetValue overrides below ignore it.
        this->WriteAndCall(value, target, triggerPropertyCast.Get(), targetShaderProperty);
    }

    // Gets the authored name only in Initialize, so writes have to come after it.
    Engine::ValueId targetShaderPropertyId{""};

private:
    Engine::Ref<Compiler::OrrinTriggerPropertyBase<T, std::string>> triggerPropertyCast;
};

class OrrinShaderGlobalPropertyFloat final : public OrrinShaderGlobalPropertyBase<float> {
    void SetValue(const float& value, Engine::Object*) override {
        Engine::ShaderGlobals::SetFloat(targetShaderPropertyId, value);
    }
};
class OrrinShaderGlobalPropertyColor final
    : public OrrinComponentMask<OrrinShaderGlobalPropertyBase<Engine::Colour>, Engine::Colour> {
    void SetValue(const Engine::Colour& value, Engine::Object*) override {
        Engine::ShaderGlobals::SetColour(targetShaderPropertyId, value);
    }
};
class OrrinShaderGlobalPropertyVector4 final
    : public OrrinComponentMask<OrrinShaderGlobalPropertyBase<Engine::Vector4>, Engine::Vector4> {
    void SetValue(const Engine::Vector4& value, Engine::Object*) override {
        Engine::ShaderGlobals::SetVector(targetShaderPropertyId, value);
    }
};

void RegisterShaderGlobalProperties();

}
