#include "sequencer/properties/OrrinMaterialProperties.h"

#include "engine/drawing/Renderer.h"
#include "engine/interface/Graphic.h"
#include "sequencer/OrrinSequence.h"
#include "sequencer/properties/OrrinMaterialTracker.h"
#include "sequencer/properties/RegisterAnimationProperty.h"
#include "sequencer/util/OrrinAssert.h"

namespace Pentaro::Orrin {
namespace {

void Read(const Engine::ShaderValues& values, Engine::ValueId id, float& value) { value = values.GetFloat(id); }
void Read(const Engine::ShaderValues& values, Engine::ValueId id, Engine::Colour& value) {
    value = values.GetColour(id);
}
void Read(const Engine::ShaderValues& values, Engine::ValueId id, Engine::Vector4& value) {
    value = values.GetVector(id);
}
void Write(Engine::ShaderValues& values, Engine::ValueId id, float value) { values.SetFloat(id, value); }
void Write(Engine::ShaderValues& values, Engine::ValueId id, Engine::Colour value) { values.SetColour(id, value); }
void Write(Engine::ShaderValues& values, Engine::ValueId id, Engine::Vector4 value) { values.SetVector(id, value); }

}

template <class T> template <class F> void OrrinMaterialPropertyBase<T>::EachTarget(F&& visit) const {
    if (!this->hasOverridenTargetComponents) {
        if (Engine::Object* target = this->targetComponent) visit(*target);
    } else {
        for (auto& target : this->overridenTargetComponents)
            if (target) visit(*target);
    }
}

template <class T> void OrrinMaterialPropertyBase<T>::Initialize(OrrinSequence& owner) {
    OrrinAnimationPropertyBase<T>::Initialize(owner);
    triggerPropertyCast =
        dynamic_cast<Compiler::OrrinTriggerPropertyBase<T, std::string>*>(this->triggerProperty.Get());
    targetMaterialPropertyId = Engine::ValueId(targetMaterialProperty);
    hasMaterials = IsCustomValid();
    sequence = &owner;
    if (ShouldRestoreMaterial()) EachTarget(OrrinMaterialTracker::RegisterRenderer);
}

template <class T>
Engine::Component* OrrinMaterialPropertyBase<T>::CounterpartOn(const Engine::SceneObject& actor) const {
    Engine::Component* same = OrrinAnimationPropertyBase<T>::CounterpartOn(actor);
    return same ? same : actor.GetComponent<Engine::Renderer>();
}

template <class T> void OrrinMaterialPropertyBase<T>::OnSetTargets(const ActorList& actors) {
    OrrinAnimationPropertyBase<T>::OnSetTargets(actors);
    if (!this->IsValid() || !ShouldRestoreMaterial()) return;
    EachTarget(OrrinMaterialTracker::RegisterRenderer);
    if (entered) BeginModifications();
}

template <class T> void OrrinMaterialPropertyBase<T>::OnEnter() {
    OrrinAnimationPropertyBase<T>::OnEnter();
    entered = true;
    if (ShouldRestoreMaterial()) BeginModifications();
}

template <class T> void OrrinMaterialPropertyBase<T>::BeginModifications() {
    EachTarget([this](Engine::Object& target) {
        if (begun.Contains(&target)) return;
        OrrinMaterialTracker::BeginMaterialModification(target);
        begun.push_back(&target);
    });
}

template <class T> void OrrinMaterialPropertyBase<T>::OnExit() {
    OrrinAnimationPropertyBase<T>::OnExit();
    entered = false;
    // Not the present targets: others may have taken their place since.
    for (auto& target : std::exchange(begun, {}))
        if (target) OrrinMaterialTracker::EndMaterialModification(*target);
}

template <class T> bool OrrinMaterialPropertyBase<T>::IsCustomValid() const {
    Engine::Object* target = this->targetComponent;
    return dynamic_cast<Engine::Renderer*>(target) || dynamic_cast<Engine::Graphic*>(target);
}

template <class T> bool OrrinMaterialPropertyBase<T>::ShouldRestoreMaterial() const {
    return restoreMaterialOnEnd && !useSharedMaterial && hasMaterials;
}

template <class T> Engine::Material& OrrinMaterialPropertyBase<T>::GetMaterial(Engine::Object& target) const {
    Engine::Material* material = nullptr;
    if (auto* renderer = dynamic_cast<Engine::Renderer*>(&target)) {
        const auto index = static_cast<size_t>(targetMaterialIndex);
        material = renderer->SharedMaterials()[index];
        if (material && !useSharedMaterial) material = &renderer->OwnMaterial(index);
    } else if (auto* graphic = dynamic_cast<Engine::Graphic*>(&target)) {
        material = graphic->GetMaterial();
    }
    OrrinAssert::IsTrue(material, "Material is null on {0}, sequence {1}", target.Name(),
                        sequence ? sequence->Name() : "");
    return *material;
}

template <class T> T OrrinMaterialPropertyBase<T>::GetValue(Engine::Object* target) {
    T value{};
    if (target) Read(GetMaterial(*target).values, targetMaterialPropertyId, value);
    return value;
}

template <class T> void OrrinMaterialPropertyBase<T>::SetValue(const T& value, Engine::Object* target) {
    if (target) Write(GetMaterial(*target).values, targetMaterialPropertyId, value);
}

template <class T>
void OrrinMaterialPropertyBase<T>::PostEvaluateAtTime(double, double, const T& value, Engine::Object* target) {
    this->WriteAndCall(value, target, triggerPropertyCast.Get(), targetMaterialProperty);
}

template class OrrinMaterialPropertyBase<float>;
template class OrrinMaterialPropertyBase<Engine::Colour>;
template class OrrinMaterialPropertyBase<Engine::Vector4>;

template <class P> static void RegisterMaterialProperty(const char* name) {
    RegisterAnimationProperty<P>(name)
        .Field("useSharedMaterial", &P::useSharedMaterial)
        .Field("targetMaterialIndex", &P::targetMaterialIndex)
        .Field("targetMaterialProperty", &P::targetMaterialProperty)
        .Field("restoreMaterialOnEnd", &P::restoreMaterialOnEnd);
}

void RegisterMaterialProperties() {
    RegisterMaterialProperty<OrrinMaterialPropertyFloat>("OrrinMaterialPropertyFloat");
    RegisterMaterialProperty<OrrinMaterialPropertyColor>("OrrinMaterialPropertyColor");
    RegisterMaterialProperty<OrrinMaterialPropertyVector4>("OrrinMaterialPropertyVector4");
}

}
