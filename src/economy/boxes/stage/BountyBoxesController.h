#pragma once

#include "economy/boxes/BoxType.h"
#include "economy/boxes/stage/BoxStage.h"
#include "engine/objects/Routine.h"

namespace Brenvik::Velmora {

/// The stage on which the player's next raccoon box waits, cracks and gets ready.
class BountyBoxesController : public BoxStage {
public:
    enum class Pose { NoBox, Idle, Cracking, Ready };

    Engine::Ref<Engine::SceneObject> emptyBox;
    Engine::Ref<Engine::SceneObject> beamSound; // plays while it is active

    void Init(Pose pose, bool doubleRewards);
    void SetActiveBox(BoxType type);
    void BoxStartOpening();
    void BoxReadyToOpen();
    void OpenBox();
    /// The box drops onto the empty stage.
    void OnRaccoonBoxPurchased(bool opensAtOnce);
    void PlayBeamSound(bool play);
    void OnExit() { PlayBeamSound(false); }

    static void Register();

private:
    void EnableBeam(bool enable);
    void ShowSurroundings(bool hasBox);
    Engine::Routine GetReadySoon();

    BoxType activeBoxType = BoxType::None;
};

}
