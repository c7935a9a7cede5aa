/*
 * Makes a camera draw everything with the shader of the overdraw material, and takes that shader
 * away again when switched off. OnAwake has to come before SetEnabled, because it stores the
 * camera and the shader.
 */
#include "effects/vfx/CameraOverdrawMonitor.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Material.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void CameraOverdrawMonitor::OnAwake(Engine::Camera& camera) {
    cameraReference = &camera;
    overdrawShader = overdrawMaterial->GetShader();
}

void CameraOverdrawMonitor::SetEnabled(bool enable) {
    cameraReference->background = {0, 0, 0, 1};
    cameraReference->replacementShader = enable ? overdrawShader.Get() : nullptr;
}

void CameraOverdrawMonitor::Register() {
    Engine::Class<CameraOverdrawMonitor, Component>("CameraOverdrawMonitor")
        .Field("OverdrawMaterial", &CameraOverdrawMonitor::overdrawMaterial);
}

}
