/*
 * Base for properties that call a member of their target, which they identify by a hash, along
 * with a variant whose OnEnter does nothing.
 */
#pragma once

#include "sequencer/OrrinPropertyComponent.h"
#include "sequencer/properties/OrrinUtility.h"

namespace Pentaro::Orrin {

/// Calls a member of its target.
class OrrinTriggerPropertyComponentBase : public OrrinPropertyComponent {
public:
    // With -1, ProcessPropertyParameters falls back on the track group's override index.
    int parameterIndex = -1;
    std::string componentType, functionName;         // for people
    uint64_t targetHash = OrrinUtility::invalidHash; // the member's key

    OrrinPropertyComponent* ChildPropertyComponent() const final { return nullptr; }
    int ParameterIndex() const final { return parameterIndex; }
    virtual bool IsValid() const { return targetHash != OrrinUtility::invalidHash; }

    static void Register();
};

/// Calls nothing.
class DummyTriggerNonBase : public OrrinTriggerPropertyComponentBase {
public:
    void OnEnter() override {}
};

}
