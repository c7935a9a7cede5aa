#pragma once

#include "engine/maths/Gradient.h"
#include "engine/objects/List.h"
#include "sequencer/SceneObjectComponent.h"

namespace Pentaro::Orrin {

/// Scene objects that take the place of what a sequence was authored to move.
using ActorList = Engine::List<Engine::Ref<Engine::SceneObject>>;

enum class EOrrinParameterType : int {
    Int,
    Float,
    Bool,
    Enum,
    BoolTrigger,
    IntTrigger,
    EnumTrigger,
    EnumBitMask,
    Vector4,
    Object,
    ActorList,
    Gradient
};
enum class EOrrinParameterTypeEditor : int {
    Int,
    Float,
    Bool,
    Enum,
    BoolTrigger,
    IntTrigger,
    EnumTrigger,
    EnumBitMask,
    Vector4,
    Object,
    ActorList,
    Gradient,
    Color
};

/// A named value by which game code steers a sequence without knowing what is in it.
struct OrrinParameter : SerializableObject {
    EOrrinParameterType parameterType = EOrrinParameterType::Int;
    float valueFloat = 0;
    double valueDouble = 0; // nothing reads it
    int valueInt = 0;       // also flags, enumerations and triggers
    ActorList valueSceneObjectList;
    Engine::Ref<Engine::Object> valueObject;
    std::string name;
    Engine::Vector4 valueVector{0, 0, 0, 0}; // also colours
    int parameterIndex = 0;                  // for tools; the index in the sequence's list is what counts
    EOrrinParameterTypeEditor parameterTypeEditor = EOrrinParameterTypeEditor::Int;
    std::shared_ptr<Engine::Gradient> valueGradient = std::make_shared<Engine::Gradient>();

    void SetInt(int i) { valueInt = i; }
    void SetFloat(float f) { valueFloat = f; }
    void SetBool(bool b) { valueInt = b ? 1 : 0; }
    void SetVector(Engine::Vector4 v) { valueVector = v; }
    void SetObject(Engine::Object* c) { valueObject = c; }
    void SetSceneObjectList(const ActorList& list) { valueSceneObjectList = list; }
    void AddSceneObject(Engine::SceneObject* c) { valueSceneObjectList.push_back(c); }
    void ClearSceneObjectList() { valueSceneObjectList.clear(); }

    static void Register();
};

}
