#include "ui_toolkit/graphics/CanvasCameraEnabler.h"

#include "engine/frame/Frame.h"
#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

void CanvasCameraEnabler::WhenCreated() {
    canvas = GetComponent<Canvas>();
    Frame::OnCanvasesAboutToDraw().Add(this, &CanvasCameraEnabler::Check);
}

void CanvasCameraEnabler::WhenDestroyed() { Frame::OnCanvasesAboutToDraw().Remove(this, &CanvasCameraEnabler::Check); }

void CanvasCameraEnabler::Check() {
    if (Camera* camera = canvas ? canvas->GetCamera() : nullptr)
        camera->SetEnabled(canvas->ActiveAndEnabled() && canvas->HasGraphics());
}

void CanvasCameraEnabler::Register() { Class<CanvasCameraEnabler, Component>("CanvasCameraEnabler"); }

}
