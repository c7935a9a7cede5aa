#pragma once

#include "partner/plans/framework/DromelCommonMain.h"

namespace Brenvik::Velmora {
class VqGameStateManager;
}

namespace Dromel {

/// The game's root of the partner's dialogs. It installs the game's plug-in and offer manager as it is created.
class DromelGameCommonMain : public DromelCommonMain {
public:
    /// Its template below "prefab/", and the name by which the phone sends messages to the copy.
    static constexpr const char* PrefebName = "common/dm_vq_Main";
    /// Empty before one is created.
    static Engine::Ref<DromelGameCommonMain>& Instance();

    /// Set it before the object is first active.
    Engine::Wired<Brenvik::Velmora::VqGameStateManager> gameStateManager;

    void WhenCreated() override;
    static void Register();
};

}
