#pragma once

#include <optional>

#include "engine/drawing/Texture.h"
#include "engine/objects/Component.h"
#include "engine/registry/Value.h"

namespace Engine {
class RawImage;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class GameActionButton;
class ManualNewsButtonHandler;
class ManualNewsInteraction;

/// Shows home's news button while the phone has a picture for it, and lets it shine once, ten seconds after it came
/// into view. It switches the button's object, so it stands on another one.
class ManualNewsButtonController : public Engine::Component {
public:
    Engine::Ref<GameActionButton> actionButton;

    void Initialize(ManualNewsInteraction& value) { interaction = &value; }
    bool IsShown() const;
    /// The button was tapped, and has no more need to shine.
    void OpenNewsClick() { ClearShineAnimation(); }

    void WhenEnabled() override;
    void EachFrame() override;
    void WhenAppPaused(bool paused) override;
    void WhenDisabled() override;

    static void Register();

private:
    void Clear();
    void WorkCompleted(std::unique_ptr<Engine::Texture> texture, const Engine::Value& userData);
    /// Without a picture the default one shows.
    void Show(std::unique_ptr<Engine::Texture> texture);
    void ArmShine();
    void TryShine();
    void ClearShineAnimation();

    Engine::Ref<Engine::RawImage> image;
    Engine::Ref<Engine::SceneObject> defaultImage;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> shine; // has a bookmark for each effect that the phone may name
    Engine::Ref<Engine::Transform> rim;               // what the shine moves

    Engine::Wired<ManualNewsInteraction> interaction;
    std::shared_ptr<ManualNewsButtonHandler> currentButtonHandler;
    std::unique_ptr<Engine::Texture> picture;
    int workerUID = 0;                          // of the job that unpacks the picture; 0 while there is none
    std::optional<double> animationTriggerTime; // seconds since the start
};

}
