#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Camera;
}

namespace Brenvik::Velmora {

class UIManager;

/// Bubbles and badges that float over something in the scene.
namespace Markers {

/// Where the camera shows a point of the world, in the interface's units from the middle of the screen.
Engine::Vector3 OnScreen(Engine::Vector3 worldPosition, const Engine::Camera& camera, const UIManager& uiManager);
/// Moves a marker that shows up and down about its anchor. Call it every frame.
void Bob(Engine::SceneObject& marker, float speed, float amplitude);

}

}
