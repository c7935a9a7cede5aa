#include "effects/timeline/MaterialTracks.h"

#include "engine/registry/Class.h"

namespace Brenvik {
namespace {

class ShaderPropertyMixerBehaviour : public MixerBehaviourBase<ShaderPropertyTrack, ShaderPropertyClip> {
public:
    using MixerBehaviourBase::MixerBehaviourBase;

    void Mix(Inputs inputs, Engine::Object* bound, double) override {
        trackBinding = dynamic_cast<TimelineShaderComponent*>(bound);
        if (!trackBinding || inputs.empty() || !trackBinding->TargetObject()) return;
        if (!trackBinding->GetBindingMaterial()) return;
        if (!trackBinding->IsAnimating()) trackBinding->AssignAnimatedMaterial();
        for (const Engine::TimelineInput& input : inputs) {
            ShaderPropertyClip& clip = ClipOf(input);
            const float eased = input.weight * clip.trackInterpolation->Evaluate(input.Progress());
            const bool applied =
                clip.Apply(trackBinding->OriginalMaterial()->values, trackBinding->AnimatedMaterial()->values, eased);
            if (applied && input.weight > 0) return;
        }
    }

    void OnPause() override { RevertChanges(); }
    void OnGraphStop() override { RevertChanges(); }

private:
    void RevertChanges() {
        if (trackBinding && trackBinding->TargetObject() && trackBinding->IsAnimating()) trackBinding->RevertMaterial();
    }

    Engine::Ref<TimelineShaderComponent> trackBinding;
};

}

// A renderer's own copy is its shared material too, so one swap serves both.
void ChangeMaterialAsset::OnPlay(Engine::TimelinePlayer& player) {
    changed = target.Resolve<Engine::Renderer>(player);
    if (!changed) return;
    originalMaterial = changed->SharedMaterial();
    changed->SetSharedMaterial(newMaterial.Resolve<Engine::Material>(player));
}

void ChangeMaterialAsset::OnPause(float) {
    if (changed) changed->SetSharedMaterial(originalMaterial);
    changed = nullptr;
}

void MaterialAppendAsset::OnPlay(Engine::TimelinePlayer& player) {
    changed = renderer.Resolve<Engine::Renderer>(player);
    if (!changed) return;
    auto materials = changed->SharedMaterials();
    materials.push_back(materialToAppend.Resolve<Engine::Material>(player));
    changed->SetSharedMaterials(std::move(materials));
}

void MaterialAppendAsset::OnPause(float) {
    if (changed && !changed->SharedMaterials().empty()) {
        auto materials = changed->SharedMaterials();
        materials.pop_back();
        changed->SetSharedMaterials(std::move(materials));
    }
    changed = nullptr;
}

bool ShaderPropertyClip::Apply(const Engine::ShaderValues& original, Engine::ShaderValues& animated, float eased) {
    if (!propertyId) propertyId = trackShaderPropertyName;
    const Engine::ValueId id = *propertyId;
    if (!original.Has(id)) return false;
    const auto blend = [&](auto own, auto from, auto to) {
        return Engine::LerpUnclamped(fromDefault ? own : from, to, eased);
    };
    switch (trackShaderPropertyType) {
    case SupportedTypes::Color:
        animated.SetColour(id, blend(original.GetColour(id), fromTrackColor, trackColor));
        return true;
    case SupportedTypes::Float:
        animated.SetFloat(id, blend(original.GetFloat(id), fromTrackFloat, trackFloat));
        return true;
    case SupportedTypes::Vector:
        animated.SetVector(id, blend(original.GetVector(id), fromTrackVector, trackVector));
        return true;
    case SupportedTypes::Texture:
        animated.SetTextureOffset(id, blend(original.GetTextureOffset(id), fromTrackTextureOffset, trackTextureOffset));
        if (useTextureScale)
            animated.SetTextureScale(id, blend(original.GetTextureScale(id), fromTrackTextureScale, trackTextureScale));
        return true;
    }
    throw Engine::ArgumentOutOfRangeError("trackShaderPropertyType");
}

std::unique_ptr<Engine::TimelineMixer> ShaderPropertyTrack::MakeMixer(Engine::TimelinePlayer& player) {
    return std::make_unique<ShaderPropertyMixerBehaviour>(*this, player);
}

void RegisterMaterialTracks() {
    using Engine::RecordClass;
    RecordClass<ChangeMaterialAsset>("ChangeMaterialAsset")
        .Base<PlayableClip>()
        .Field("target", &ChangeMaterialAsset::target)
        .Field("newMaterial", &ChangeMaterialAsset::newMaterial);
    RecordClass<MaterialAppendAsset>("MaterialAppendAsset")
        .Base<PlayableClip>()
        .Field("renderer", &MaterialAppendAsset::renderer)
        .Field("materialToAppend", &MaterialAppendAsset::materialToAppend);

    Engine::Enumeration<SupportedTypes>("SupportedTypes", {{"Color", SupportedTypes::Color},
                                                           {"Float", SupportedTypes::Float},
                                                           {"Texture", SupportedTypes::Texture},
                                                           {"Vector", SupportedTypes::Vector}});
    RecordClass<ShaderPropertyTrack>("ShaderPropertyTrack").Base<TrackAssetBase>();
    using Clip = ShaderPropertyClip;
    RecordClass<Clip>("ShaderPropertyClip")
        .Base<TimelineClipBase>()
        .Field("trackColor", &Clip::trackColor)
        .Field("trackFloat", &Clip::trackFloat)
        .Field("trackVector", &Clip::trackVector)
        .Field("trackTextureOffset", &Clip::trackTextureOffset)
        .Field("trackTextureScale", &Clip::trackTextureScale)
        .Field("fromTrackColor", &Clip::fromTrackColor)
        .Field("fromTrackFloat", &Clip::fromTrackFloat)
        .Field("fromTrackVector", &Clip::fromTrackVector)
        .Field("fromTrackTextureOffset", &Clip::fromTrackTextureOffset)
        .Field("fromTrackTextureScale", &Clip::fromTrackTextureScale)
        .Field("fromDefault", &Clip::fromDefault)
        .Field("trackInterpolation", &Clip::trackInterpolation)
        .Field("trackShaderPropertyName", &Clip::trackShaderPropertyName)
        .Field("trackShaderPropertyType", &Clip::trackShaderPropertyType)
        .Field("useTextureScale", &Clip::useTextureScale);
}

}
