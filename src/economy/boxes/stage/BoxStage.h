#pragma once

#include "effects/scenery/Landscape.h"
#include "screens/stack/SceneController.h"

namespace Brenvik::Velmora {

class BoxController;

/// What lies behind a box: the sun between peaks.
class BoxLandscape : public Landscape {
public:
    Engine::Vector2 sunCentre{270, 270};
    float sunRadius = 124;

    static void Register();

protected:
    void Paint(LandscapePainter& painter) const override;
};

/// The base of the scenes that show a box. Other states' scenes stay where they are, so a stage stands far from them,
/// and its camera sees the stage's layer alone.
class BoxStage : public SceneController {
public:
    Engine::Ref<BoxController> boxPrefab;
    Engine::Ref<Engine::Transform> boxParent;
    Engine::Ref<Engine::SceneObject> normalBackground, doubleRewardsBackground;

    void OnAwake() override;
    /// A stage that is hidden gives the light back to the scenes below.
    void Show(bool show);
    void OnUnload() override;

    static void Register();

protected:
    /// Made on first use.
    BoxController& Box();
    bool HasBox() const { return bool(box); }
    void ShowBackground(bool doubleRewards);
    /// Puts the object and all below it on the stage's layer.
    void Adopt(Engine::Transform& part) const;

private:
    Engine::Ref<BoxController> box;
};

}
