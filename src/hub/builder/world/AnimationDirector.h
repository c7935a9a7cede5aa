#pragma once

#include "engine/objects/Component.h"
#include "hub/builder/BuilderEvents.h"
#include "hub/builder/BuilderStateModel.h"

namespace Engine {
class ClipPlayer;
}

namespace Brenvik::Velmora {

class BuilderData;
class CharacterManager;
struct AttractionLevel;

/// Not built yet: the show of an upgrade. Without one, the upgrade ends as it begins.
class AnimationDirector : public Engine::Component {
public:
    void Init(BuilderData&, CharacterManager&, const Model::BuilderState&) {}
    void RunUpgradeAnimationsCascade(const AttractionUpgradeData& upgrade, Engine::ClipPlayer&,
                                     const AttractionLevel&) {
        BuilderEvents::onAttractionUpgradeUiAnimationsStart(upgrade);
        BuilderEvents::onAttractionUpgradeFinish(upgrade);
    }
    void OnUpdate() {}
    void OnLateUpdate() {}
    void CancelAnimations() {}
    bool AnimationCascadeRunning() const { return false; }
};

}
