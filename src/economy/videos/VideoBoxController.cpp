/*
 * Registers the component with the engine by name, without any fields.
 */
#include "economy/videos/VideoBoxController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void VideoBoxController::Register() { Engine::Class<VideoBoxController, Engine::Component>("VideoBoxController"); }

}
