#include "news/button/ManualNewsButtonController.h"

#include "core/assets/QueuedTextureLoader.h"
#include "engine/interface/RawImage.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "news/ManualNewsInteraction.h"
#include "screens/buttons/GameActionButton.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

bool ManualNewsButtonController::IsShown() const { return actionButton->GetObject().ActiveSelf(); }

void ManualNewsButtonController::WhenEnabled() {
    EachFrame();
    ArmShine();
}

void ManualNewsButtonController::WhenDisabled() {
    if (actionButton) Clear(); // unless the screen is being taken apart
}

void ManualNewsButtonController::WhenAppPaused(bool paused) {
    if (paused)
        animationTriggerTime.reset();
    else
        ArmShine();
}

void ManualNewsButtonController::EachFrame() {
    if (!interaction) return;
    auto handler = interaction->GetButtonHandler();
    if (handler == currentButtonHandler) return TryShine();

    Clear();
    currentButtonHandler = handler;
    if (!handler) return;
    if (handler->ButtonImageData().empty()) return Show(nullptr);
    workerUID = QueuedTextureLoader::EnqueueWorker(handler->ButtonImageData(),
                                                   {this, &ManualNewsButtonController::WorkCompleted});
}

void ManualNewsButtonController::WorkCompleted(std::unique_ptr<Engine::Texture> texture, const Engine::Value&) {
    workerUID = 0;
    Show(std::move(texture));
}

void ManualNewsButtonController::Show(std::unique_ptr<Engine::Texture> texture) {
    picture = std::move(texture);
    actionButton->GetObject().SetActive(true);
    image->SetTexture(picture.get());
    image->GetObject().SetActive(picture != nullptr);
    defaultImage->SetActive(picture == nullptr);
}

void ManualNewsButtonController::Clear() {
    if (workerUID != 0) QueuedTextureLoader::CancelWorker(std::exchange(workerUID, 0));
    ClearShineAnimation();
    actionButton->GetObject().SetActive(false);
    currentButtonHandler = nullptr;
    picture = nullptr;
}

void ManualNewsButtonController::ArmShine() {
    constexpr double ShineAfterSeconds = 10;
    animationTriggerTime = Engine::Clock::SinceStart() + ShineAfterSeconds;
}

void ManualNewsButtonController::TryShine() {
    if (!animationTriggerTime || Engine::Clock::SinceStart() < *animationTriggerTime) return;
    if (!currentButtonHandler || !IsShown()) return;
    animationTriggerTime.reset();
    const std::string& effect = currentButtonHandler->buttonEffectId;
    if (shine->BookmarkExists(effect)) shine->Play(effect, false);
}

void ManualNewsButtonController::ClearShineAnimation() {
    if (shine && shine->Playing()) shine->Stop();
    if (rim) rim->SetLocalScale(Engine::Zero);
}

void ManualNewsButtonController::Register() {
    using This = ManualNewsButtonController;
    Engine::Class<This, Engine::Component>("ManualNewsButtonController")
        .Field("ActionButton", &This::actionButton)
        .Field("Image", &This::image)
        .Field("DefaultImage", &This::defaultImage)
        .Field("Shine", &This::shine)
        .Field("Rim", &This::rim);
}

}
