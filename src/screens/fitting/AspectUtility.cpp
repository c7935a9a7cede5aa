#include "screens/fitting/AspectUtility.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Window.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void AspectUtility::OnAwake() {
    auto* camera = GetComponent<Engine::Camera>();
    if (!camera) camera = Engine::Camera::Main();
    const float aspect = static_cast<float>(Engine::Window::Width()) / static_cast<float>(Engine::Window::Height());
    if (camera && wantedAspectRatio > aspect) camera->SetFieldOfView(fieldOfViewChangeForNarrowDisplays);
}

void AspectUtility::Register() {
    Engine::Class<AspectUtility, Engine::Component>("AspectUtility")
        .Field("WantedAspectRatio", &AspectUtility::wantedAspectRatio)
        .Field("FieldOfViewChangeForNarrowDisplays", &AspectUtility::fieldOfViewChangeForNarrowDisplays);
}

}
