#include "ui_toolkit/ProgressBarController.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"

namespace Brenvik::UI {

void ProgressBarController::SetColor(Engine::Colour value) {
    progressColor = value;
    SetMaterial();
    progressImage->GetMaterial()->SetColour(value);
}

void ProgressBarController::SetValue(float value) {
    progressValue = Engine::Clamp01(value);
    SetMaterial();
    progressImage->GetMaterial()->values.SetFloat("_Progress", progressValue);
}

void ProgressBarController::SetMaterial() {
    if (progressImage->GetMaterial() != &Engine::Graphic::DefaultMaterial()) return;
    material = materialPrefab->Copy();
    progressImage->SetMaterial(material.get());
}

void ProgressBarController::SetProgressParameters() {
    if (!progressImage) return;
    SetMaterial();
    const Engine::Vector2 size = progressImage->GetRectangle().Size();
    progressImage->GetMaterial()->values.SetFloat("_Aspect", size.x / size.y);
}

void ProgressBarController::Register() {
    Engine::Class<ProgressBarController, Engine::Component>("ShaderProgressBar")
        .Field("ProgressImage", &ProgressBarController::progressImage)
        .Field("MaterialPrefab", &ProgressBarController::materialPrefab)
        .Field("ProgressColor", &ProgressBarController::progressColor)
        .Field("ProgressValue", &ProgressBarController::progressValue);
}

}
