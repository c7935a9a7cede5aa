#pragma once

#include "engine/interface/Image.h"

namespace Brenvik::UI {

/// A progress bar that its material draws. Content calls it `ShaderProgressBar`.
class ProgressBarController : public Engine::Component {
public:
    Engine::Ref<Engine::Image> progressImage;
    Engine::Ref<Engine::Material> materialPrefab;

    Engine::Colour Color() const { return progressColor; }
    void SetColor(Engine::Colour value);
    float Value() const { return progressValue; }
    void SetValue(float value); // 0 to 1
    void SetMaterial();         // gives the image a material of its own, if it has none
    void SetProgressParameters();
    void WhenCreated() override { SetProgressParameters(); }

    static void Register();

private:
    std::unique_ptr<Engine::Material> material;
    Engine::Colour progressColor = Engine::White;
    float progressValue = 0.5f;
};

}
