#pragma once

#include "engine/drawing/Material.h"
#include "sequencer/properties/OrrinComponentMask.h"
#include "sequencer/properties/OrrinTriggerPropertyBase.h"

namespace Pentaro::Orrin {

/// Animates a named shader value of the material that a renderer or a graphic draws with: of the material that all
/// share, or of the target's own copy.
template <class T> class OrrinMaterialPropertyBase : public OrrinAnimationPropertyBase<T> {
public:
    bool useSharedMaterial = false;
    int targetMaterialIndex = 0; // of a renderer's list
    std::string targetMaterialProperty;
    bool restoreMaterialOnEnd = false; // gives the target its earlier materials back when the event ends

    void Initialize(OrrinSequence& sequence) override;
    bool IsCustomValid() const override;
    void OnEnter() override;
    void OnExit() override;
    void OnSetTargets(const ActorList& actors) override;

    /// The material that this property reads and writes on a target.
    Engine::Material& GetMaterial(Engine::Object& target) const;
    bool ShouldRestoreMaterial() const;

    T GetValue(Engine::Object* target) override;

protected:
    /// Materials are those of any renderer, rigid or skinned.
    Engine::Component* CounterpartOn(const Engine::SceneObject& actor) const override;
    void SetValue(const T& value, Engine::Object* target) override;
    void PostEvaluateAtTime(double time, double duration, const T& value, Engine::Object* target) override;

private:
    template <class F> void EachTarget(F&& visit) const;
    void BeginModifications(); // of targets that haven't begun: some may come in the middle of the event

    Engine::ValueId targetMaterialPropertyId{""};
    Engine::Ref<Compiler::OrrinTriggerPropertyBase<T, std::string>> triggerPropertyCast;
    Engine::Ref<OrrinSequence> sequence;
    bool hasMaterials = false; // the authored target, which actors may have replaced
    bool entered = false;
    Engine::List<Engine::Ref<Engine::Object>> begun; // whose modification ends with the event
};

class OrrinMaterialPropertyFloat final : public OrrinMaterialPropertyBase<float> {};
class OrrinMaterialPropertyColor final
    : public OrrinComponentMask<OrrinMaterialPropertyBase<Engine::Colour>, Engine::Colour> {};
class OrrinMaterialPropertyVector4 final
    : public OrrinComponentMask<OrrinMaterialPropertyBase<Engine::Vector4>, Engine::Vector4> {};

void RegisterMaterialProperties();

}
