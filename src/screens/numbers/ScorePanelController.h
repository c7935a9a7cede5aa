#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Engine {
class Camera;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class CleanedPlace;
class ImageTextController;

/// Shows a score. In the builder it also plays the cleaning of an attraction that was upgraded.
class ScorePanelController : public Engine::Component {
public:
    Engine::Ref<ImageTextController> runnerScoreImageTextController;
    // Only the builder's panel needs these.
    Engine::Ref<Pentaro::Orrin::OrrinSequence> multiplierSequence;
    Engine::Ref<Engine::Camera> uiCamera, worldCamera; // its own, which copy those it is given
    // Its sequence animates these.
    Engine::Colour shineColor;
    float cleanProgress = 1;

    void SetHighScoreData(int64_t score);
    void SetData(int64_t score) { SetHighScoreData(score); }

    void Init(float finalDirtContrast);
    /// `origin` is the place in the world from which the effect flies to the panel.
    void AnimateShow(CleanedPlace& upgraded, int level, Engine::Vector3 origin, const Engine::Camera& ui,
                     const Engine::Camera& world);
    void SetCleanProgress(float progress);
    void SetShineColor(Engine::Colour colour);

    static void Register();

private:
    void SetMultiplierSequenceData(Engine::Vector3 origin, const Engine::Camera& ui, const Engine::Camera& world);

    int64_t previousScore = -1;
    Engine::Ref<CleanedPlace> attraction;
    int levelIndex = 0;
    float dirtAlphaStart = 0;
    float dirtContrastStart = 0;
    float dirtContrastFinal = 0;
};

}
