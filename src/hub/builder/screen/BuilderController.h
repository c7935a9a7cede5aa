#pragma once

#include "engine/maths/Maths.h"
#include "screens/stack/SceneController.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class BuilderData;
struct AttractionUpgradeData;

/// The builder's camera. It moves towards an attraction while that is upgraded.
class BuilderController : public SceneController {
public:
    Engine::Ref<Engine::Camera> worldCamera;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> upgradeCameraZoomSequence;
    // What is drawn is chosen as if the world stood so much aside.
    Engine::Vector3 cameraCullingPositionOffset{0};
    Engine::Vector3 cameraCullingRotationOffset{0};

    float StateCameraDepth() const override { return 5; }
    void Init(const BuilderData& builderData);
    void RegisterForEvents(bool listen);

    static void Register();

private:
    void AdjustCameraFov(const BuilderData& builderData);
    void AdjustCameraCulling();
    void OnAttractionUpgradeCharactersStart(const AttractionUpgradeData& upgrade);
    void OnAttractionUpgradeCameraZoomOutStart(const AttractionUpgradeData&);
    void MoveCameraTo(Engine::Vector3 position);

    Engine::Vector3 initialWorldCameraPosition{0};
};

}
