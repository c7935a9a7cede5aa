#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Callbacks.h"

namespace Brenvik::Velmora {

class AttractionController;
struct AttractionData;

/// The upgrade whose show is playing.
struct AttractionUpgradeData {
    Engine::Ref<AttractionController> attraction;
    const AttractionData* attractionData = nullptr; // belongs to the BuilderData
    int worldIndex = 0;
    int attractionIndex = 0;
    int levelIndex = 0;         // the level that it starts from
    bool isLastUpgrade = false; // the attraction reaches its last level
    Engine::Vector3 upgradeButtonWorldPosition{0};
};

/// What happens in the builder's world, for whoever listens.
struct BuilderEvents {
    using Event = Engine::CallbackList<>;
    using UpgradeEvent = Engine::CallbackList<const AttractionUpgradeData&>;
    using ScrollEvent = Engine::CallbackList<int, int, bool>; // the old world, the new world, and a flag

    // The phases of an upgrade's show, in their order. A show that is cancelled goes straight to the last.
    static inline UpgradeEvent onAttractionUpgradeStart;
    static inline UpgradeEvent onAttractionUpgradeUiAnimationsStart;
    static inline UpgradeEvent onAttractionUpgradeIntroStart;
    static inline UpgradeEvent onAttractionUpgradeCharactersStart;
    static inline UpgradeEvent onAttractionUpgradeCameraZoomOutStart;
    static inline UpgradeEvent onAttractionUpgradeMultiplierVfxStart;
    static inline UpgradeEvent onAttractionUpgradeOutroStart;
    static inline UpgradeEvent onAttractionUpgradeFinish;

    static inline Event onWorldUnlockCelebrationFinish;
    static inline Event onWorldUnlockFinish;

    static inline ScrollEvent onBuilderScrollStart; // the flag: the ambience is to change
    static inline ScrollEvent onBuilderScrollEnd;   // the flag: it was the slow scroll of an unlock

    static inline Event onShowUIAnimationFinished;
    static inline Event onHideUIAnimationFinished;

    static inline Event onBossWelcomeAnimationFinished;
    static inline Event onBossCloseIntroAnimationFinished;
    static inline Event onBossCloseOutroAnimationFinished;
    static inline Event onIntroStoryFlyByFinished;

    static inline Event onMakeBuilderVisible;

    static void SafeCallAction(const Event& event) { event(); }
};

}
