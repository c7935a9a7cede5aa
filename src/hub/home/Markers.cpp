/*
 * Places markers over the scene: one function projects a world point into interface units, the
 * other swings a marker on a sine.
 */
#include "hub/home/Markers.h"

#include "engine/drawing/Camera.h"
#include "engine/time/Clock.h"
#include "screens/buttons/UIManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

Vector3 Markers::OnScreen(Vector3 worldPosition, const Camera& camera, const UIManager& uiManager) {
    const Vector2 viewport(camera.WorldToViewport(worldPosition));
    // A viewport x of 0.75 gives 0.25 of the interface's width, right of the middle.
    return {(viewport - 0.5f) * uiManager.UiScreenSize(), 0};
}

void Markers::Bob(SceneObject& marker, float speed, float amplitude) {
    if (marker.ActiveInTree())
        marker.GetTransform().SetLocalPosition(
            {0, static_cast<float>(std::sin(Clock::SinceStart() * speed)) * amplitude, 0});
}

}
