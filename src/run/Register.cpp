#include "run/Register.h"

#include "run/camera/CameraFollowPlayer.h"
#include "run/track/UniverseData.h"

namespace Brenvik::Velmora {

void RegisterRun() {
    UniverseData::Register();
    CameraFollowPlayer::Register();
}

}
