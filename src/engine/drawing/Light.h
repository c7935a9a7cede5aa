#pragma once

#include "engine/objects/Component.h"

namespace Engine {

/// The one light: it shines along its forward axis. Without one it comes from the upper left, behind the camera.
class Light : public Component {
public:
    /// Towards the light.
    static Vector3 Direction();

    void WhenEnabled() override;
};

}
