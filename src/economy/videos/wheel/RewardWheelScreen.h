#pragma once

#include <span>

#include "screens/RewardType.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class RewardWheelPiece;
struct RouletteConfiguration;
struct RouletteRewardItem;

/// The base of screens with a wheel, `videos/wheel`. The wheel's animation always ends where it began; while it runs
/// fast, the pieces are turned inside it so that the winner stops under the pointer.
class RewardWheelScreen : public OffsetedUIController {
public:
    static constexpr float DegreesPerSlot = 22.5f;

    /// Called once, when the wheel stops.
    Engine::Callback<> onWheelSpinEnd;

    /// Exactly one piece shows the jackpot: the winner if it is the jackpot, else another one.
    void SetData(const RouletteConfiguration& wheel);
    virtual void SpinWheel(bool rotateRight);
    void PositionReward();
    /// Also ends a spin early.
    void SpinEnded();
    void PlayJackpot();

    /// A pair of colours for each piece, such that no neighbours share one and no reward is lost on its own colour.
    /// Throws ArgumentError for fewer than three pairs.
    static std::vector<int> SelectColors(std::span<const RewardType> types, int pairCount);

    static void Register();

private:
    int DrawDecoySlot() const;
    void ShowPiece(RewardWheelPiece& piece, const RouletteRewardItem& item, bool isJackpot) const;

    Engine::Ref<Engine::Transform> wrapper; // its children are the slots, anticlockwise from the top
    Engine::Ref<RewardWheelPiece> pieceTemplate;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> wheelAnimation, spinWheelSoundSequence;
    Engine::Ref<Engine::SceneObject> jackpotParticles;
    float gadgetIconScale = 1;
    float iconScale = 1;
    Engine::List<Engine::Colour> colors; // in pairs: at the rim, at the hub

    Engine::List<Engine::Ref<RewardWheelPiece>> rewardWheelPieces; // by slot
    int selectedIndex = -1;
};

}
