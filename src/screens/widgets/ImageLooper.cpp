#include "screens/widgets/ImageLooper.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

void ImageLooper::OnUpdate() {
    if (!isOn || images.empty()) return;
    timer -= Engine::Clock::FrameStep();
    if (timer > 0) return;
    timer = DefaultTimer;
    currentImage = (currentImage + 1) % images.Count();
    if (currentImage == 0)
        for (size_t i = 0; i < images.size(); ++i) images[i]->SetSprite(defaultSprites[i]);
    const auto current = static_cast<size_t>(currentImage);
    images[current]->SetSprite(filledSprites[current]);
}

void ImageLooper::Enable(bool enable) {
    if (enable == isOn) return;
    isOn = enable;
    GetObject().SetActive(enable);
}

void ImageLooper::Register() {
    Engine::Class<ImageLooper, Engine::Component>("ImageLooper")
        .Field("Images", &ImageLooper::images)
        .Field("DefaultSprites", &ImageLooper::defaultSprites)
        .Field("FilledSprites", &ImageLooper::filledSprites);
}

}
