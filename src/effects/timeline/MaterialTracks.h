#pragma once

#include "effects/timeline/PlayableTrack.h"
#include "effects/timeline/TimelineShaderComponent.h"

namespace Brenvik {

/// Swaps a renderer's first material while the clip plays.
class ChangeMaterialAsset : public PlayableClip {
public:
    SceneReference target = SceneReference::To<Engine::Renderer>("target");
    SceneReference newMaterial = SceneReference::To<Engine::Material>("newMaterial");

    void OnPlay(Engine::TimelinePlayer& player) override;
    void OnPause(float progress) override;

private:
    Engine::Ref<Engine::Renderer> changed;
    Engine::Ref<Engine::Material> originalMaterial;
};

/// Adds a material to the end of a renderer's list while the clip plays.
class MaterialAppendAsset : public PlayableClip {
public:
    SceneReference renderer = SceneReference::To<Engine::Renderer>("renderer");
    SceneReference materialToAppend = SceneReference::To<Engine::Material>("material");

    void OnPlay(Engine::TimelinePlayer& player) override;
    void OnPause(float progress) override;

private:
    Engine::Ref<Engine::Renderer> changed;
};

enum class SupportedTypes : int { Color, Float, Texture, Vector };

/// Moves one shader value to the "track" value of its type: from the material's own, or from the "fromTrack" value.
class ShaderPropertyClip : public TimelineClipBase {
public:
    Engine::Colour trackColor{0, 0, 0, 0}, fromTrackColor{0, 0, 0, 0};
    float trackFloat = 0, fromTrackFloat = 0;
    Engine::Vector4 trackVector{0}, fromTrackVector{0};
    Engine::Vector2 trackTextureOffset{0}, fromTrackTextureOffset{0}, trackTextureScale{0}, fromTrackTextureScale{0};
    bool fromDefault = true;
    std::shared_ptr<Engine::Curve> trackInterpolation = StraightLine();
    std::string trackShaderPropertyName;
    SupportedTypes trackShaderPropertyType = SupportedTypes::Color;
    bool useTextureScale = false;

    /// Returns false, and writes nothing, if the original has no such value.
    bool Apply(const Engine::ShaderValues& original, Engine::ShaderValues& animated, float eased);

private:
    std::optional<Engine::ValueId> propertyId;
};

/// Animates a copy of the target's material, and gives the original back when the timeline pauses or stops.
class ShaderPropertyTrack : public TrackOf<TimelineShaderComponent, ShaderPropertyClip, true> {
public:
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
};

void RegisterMaterialTracks();

}
