#pragma once

#include "characters/animation/MainCharacterAnimationController.h"
#include "characters/roster/CharacterState.h"
#include "hub/selection/CharacterSelectionState.h"
#include "screens/stack/SceneController.h"

namespace Brenvik::Velmora {

class CharacterInstance;
class CharacterManager;
class CharacterSkinGroup;
class HomeController;

struct SkinPrice {
    std::string skinId, currencyId;
    int amount = 0; // 0 for a skin that isn't sold
    bool operator==(const SkinPrice&) const = default;
};

/// The heroes' stage in the hub's scene: one stands on the pedestal, at position 0, and the others in the four round
/// portals. It keeps the line-up that the player is trying, and the heroes that show it.
class CharacterSelectionController : public SceneController {
public:
    using Sequence = Pentaro::Orrin::OrrinSequence;

    // Authored.
    Engine::Ref<Engine::Transform> hubPortalPosition;
    Engine::List<Engine::Ref<Engine::Transform>> portals;            // by position
    Engine::Ref<Engine::Transform> portalRows;                       // what holds them, but for the pedestal
    Engine::List<Engine::Ref<Engine::Transform>> portalMarksAnchors; // of the positions from 1 on
    Engine::Ref<Sequence> teleportCharacters, teaseCharacter;
    Engine::Ref<HomeController> homeController;

    CharacterState currentPreviewedState;
    bool switchingCharacterAnimationPlaying = false;

    /// Throws if the entry's skin is of no hero in the line-up.
    void Init(CharacterSelectionUIController& screen, const CharacterSelectionState::CharacterSelectionData& entry,
              VqGameStateManager& states);
    /// Shows heroes and buttons as the player's progress has them now.
    void Refresh();

    /// The skin on the pedestal.
    const std::string& SelectedSkinId() const { return currentPreviewedState.characterIdAtPosition[0]; }
    CharacterInstance& MainCharacter() const;
    CharacterSkinGroup* GetSelectedCharacterSkinGroup() const;

    /// Exchanges the hero of a portal with the one on the pedestal, and answers the skin that is there now.
    std::string PreviewCharacter(int position, bool instant);
    void PreviewSkinBySkinId(const std::string& skinId, bool force);
    void PreviewSkinByButtonClicked(int button, bool force);
    /// Chooses what the screen offers for the skin: select, buy, boxes, or the rescue of its hero.
    void ToggleEquipButton();
    /// What the skin on the pedestal costs now, and what the screen says. An event that ends changes the price.
    SkinPrice PriceNow() const;
    const SkinPrice& PriceShown() const { return priceShown; }
    void SaveCurrentCharacterState();
    void SetPendingCharacterToBeUnLocked(std::string skinId) { pendingCharacterToBeUnLocked = std::move(skinId); }
    void UnlockCharacterAfterSkinPurchase();
    void SetPortalMarksAnchorsPositions();
    /// So many units of the interface below their usual place.
    void LowerPortals(float units);
    void PlayTransitionSequenceToHub();
    /// All, or all but the one on the pedestal.
    void DestroyCharacters(bool destroyAll);

    static void Register();

private:
    using Action = MainCharacterAnimationController::Action;

    CharacterManager& Characters() const;
    void PutFirst(const std::string& skinId);
    void SetPreviewedSkin(int position, const std::string& skinId);
    void MarkSkinSeen();
    void ReportSelection(const std::string& previousSkinId);
    void SpawnCharacters();
    void SetCharacter(CharacterInstance& instance, Engine::Transform& spawn);
    void SetMainCharacter(CharacterInstance& instance, Engine::Transform& spawn);
    void ReturnToPreviouslySelectedCharacter();
    void StartTeaseSequence(const CharacterInstance& instance);
    void StopTeaseSequence();
    void PlayTeleport(int position, bool into);

    // For sequences. Going into a portal is vanishing.
    void EnableCharacterScreenUi(bool enable);
    void MoveMainCharacterToMainPortalPosition();
    void MoveMainCharacterToHubPortalPosition();
    void PlayTeleportOfMainCharacter(bool into) { PlayTeleport(teleportToIndexOfTeleport, into); }
    void PlayTeleportOfSideCharacter(bool into) { PlayTeleport(0, into); }
    void SwitchPositionsOfCharacters();
    void PlayHighlightAnimationOfSwitchedCharacter();

    Engine::Ref<CharacterSelectionUIController> characterSelectionUIController;
    Engine::Ref<Sequence> characterScreenTransitionOrrinSequence;
    Engine::List<Engine::Ref<CharacterInstance>> previewInstances; // by position
    int teleportToIndexOfTeleport = 0;                             // the portal of the last exchange
    int previewSelectedCharacterIndex = 0;                         // in the roster; analytics name its world
    std::string pendingCharacterToBeUnLocked;
    SkinPrice priceShown;
};

}
