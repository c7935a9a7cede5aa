#pragma once

#include "engine/drawing/MeshRenderer.h"

namespace Brenvik::Velmora {

/// Shows an event's token, or two of them while tokens count double.
class TokenController : public Engine::Component {
public:
    Engine::Ref<Engine::MeshRenderer> tokenOne, tokenTwo;

    void Enable(bool enable);
    void ToggleDouble(bool enable);
    void SetBaseOffset(Engine::Vector3 baseOffset);
    void SetMesh(Engine::Mesh* newMesh);

    static void Register();
};

}
