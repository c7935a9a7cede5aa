#include "sequencer/OrrinParameter.h"

#include "engine/registry/Class.h"

namespace Pentaro::Orrin {

void OrrinParameter::Register() {
    using Type = EOrrinParameterType;
    Engine::Enumeration<Type>("EOrrinParameterType", {{"Int", Type::Int},
                                                      {"Float", Type::Float},
                                                      {"Bool", Type::Bool},
                                                      {"Enum", Type::Enum},
                                                      {"BoolTrigger", Type::BoolTrigger},
                                                      {"IntTrigger", Type::IntTrigger},
                                                      {"EnumTrigger", Type::EnumTrigger},
                                                      {"EnumBitMask", Type::EnumBitMask},
                                                      {"Vector4", Type::Vector4},
                                                      {"Object", Type::Object},
                                                      {"ActorList", Type::ActorList},
                                                      {"Gradient", Type::Gradient}});
    using InEditor = EOrrinParameterTypeEditor;
    Engine::Enumeration<InEditor>("EOrrinParameterTypeEditor", {{"Int", InEditor::Int},
                                                                {"Float", InEditor::Float},
                                                                {"Bool", InEditor::Bool},
                                                                {"Enum", InEditor::Enum},
                                                                {"BoolTrigger", InEditor::BoolTrigger},
                                                                {"IntTrigger", InEditor::IntTrigger},
                                                                {"EnumTrigger", InEditor::EnumTrigger},
                                                                {"EnumBitMask", InEditor::EnumBitMask},
                                                                {"Vector4", InEditor::Vector4},
                                                                {"Object", InEditor::Object},
                                                                {"ActorList", InEditor::ActorList},
                                                                {"Gradient", InEditor::Gradient},
                                                                {"Color", InEditor::Color}});
    Engine::RecordClass<OrrinParameter>("OrrinParameter")
        .Field("parameterType", &OrrinParameter::parameterType)
        .Field("valueFloat", &OrrinParameter::valueFloat)
        .Field("valueDouble", &OrrinParameter::valueDouble)
        .Field("valueInt", &OrrinParameter::valueInt)
        .Field("valueSceneObjectList", &OrrinParameter::valueSceneObjectList)
        .Field("valueObject", &OrrinParameter::valueObject)
        .Field("name", &OrrinParameter::name)
        .Field("valueVector", &OrrinParameter::valueVector)
        .Field("parameterIndex", &OrrinParameter::parameterIndex)
        .Field("parameterTypeEditor", &OrrinParameter::parameterTypeEditor)
        .Field("valueGradient", &OrrinParameter::valueGradient);
}

}
