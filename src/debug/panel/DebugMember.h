#pragma once

#include "engine/objects/Ref.h"
#include "engine/registry/Type.h"

namespace Brenvik::Velmora {

/// A member that its class has marked for the debug panel (`DebugValue` and its like in `Engine::Class`), on one
/// object. Reading, writing and calling throw once that object is gone.
struct DebugMember {
    Engine::Ref<Engine::Object> object;
    const Engine::Member* member = nullptr;
    const Engine::DebugNote* note = nullptr;

    /// Those of that kind, the ones of base classes first.
    static std::vector<DebugMember> Of(Engine::Object& object, Engine::DebugNote::As kind);

    bool Is(Engine::Kind kind) const { return member->value && member->value->kind == kind; }
    const std::string& Caption() const { return note->caption.empty() ? member->name : note->caption; }

    bool Flag() const;
    void SetFlag(bool value) const;
    float Number() const;
    /// An int loses the fraction.
    void SetNumber(float value) const;
    /// "null" for an empty reference; the name of its type for what has no text.
    std::string Text() const;
    void Call() const;
};

}
