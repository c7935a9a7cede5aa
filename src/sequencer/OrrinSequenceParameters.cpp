/*
 * Gives access to a sequence's parameters by index or by name and hands actor lists on to the
 * properties that use them. Setters and getters look a parameter up through Find.
 * CreateParameterIndexToPropertyMap gathers, for each parameter, the property components bound to
 * it; from then on a new actor list goes straight to them through OnSetActorList.
 * RegisterOrrinComponents fills actor lists from components found under a scene object, and
 * DeinitializeParameters empties those lists again.
 */
#include "engine/base/Log.h"
#include "sequencer/OrrinAutoRegisterComponent.h"
#include "sequencer/OrrinOverseer.h"
#include "sequencer/OrrinPropertyComponent.h"
#include "sequencer/events/OrrinTrackGroup.h"
#include "sequencer/util/OrrinAssert.h"
#include "sequencer/util/OrrinLog.h"
#include "sequencer/util/VectorConversionExtensions.h"

namespace Pentaro::Orrin {

int OrrinSequence::FindParameterIndexByName(std::string_view name) const {
    // The first match wins when two parameters share a name.
    for (size_t i = 0; i < parameters.size(); ++i)
        if (parameters[i].name == name) return static_cast<int>(i);
    return -1;
}

OrrinParameter* OrrinSequence::GetParameterAtIndex(int index) {
    return index >= 0 && index < parameters.Count() ? &parameters[static_cast<size_t>(index)] : nullptr;
}

int OrrinSequence::IndexOf(const ParameterKey& key) const {
    if (!key.name) return key.index;
    const int index = FindParameterIndexByName(*key.name);
    if (index < 0) Internal::OrrinLog::ErrorT(Tag, "Failed to find parameter by name {0}", *key.name);
    return index;
}

OrrinParameter* OrrinSequence::Find(const ParameterKey& key) {
    const int index = IndexOf(key);
    // Null comes only from an unknown name. A key without a name must carry an index within the
    // list, since it is used as it is.
    return key.name && index < 0 ? nullptr : &parameters[static_cast<size_t>(index)];
}

void OrrinSequence::SetBoolParameter(ParameterKey key, bool value) {
    if (OrrinParameter* parameter = Find(key)) parameter->SetBool(value);
}
void OrrinSequence::SetIntParameter(ParameterKey key, int value) {
    if (OrrinParameter* parameter = Find(key)) parameter->SetInt(value);
}
void OrrinSequence::SetFloatParameter(ParameterKey key, float value) {
    if (OrrinParameter* parameter = Find(key)) parameter->SetFloat(value);
}
void OrrinSequence::SetVectorParameter(ParameterKey key, Engine::Vector4 value) {
    if (OrrinParameter* parameter = Find(key)) parameter->SetVector(value);
}
void OrrinSequence::SetColorParameter(ParameterKey key, Engine::Colour value) {
    SetVectorParameter(key, {value.r, value.g, value.b, value.a});
}
void OrrinSequence::SetObjectParameter(ParameterKey key, Engine::Object* value) {
    if (OrrinParameter* parameter = Find(key)) parameter->SetObject(value);
}

void OrrinSequence::SetActorListParameter(ParameterKey key, const ActorList& value) {
    OrrinParameter* parameter = Find(key);
    if (!parameter) return;
    parameter->SetSceneObjectList(value);
    // The key may be a name, so the index is worked out from the parameter's place in the array:
    // the fourth gives 3.
    OnSetActorList(static_cast<int>(parameter - parameters.data()));
}
void OrrinSequence::SetActorParameter(ParameterKey key, Engine::SceneObject* value) {
    // Null gives an empty list, not a list with a null in it.
    SetActorListParameter(key, value ? ActorList{value} : ActorList{});
}
void OrrinSequence::ClearActorListParameter(ParameterKey key) { SetActorListParameter(key, {}); }

// Any integer other than 0 reads as true, so 2 does; an unknown name reads as 0 and hence as
// false.
bool OrrinSequence::GetBoolParameter(ParameterKey key) const { return GetIntParameter(key) != 0; }
int OrrinSequence::GetIntParameter(ParameterKey key) const {
    const OrrinParameter* parameter = Find(key);
    return parameter ? parameter->valueInt : 0;
}
float OrrinSequence::GetFloatParameter(ParameterKey key) const {
    const OrrinParameter* parameter = Find(key);
    return parameter ? parameter->valueFloat : 0;
}
Engine::Vector4 OrrinSequence::GetVectorParameter(ParameterKey key) const {
    const OrrinParameter* parameter = Find(key);
    return parameter ? parameter->valueVector : Engine::Vector4(0);
}
Engine::Colour OrrinSequence::GetColorParameter(ParameterKey key) const {
    return VectorConversionExtensions::ToColour(GetVectorParameter(key));
}
Engine::Object* OrrinSequence::GetObjectParameter(ParameterKey key) const {
    const OrrinParameter* parameter = Find(key);
    return parameter ? parameter->valueObject.Get() : nullptr;
}
const ActorList* OrrinSequence::GetActorListParameter(ParameterKey key) const {
    const OrrinParameter* parameter = Find(key);
    // Points at the sequence's own list, not at a copy, so later changes show through it.
    return parameter ? &parameter->valueSceneObjectList : nullptr;
}
std::shared_ptr<Engine::Gradient> OrrinSequence::GetGradientParameter(ParameterKey key) const {
    const OrrinParameter* parameter = Find(key);
    return parameter ? parameter->valueGradient : nullptr;
}

void OrrinSequence::InitializeParameters() {
    // An actor without the component that it should lend doesn't keep the sequence from playing.
    Engine::Guarded(Name(), [this] {
        // The map must exist first, as UpdatePropertiesWithParameters goes by its size and would
        // do nothing without it.
        CreateParameterIndexToPropertyMap();
        UpdatePropertiesWithParameters();
    });
}

void OrrinSequence::DeinitializeParameters() {
    for (PropertyComponentList* list : parameterIndexToPropertyMap) OrrinOverseer::PushPropertyComponentList(list);
    parameterIndexToPropertyMap.clear();
    // Only lists filled by RegisterOrrinComponents are emptied; those set through a setter alone
    // outlast this. There are no flags if no component was found.
    for (size_t i = 0; i < autoRegisteredParameters.size(); ++i)
        if (autoRegisteredParameters[i]) parameters[i].ClearSceneObjectList();
    autoRegisteredParameters.clear();
}

void OrrinSequence::CreateParameterIndexToPropertyMap() {
    // One list per parameter, even if nothing gets bound to it, so both share the same index. This
    // appends, so the map must be empty beforehand, as DeinitializeParameters leaves it.
    for (size_t i = 0; i < parameters.size(); ++i)
        parameterIndexToPropertyMap.push_back(OrrinOverseer::PopPropertyComponentList());
    auto bindTrack = [this](const OrrinTrack* track, int overrideParameterIndex) {
        if (!track) return;
        for (auto& event : track->events)
            if (event) ProcessPropertyParameters(event->PropertyComponent(), overrideParameterIndex);
    };
    for (auto& group : sortedTrackGroups) {
        if (!group) continue;
        bindTrack(group->propertyTrack, group->overrideTargetsParameterIndex);
        bindTrack(group->audioTrack, group->overrideTargetsParameterIndex);
    }
}

void OrrinSequence::ProcessPropertyParameters(OrrinPropertyComponent* property, int overrideParameterIndex) {
    auto bind = [this](OrrinPropertyComponent* component, int index) {
        if (index >= 0) parameterIndexToPropertyMap[static_cast<size_t>(index)]->push_back(component);
    };
    if (!property) return;
    // Only the outermost property can fall back on the track group's index. With its own index at
    // -1 and an override of 2 it joins list 2, but a child with -1 stays unbound.
    bind(property, property->ParameterIndex() >= 0 ? property->ParameterIndex() : overrideParameterIndex);
    while ((property = property->ChildPropertyComponent())) bind(property, property->ParameterIndex());
}

void OrrinSequence::UpdatePropertiesWithParameters() {
    for (size_t i = 0; i < parameterIndexToPropertyMap.size(); ++i)
        if (parameters[i].parameterType == EOrrinParameterType::ActorList) OnSetActorList(static_cast<int>(i));
}

void OrrinSequence::OnSetActorList(int parameterIndex) {
    // A negative index becomes a huge unsigned number and is turned away by the same test.
    const size_t index = static_cast<size_t>(parameterIndex);
    if (index >= parameterIndexToPropertyMap.size()) return; // before it is created; that applies all lists
    for (auto& property : *parameterIndexToPropertyMap[index])
        if (property) property->SetTargets(parameters[index].valueSceneObjectList);
}

void OrrinSequence::RegisterOrrinComponents(Engine::SceneObject& targetParent) {
    auto components = targetParent.GetComponentsInChildren<OrrinAutoRegisterComponent>();
    if (!components.empty()) autoRegisteredParameters.assign(parameters.size(), false);
    for (OrrinAutoRegisterComponent* component : components) {
        const int found = FindParameterIndexByName(component->parameter);
        // A component that names an unknown parameter is passed over without a log entry.
        if (found < 0) continue;
        const size_t index = static_cast<size_t>(found);
        OrrinParameter& parameter = parameters[index];
        OrrinAssert::IsTrue(parameter.parameterType == EOrrinParameterType::ActorList,
                            "Target parameter at index {0} is not an actor list!", found);
        // Only the first component for a parameter clears the list: of three that name the same
        // one, the first drops the old actors, and all three are then added.
        if (!autoRegisteredParameters[index]) parameter.ClearSceneObjectList();
        autoRegisteredParameters[index] = true;
        parameter.AddSceneObject(&component->GetObject());
    }
    // Has no effect before the map is created; InitializeParameters applies the lists then.
    UpdatePropertiesWithParameters();
}

}
