#pragma once

#include "engine/drawing/Material.h"
#include "sequencer/properties/OrrinComponentMask.h"
#include "sequencer/properties/OrrinTriggerPropertyBase.h"

namespace Pentaro::Orrin {

/// Animates a named shader value of the material that a renderer or a graphic draws with: of the shared material, or of
/// the target's own copy.
template <class T>
class OrrinMaterialPropertyBase : public OrrinAnimationPropertyBase<T> {
public:
    bool useSharedMaterial = false;
    int targetMaterialIndex = 0; // of a renderer's list
    std::string targetMaterialProperty;
    bool restoreMaterialOnEnd = false; // the target's earlier materials return when the event ends

    bool IsCustom() const override { return true; }
    void Initialize(OrrinSequence& sequence) override;
    void OnEnter() override;
    void OnExit() override;
    void OnSetTargets(const Engine::List<Engine::Ref<Engine::SceneObject>>& actors) override;

    /// The material that this property reads and writes on a target.
    Engine::Material& GetMaterial(Engine::Object& target) const;
    Engine::List<Engine::Ref<Engine::Material>> GetAllMaterials(Engine::Object& target) const;
    bool ShouldRestoreMaterial() const;

    T GetValue(Engine::Object* target) override;

protected:
    void SetValue(const T& value, Engine::Object* target) override;
    void PostEvaluateAtTime(double time, double duration, const T& value, Engine::Object* target) override;
    bool IsCustomValid() const override;

private:
    Engine::ValueId targetMaterialPropertyId{""};
    Engine::Ref<Compiler::OrrinTriggerPropertyBase<T, std::string>> triggerPropertyCast;
    Engine::Ref<OrrinSequence> sequence;
    bool isRenderer = false, isGraphicRenderer = false;
    Engine::List<Engine::Ref<Engine::Object>> begun; // whose modification ends with the event
};

class OrrinMaterialPropertyFloat final : public OrrinMaterialPropertyBase<float> {};
class OrrinMaterialPropertyColor final
    : public OrrinComponentMask<OrrinMaterialPropertyBase<Engine::Colour>, Engine::Colour, 4> {};
class OrrinMaterialPropertyVector4 final
    : public OrrinComponentMask<OrrinMaterialPropertyBase<Engine::Vector4>, Engine::Vector4, 4> {};

}
