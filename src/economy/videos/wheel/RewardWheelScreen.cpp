/*
 * Shows a wheel whose outcome is settled before it turns. `SetData` fills the slots and remembers
 * the selected one, `SpinWheel` starts the animation, and the animation's events come back as
 * `PositionReward` and `SpinEnded`. The latter calls `onWheelSpinEnd` once and clears it, so that
 * callback has to be set anew for each spin.
 */
#include "economy/videos/wheel/RewardWheelScreen.h"

#include "core/util/Assert.h"
#include "core/util/StaticRandom.h"
#include "economy/videos/wheel/RewardWheelPiece.h"
#include "economy/videos/wheel/RouletteConfiguration.h"
#include "engine/registry/Class.h"
#include "kinds/LiveEvents.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/Palette.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RewardWheelScreen::SetData(const RouletteConfiguration& wheel) {
    selectedIndex = wheel.selectedReward->index;
    // If the jackpot isn't won, its picture covers some other slot, so the wheel shows one either
    // way.
    const int jackpotSlot = wheel.selectedReward->isJackpot ? selectedIndex : DrawDecoySlot();
    std::vector<RewardType> types;
    for (const auto& item : wheel.displayItems) types.push_back(item->type);
    const std::vector<int> pairs = SelectColors(types, colors.Count() / 2);

    const std::vector<Transform*>& slots = wrapper->Children();
    for (size_t slot = 0; slot < slots.size(); ++slot) {
        // Pieces are created the first time a slot is filled and reused for later wheels.
        if (slot == rewardWheelPieces.size()) rewardWheelPieces.push_back(&Instantiate(*pieceTemplate, slots[slot]));
        RewardWheelPiece& piece = *rewardWheelPieces[slot];
        // `at` throws if there are fewer items than slots, which also guards `pairs[slot]` below,
        // as it has one entry for each item.
        ShowPiece(piece, *wheel.displayItems.at(slot), static_cast<int>(slot) == jackpotSlot);
        // The colours lie flat, top before bottom: pair 2 is at 4 and 5.
        const auto top = static_cast<size_t>(2 * pairs[slot]);
        piece.SetColors(colors[top], colors[top + 1]);
    }
    // Particles from an earlier win stay off until `PlayJackpot`.
    jackpotParticles->SetActive(false);
}

int RewardWheelScreen::DrawDecoySlot() const {
    constexpr float ChanceOfNeighbour = 0.2f;
    const int count = wrapper->ChildCount();
    // Starting on the selected slot forces at least one draw. There must be two slots or more, or
    // the loop wouldn't end.
    int slot = selectedIndex;
    while (slot == selectedIndex) slot = Random::Range(0, count);
    // One time in five the decoy is moved next to the selected slot. As the even draw can land
    // there too, a neighbour gets it in 3 of 7 cases on a wheel of 8.
    if (StaticRandom::NextFloat() >= ChanceOfNeighbour) return slot;
    // Adding `count - 1` steps back without a negative remainder: from slot 0 of 8 to 7.
    return (selectedIndex + (StaticRandom::NextBool() ? count - 1 : 1)) % count;
}

void RewardWheelScreen::ShowPiece(RewardWheelPiece& piece, const RouletteRewardItem& item, bool isJackpot) const {
    const UIManager& pictures = *gameStateManager->uiManager;
    const bool isGadget = std::ranges::count(RewardTypeCategories::GadgetRewardTypes, item.type) > 0;
    piece.SetData(item.amount, pictures.GetSpriteForRewardType(item.type), isGadget ? gadgetIconScale : iconScale,
                  isJackpot);
    if (!item.secondaryRewardItem || isJackpot) return;
    piece.SetSecondaryReward(item.secondaryRewardItem->amount, pictures.GetSeasonalTokenSprite());
    // Without colours from the event the piece keeps those it has; if only one is lacking, the
    // palette fills in.
    if (const auto colours = gameStateManager->tokenEvent->ColoursOnWheel())
        piece.SetSecondaryColors(colours->picture.value_or(Palette::Ink), colours->outline.value_or(Palette::Paper));
}

std::vector<int> RewardWheelScreen::SelectColors(std::span<const RewardType> types, int pairCount) {
    constexpr int PairLikeGems = 3;
    constexpr int PairLikeTokens = 4;
    // Neighbours rule out up to two pairs, so a third must exist. Pairs 3 and 4 rule out something
    // only when there are that many, so a choice is always left and the loop below can end.
    Assert::IsTrue(pairCount >= 3, "A wheel needs three pairs of colours");
    std::vector<int> pairs;
    for (const RewardType type : types) {
        // The first piece has no neighbour yet and simply avoids pair 0.
        const int before = pairs.empty() ? 0 : pairs.back();
        // The last piece closes the circle, so it must differ from the first one as well.
        const int after = !pairs.empty() && pairs.size() + 1 == types.size() ? pairs.front() : -1;
        const int own = type == RewardType::Gems ? PairLikeGems : type == RewardType::Tokens ? PairLikeTokens : -1;
        int pair = before;
        while (pair == before || pair == after || pair == own) pair = StaticRandom::Next(pairCount);
        pairs.push_back(pair);
    }
    return pairs;
}

// The direction only picks the animation; the outcome was fixed in `SetData`.
void RewardWheelScreen::SpinWheel(bool rotateRight) {
    spinWheelSoundSequence->Play("Spin", false);
    wheelAnimation->Play(rotateRight ? "StartSpinningInverse" : "StartSpinning", false);
}

void RewardWheelScreen::PositionReward() {
    // Turns the wrapper back by one slot for each index, so index 3 gives minus three slots. A
    // negative index leaves it alone.
    if (selectedIndex >= 0)
        wrapper->SetLocalRotation(FromEuler({0, 0, -static_cast<float>(selectedIndex) * DegreesPerSlot}));
}

void RewardWheelScreen::SpinEnded() {
    // Ignores an end that nobody waits for, including a repeated one.
    if (!onWheelSpinEnd) return;
    PositionReward();
    spinWheelSoundSequence->Play("Reward", false);
    wheelAnimation->Play("Rest", false);
    // Emptied before the call, so that the callback can set a new one for the next spin without
    // losing it.
    std::exchange(onWheelSpinEnd, nullptr)();
}

void RewardWheelScreen::PlayJackpot() { jackpotParticles->SetActive(true); }

void RewardWheelScreen::Register() {
    using This = RewardWheelScreen;
    Class<This, OffsetedUIController>("RewardWheelScreen")
        .Field("Wrapper", &This::wrapper)
        .Field("PieceTemplate", &This::pieceTemplate)
        .Field("WheelAnimation", &This::wheelAnimation)
        .Uses({"StartSpinning", "StartSpinningInverse", "Rest"})
        .Field("SpinWheelSoundSequence", &This::spinWheelSoundSequence)
        .Uses({"Spin", "Reward"})
        .Field("JackpotParticles", &This::jackpotParticles)
        .Field("GadgetIconScale", &This::gadgetIconScale)
        .Field("IconScale", &This::iconScale)
        .Field("Colors", &This::colors);
}

}
