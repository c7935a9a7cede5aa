#pragma once

#include "characters/CharacterType.h"
#include "characters/roster/SkinPartType.h"
#include "economy/boxes/BoxType.h"
#include "economy/boxes/stage/BoxStage.h"
#include "engine/objects/List.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

struct RewardItem;
struct SkinRewardItem;
class CharacterInstance;

/// The stage on which a box opens, and on which a part of a skin rises to the sun and is then put on its hero. The
/// heroes here are copies, so the states below keep theirs.
class BoxesRewardController : public BoxStage {
public:
    using Sequence = Pentaro::Orrin::OrrinSequence;

    /// How a hero is moved and scaled so that one part fills the sun.
    struct PartView {
        SkinPartType part = NoSkinParts;
        CharacterType hero = CharacterType::None; // whose view it is; `None`: of all who have no earlier one
        Engine::Vector3 offset{0};
        float scale = 1;
    };

    Engine::Ref<Engine::Transform> characterParent, skinPartParent;
    Engine::Ref<Engine::Transform> characterStand; // glides in from the left, and carries the hero
    Engine::Vector3 standBesideBox{0}, standInMiddle{0};
    float standScaleBesideBox = 1;
    Engine::Ref<Engine::SceneObject> beam; // from the open box to the sun
    Engine::Ref<Engine::Material> maskedMaterial;
    Engine::Ref<Sequence> skinSequence, shineSequence;
    Engine::List<PartView> partViews;
    float fullOutfitAnimationDelay = 1; // seconds

    bool hasFullOutfitUnlocked = false;

    /// Starts opening the box, unless its type is `None`.
    void Init(BoxType type, bool doubleRewards, bool fullSkinUnlock);
    /// `unlockedParts` are those that the hero wears before this reward. Throws ArgumentError for a skin part that is
    /// no SkinRewardItem.
    void PresentReward(const RewardItem& reward, SkinPartType unlockedParts, bool isLast);
    bool IsPlaying() const;
    void SpeedUpSequence();
    void ContinueSequence();
    void CloseBox();
    void HideBox();
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnUnload() override;

    // The skin's sequence calls these.
    void SlideCharacterFromLeftIfNeeded();
    void UnlockSkinPartCallback(bool instant);
    void OnSequenceEnd();

    static void Register();

private:
    CharacterInstance& CreateHero(const std::string& skinId, Engine::Transform& parent);
    void PrepareCharacter(const std::string& skinId);
    void PreparePreview(const std::string& skinId);
    void ShowUnlockedParts();
    void MoveStand(float seconds);

    Engine::Ref<CharacterInstance> characterInstance, skinPartCharacterInstance;
    Engine::Ref<Sequence> currentSequence;
    SkinPartType skinPart = NoSkinParts;
    SkinPartType currentCharacter = NoSkinParts;
    bool isLastItem = false, isFullSkinUnlock = false, isBoxOpen = false;
};

}
