#pragma once

#include "characters/addons/SkinnedAddOnController.h"
#include "engine/objects/Routine.h"
#include "kinds/GadgetType.h"

namespace Engine {
class Clip;
class ClipPlayer;
}

namespace Brenvik::Velmora {

class CharacterSkinGroup;
class GadgetExhaustController;

/// The vehicle of a gadget stage, with its effects. It is an add-on of the hero who rides it, and turns beside the hero
/// in the gadget selection.
class GadgetController : public SkinnedAddOnController {
public:
    using Sequence = Pentaro::Orrin::OrrinSequence;

    GadgetType gadgetType = GadgetType::None;
    Engine::Ref<Engine::ClipPlayer> animation;
    Engine::Ref<Engine::Clip> resetClip, rotationClip; // the preview plays the first once, and then loops the second
    Engine::Ref<Sequence> exhaustFirePrefab, appearFlashPrefab;
    Engine::Vector3 gadgetSelectionScaleVector{1};
    Engine::Vector3 gadgetSelectionPositionVector{0};
    Engine::Ref<Engine::Material> gadgetSelectionMaterial;

    /// Makes the effects. The stage calls it once.
    void OnAwake() override;
    virtual void SetExhaustFireColorsForCharacter(const CharacterSkinGroup& characterSkinGroup);
    /// Starts the idle effects at once.
    virtual void PrepareGadget() { EnableIdleEffects(true, true); }

    /// Enabling it again only restarts the turning.
    void EnablePreviewForGadgetSelection(bool enable, Engine::Transform* parent);
    /// Shrinks, and is switched off then, unless its preview begins again or ends meanwhile.
    void LeavePreview();

    void Appear();
    virtual void EnableIdleEffects(bool enable, bool instant);
    /// With `autostop` the flames go back to normal by themselves.
    virtual void Speedup(bool enable, bool autostop, bool instant);

    static void Register();

protected:
    /// A flame at the joint, which the operations above steer from now on.
    void AddExhaust(Engine::Transform& joint);
    void PlayExhausts(const char* bookmark, bool instant);

private:
    Engine::Routine PlayPreview();
    void StartPreview(Engine::Transform* parent);
    void EndPreview();

    Engine::List<Engine::Ref<Sequence>> exhaustFires;
    Engine::Ref<Sequence> appearFlash;
    Engine::Ref<Engine::Transform> previousParent;
    Engine::RoutineHandle preview;
    bool inPreview = false;
};

}
