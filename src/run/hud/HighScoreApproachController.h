#pragma once

#include "engine/maths/Vectors.h"
#include "run/hud/DirectorSwitch.h"

namespace Engine {
class Image;
class Sprite;
}

namespace Brenvik::Velmora {

class RunnerStateData;
enum class CharacterType : int;

/// A friend who counts down the last points to the player's best score.
class HighScoreApproachController : public Engine::Component {
public:
    Engine::Ref<Engine::Image> highScoreImage;
    Engine::List<Engine::Ref<Engine::Sprite>> highScoreImages; // in the order of the heroes
    Engine::List<Engine::Vector2> highScoreOffsets;            // one for each picture
    Engine::Ref<Engine::TimelinePlayer> appearDirector, hideDirector;

    Engine::CallbackList<bool> onVisibilityChanged;
    Engine::CallbackList<int64_t> onRemainingScoreUpdated; // in every frame while it shows

    void StartRun(std::shared_ptr<RunnerStateData> data);
    void OnUpdate();
    bool Visible() const { return visible; }
    void SetVisible(bool active, bool instant);
    void SetCanShow(bool blocked);
    /// Chooses any hero but the one who runs.
    void ApplyRandomImage(CharacterType activeCharacter);

    void WhenEnabled() override { directors.RestorePose(); }

    static void Register();

private:
    std::shared_ptr<RunnerStateData> runnerStateData;
    DirectorSwitch directors;
    float percentageWhenHighScoreApproachStarts = 0.8f;
    bool visible = false;
    bool canShow = true;
};

}
