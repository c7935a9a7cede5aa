#pragma once

#include "run/camera/CameraFollowPlayer.h"

namespace Brenvik::Velmora {

/// Not built yet: the tunnels and speed lines before the camera.
class TunnelController : public Engine::Component {
public:
    void Init(int /*characterIndex*/, CharacterSkinGroup*) {}
    void Enable(CameraFollowPlayer::TunnelType) {}
    void SetPortalSequenceStartBookmark(const std::string& /*bookmark*/) {}
    void EnableSuperspeedTunnel(bool /*enable*/, bool /*overrideFOV*/, float /*fov*/, bool /*enhancedSpeedlines*/) {}
    void EnhanceSuperspeedTunnel(bool /*enhance*/) {}
    void EnableWindEffect(bool /*enable*/) {}
};

}
