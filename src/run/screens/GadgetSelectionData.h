#pragma once

#include "engine/objects/Transform.h"
#include <string>

namespace Brenvik::Velmora {

class CameraFollowPlayer;
class CharacterPathKinematics;
class LevelBlockBehaviour;
class RunnerController;
class VqCharacterController;

/// What the run hands to the gadget selection, which shows its gadgets beside the runner.
struct GadgetSelectionData {
    Engine::Ref<LevelBlockBehaviour> activeLevelBlockBehaviour;
    Engine::Ref<RunnerController> runnerController;
    Engine::Ref<VqCharacterController> characterController;
    Engine::Ref<CharacterPathKinematics> characterPathKinematics;
    Engine::Ref<CameraFollowPlayer> cameraFollowPlayer;
    Engine::Ref<Engine::Transform> gadgetParentTransform;
    std::string runType; // for analytics
};

}
