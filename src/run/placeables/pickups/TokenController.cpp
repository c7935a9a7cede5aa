#include "run/placeables/pickups/TokenController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TokenController::Enable(bool enable) {
    constexpr float TokenScaleUp = 1.1f;
    GetObject().SetActive(enable);
    tokenOne->GetTransform().SetLocalScale(Vector3(TokenScaleUp));
    tokenTwo->GetTransform().SetLocalScale(Vector3(TokenScaleUp));
}

void TokenController::ToggleDouble(bool enable) {
    constexpr float XOffset1 = -0.18f, XOffset2 = 0.11f, ZOffset = -0.15f;
    const float y = tokenOne->GetTransform().LocalPosition().y;
    tokenOne->GetTransform().SetLocalPosition({enable ? XOffset1 : 0, y, 0});
    tokenTwo->GetTransform().SetLocalPosition({XOffset2, y, ZOffset});
    tokenTwo->GetObject().SetActive(enable);
}

void TokenController::SetBaseOffset(Vector3 baseOffset) {
    tokenOne->GetTransform().SetLocalPosition(baseOffset);
    tokenTwo->GetTransform().SetLocalPosition(baseOffset);
}

void TokenController::SetMesh(Mesh* newMesh) {
    tokenOne->mesh = newMesh;
    tokenTwo->mesh = newMesh;
}

void TokenController::Register() {
    Class<TokenController, Component>("TokenController")
        .Field("tokenOne", &TokenController::tokenOne)
        .Field("tokenTwo", &TokenController::tokenTwo);
}

}
