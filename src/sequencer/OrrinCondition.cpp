#include "sequencer/OrrinCondition.h"

#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"
#include "sequencer/util/OrrinAssert.h"

namespace Pentaro::Orrin {

void OrrinCondition::Initialize(OrrinSequence& sequence) {
    parameter = sequence.GetParameterAtIndex(parameterIndex);
    valueParameter = sequence.GetParameterAtIndex(valueIndex);
}

static bool CompareFloats(EOrrinConditionMode mode, float p, float x) {
    constexpr float precision = 0.0001f;
    switch (mode) {
    case EOrrinConditionMode::Equal:
        return std::abs(p - x) < precision;
    case EOrrinConditionMode::NotEqual:
        return std::abs(p - x) >= precision;
    case EOrrinConditionMode::Less:
        return p < x;
    case EOrrinConditionMode::LessOrEqual:
        return p <= x;
    case EOrrinConditionMode::GreaterOrEqual:
        return p >= x;
    case EOrrinConditionMode::Greater:
        return p > x;
    case EOrrinConditionMode::BitSet:
        throw Engine::Error("BitSet cannot be used with float parameter!");
    case EOrrinConditionMode::BitNotSet:
        throw Engine::Error("BitNotSet cannot be used with float parameter!");
    case EOrrinConditionMode::BitMaskSet:
        throw Engine::Error("BitMaskSet cannot be used with float parameter!");
    case EOrrinConditionMode::BitMaskNotSet:
        throw Engine::Error("BitMaskNotSet cannot be used with float parameter!");
    }
    return false;
}

static bool CompareInts(EOrrinConditionMode mode, int p, int v) {
    const uint32_t bits = static_cast<uint32_t>(p), mask = static_cast<uint32_t>(v);
    const uint32_t bit = 1u << (mask & 31);
    switch (mode) {
    case EOrrinConditionMode::Equal:
        return p == v;
    case EOrrinConditionMode::NotEqual:
        return p != v;
    case EOrrinConditionMode::Less:
        return p < v;
    case EOrrinConditionMode::LessOrEqual:
        return p <= v;
    case EOrrinConditionMode::GreaterOrEqual:
        return p >= v;
    case EOrrinConditionMode::Greater:
        return p > v;
    case EOrrinConditionMode::BitSet:
        return (bits & bit) != 0;
    case EOrrinConditionMode::BitNotSet:
        return (bits & bit) == 0;
    case EOrrinConditionMode::BitMaskSet:
        return (bits & mask) == mask;
    case EOrrinConditionMode::BitMaskNotSet:
        return (bits & mask) == 0;
    }
    return false;
}

bool OrrinCondition::IsTrue() const {
    if (!parameter) throw Engine::NullReferenceError("a condition tests a parameter that its sequence doesn't have");
    switch (parameter->parameterType) {
    case EOrrinParameterType::Float:
        return CompareFloats(conditionMode, parameter->valueFloat,
                             valueParameter ? valueParameter->valueFloat : valueFloat);
    case EOrrinParameterType::Vector4:
    case EOrrinParameterType::Object:
    case EOrrinParameterType::ActorList:
        OrrinAssert::IsTrue(false, "Can't compare Vector4 or Component parameters");
        return false;
    default:
        return CompareInts(conditionMode, parameter->valueInt, valueParameter ? valueParameter->valueInt : valueInt);
    }
}

void OrrinCondition::Register() {
    using Mode = EOrrinConditionMode;
    Engine::Enumeration<Mode>("EOrrinConditionMode", {{"Equal", Mode::Equal},
                                                      {"Less", Mode::Less},
                                                      {"LessOrEqual", Mode::LessOrEqual},
                                                      {"GreaterOrEqual", Mode::GreaterOrEqual},
                                                      {"Greater", Mode::Greater},
                                                      {"NotEqual", Mode::NotEqual},
                                                      {"BitSet", Mode::BitSet},
                                                      {"BitNotSet", Mode::BitNotSet},
                                                      {"BitMaskSet", Mode::BitMaskSet},
                                                      {"BitMaskNotSet", Mode::BitMaskNotSet}});
    Engine::RecordClass<OrrinCondition>("OrrinCondition")
        .Field("conditionMode", &OrrinCondition::conditionMode)
        .Field("valueFloat", &OrrinCondition::valueFloat)
        .Field("parameterIndex", &OrrinCondition::parameterIndex)
        .Field("valueIndex", &OrrinCondition::valueIndex)
        .Field("valueInt", &OrrinCondition::valueInt);
}

}
