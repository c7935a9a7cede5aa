#include "run/camera/CameraFollowPlayer.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void CameraFollowPlayer::Init() {}

void CameraFollowPlayer::Register() { Engine::Class<CameraFollowPlayer, Engine::Component>("CameraFollowPlayer"); }

}
