#pragma once

#include "engine/drawing/Material.h"
#include "engine/objects/Transform.h"

/// Clips steer an eye's texture through a joint: its position shifts the texture, its scale scales it.
namespace Brenvik::Velmora::EyeDataJoint {

/// Scale x and y, then offset x and y.
inline Engine::Vector4 TexturePlace(const Engine::Transform& joint) {
    const Engine::Vector3 position = joint.LocalPosition();
    const Engine::Vector3 scale = joint.LocalScale();
    return {scale.x, scale.y, -100 * position.x, 100 * position.y};
}

inline void PlaceTexture(Engine::Material& eye, const Engine::Transform& joint) {
    static const Engine::ValueId mainTexture("_MainTex");
    const Engine::Vector4 place = TexturePlace(joint);
    eye.values.SetTextureScale(mainTexture, {place.x, place.y});
    eye.values.SetTextureOffset(mainTexture, {place.z, place.w});
}

}
