#pragma once

#include "engine/objects/List.h"
#include "sequencer/SceneObjectComponent.h"

namespace Pentaro::Orrin {

class OrrinSequence;
struct OrrinParameter;

enum class EOrrinConditionMode : int {
    Equal,
    Less,
    LessOrEqual,
    GreaterOrEqual,
    Greater,
    NotEqual,
    BitSet,
    BitNotSet,
    BitMaskSet,
    BitMaskNotSet
};

/// Compares a parameter with a constant or with another parameter.
struct OrrinCondition : SerializableObject {
    EOrrinConditionMode conditionMode = EOrrinConditionMode::Equal;
    float valueFloat = 0;
    int parameterIndex = -1;
    int valueIndex = -1; // the parameter to compare with; -1: the constant
    int valueInt = 0;

    /// Finds its parameters; they belong to the sequence.
    void Initialize(OrrinSequence& sequence);
    bool IsTrue() const;

    static void Register();

private:
    OrrinParameter* parameter = nullptr;
    OrrinParameter* valueParameter = nullptr;
};

using ConditionList = Engine::List<OrrinCondition>;

}
