#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"
#include "hub/builder/world/RaccoonTypeData.h"
#include "run/setpieces/raccoons/RaccoonPropController.h"

namespace Engine {
class Clip;
}

namespace Brenvik::Velmora {

class BuilderData;
struct BuilderPerformanceSettings;

/// One way to loiter. The first that is drawn also decides the kind of raccoon and its props.
struct RaccoonCrmData {
    std::string name;
    Engine::Ref<Engine::Clip> animationClip;
    float probability = 1; // a weight
    RaccoonWorkerType raccoonType = RaccoonWorkerType::Small;
    Engine::List<RaccoonPropData> propsData;
};

/// The spot where a raccoon loiters. It plays one idle clip after another until its marker's number rises in an
/// upgrade; then it plays its upgrade clip once.
class RaccoonCrmAnimationsController : public Engine::Component {
public:
    Engine::List<RaccoonCrmData> raccoonCrmConfigurations;
    Engine::Ref<Engine::Clip> upgradeAnimationClip;
    Engine::Ref<Engine::Transform> animClipTransform; // its marker
    bool showInIntroOnAllSettings = false;

    void Init(const BuilderData& builderData, const BuilderPerformanceSettings& settings);
    /// Spawns the raccoon unless it is there. Throws if the data has none of its kind.
    void TryPlay();
    void TryStop();
    void OnUpdate();
    RaccoonBuilderController* RaccoonInstance() const { return raccoonInstance; }

    static void Register();

private:
    const RaccoonCrmData& DrawConfiguration() const;
    void PlayIdleClip(const RaccoonCrmData& configuration);

    Engine::Wired<const BuilderData> data;
    Engine::Wired<const BuilderPerformanceSettings> performanceSettings;
    Engine::Ref<RaccoonBuilderController> raccoonInstance;
    bool idleClipsLoopingMode = false;
    float idleTimeLeft = 0;
};

}
