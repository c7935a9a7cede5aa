/*
 * Decides where a queued reward is shown and opens that screen. ShowNextReward looks up through
 * DisplayWayOf what the current state does with the oldest reward's type, then takes it for the
 * stage, for a pop-up or to discard it. TakeNextForPopUp uses the same lookup for a pop-up that is
 * open already, and takes only what fits there. Both go through TakeNext, the one place where
 * rewards leave the queue.
 */
#include "economy/rewards/RewardDisplay.h"

#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BountyBoxesState.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/rewards/RewardPopupState.h"
#include "economy/rewards/RewardsManager.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

class HomeState;

using namespace Engine;

namespace {

enum class DisplayWay {
    Stage, // the boxes-reward state
    PopUp,
    Keep, // for another state; it holds up what waits behind it
    Drop  // the player has it already
};

struct DisplayRules {
    DisplayWay box, gadgetBox, skin, skinPart, other;
};

// The rows are positional, in the order of the fields of DisplayRules. For Settings, {Keep, PopUp,
// Keep, PopUp, PopUp} holds back boxes and skins but lets a gadget box pop up.
DisplayRules DisplayRulesOf(GameStates state) {
    using enum DisplayWay;
    switch (state) {
    case GameStates::Home:
    case GameStates::DMRoulette:
        return {Stage, Stage, Stage, PopUp, PopUp};
    case GameStates::GameOver:
        return {Stage, Stage, Keep, PopUp, PopUp};
    case GameStates::Shop:
        return {PopUp, PopUp, Stage, PopUp, PopUp};
    case GameStates::ScoreEvent:
        return {Stage, Stage, Stage, Stage, PopUp};
    case GameStates::Settings:
        return {Keep, PopUp, Keep, PopUp, PopUp};
    case GameStates::CharacterSelection:
        return {Drop, Drop, Stage, Drop, Drop};
    case GameStates::SeasonalTokens:
        return {PopUp, PopUp, Drop, PopUp, PopUp};
    default:
        return {PopUp, PopUp, PopUp, PopUp, PopUp};
    }
}

DisplayWay DisplayWayOf(const BaseGameState& state, RewardType type) {
    if (state.gameStateManager->inRunner) return DisplayWay::PopUp; // nothing may lead out of the run
    const DisplayRules rules = DisplayRulesOf(state.GameState());
    // GadgetBox is among BoxRewardTypes too, so it must be tested before them. Otherwise its own
    // column would go unused, and Settings would keep a gadget box instead of popping it up.
    if (type == RewardType::GadgetBox) return rules.gadgetBox;
    if (RewardItem::IsBoxReward(type)) return rules.box;
    if (type == RewardType::Skin) return rules.skin;
    return type == RewardType::SkinPart ? rules.skinPart : rules.other;
}

std::shared_ptr<SkinRewardItem> SkinRewardOf(const DisplayRewardItem& item, const CharacterManager& characters) {
    auto reward = std::make_shared<SkinRewardItem>(item.customData);
    if (item.type == RewardType::SkinPart) {
        const auto [skinId, part] = RewardItem::GetSkinPartFromString(item.customData, &characters);
        *reward = SkinRewardItem(RewardType::SkinPart, 1, 1000, skinId, part);
    }
    // Set after the assignment above, which replaces the whole item and would wipe it.
    // ResolveSkinData comes last, when the skin and the part are final.
    reward->earlierParts = item.earlierParts;
    reward->ResolveSkinData(characters);
    return reward;
}

bool ShowOnStage(BaseGameState& state, const DisplayRewardItem& item) {
    VqGameStateManager& game = *state.gameStateManager;
    const GameStates id = state.GameState();
    const UserPrefs::OneSave oneSave;

    auto data = std::make_shared<BoxesRewardStateData>();
    data->boxType = BoxesManager::GetBoxTypeFromRewardType(item.type);
    data->source = item.source;
    const bool leadsHome = id == GameStates::Shop || id == GameStates::CharacterSelection;
    data->exitState = leadsHome ? game.Find<HomeState>() : &state;

    // No row of the table sends the `other` column to the stage, so what is no box here is a skin
    // or a skin part.
    if (data->boxType == BoxType::None) {
        const auto skin = SkinRewardOf(item, *game.characterManager);
        // Without earlierParts the part was not unlocked when it was granted, so that happens now.
        // The old parts must be read before UnlockSkinPart, or the new one would count among them.
        if (skin->type == RewardType::SkinPart && !skin->earlierParts) {
            skin->earlierParts = game.characterManager->GetCharacterUnlockedSkinData(skin->skinId);
            game.characterManager->UnlockSkinPart(skin->skinId, skin->skinPart, data->source);
            UserPrefs::Save();
        }
        data->rewards.push_back(skin);
    } else {
        // Its contents are drawn for nothing if the player has opened it elsewhere.
        if (game.currencyManager->GetBalanceForCurrency(RewardsManager::TypeToCurrencyId(item.type)) < 1) return false;
        data->rewards = game.boxesManager->GetBoxRewards(data->boxType);
    }
    if (id == GameStates::CharacterSelection) return game.CloseAllAndOpen<BoxesRewardState>(data);
    return game.Open<BoxesRewardState>(data);
}

/// Boxes that are bought in the shop are opened next.
bool LeadsToBoxes(const BaseGameState& state, RewardType type) {
    return state.GameState() == GameStates::Shop && type == RewardType::RaccoonBox && !state.gameStateManager->inRunner;
}

bool ShowInPopUp(BaseGameState& state, const std::shared_ptr<DisplayRewardItem>& item, Value returnData) {
    VqGameStateManager& game = *state.gameStateManager;
    auto data = std::make_shared<RewardPopupData>(RewardPopupData{item, &state, std::move(returnData)});
    const GameStates id = state.GameState();
    // The parent is looked up while this state is still open, since CloseAndOpen removes it. The
    // pop-up then leads to the parent instead of a state that is gone.
    if (id == GameStates::NotEnoughCurrency || id == GameStates::DMSaveMeFirstSpecialOfferState) {
        // What was missing is here, so they make way.
        data->nextState = game.GetParentState();
        data->isOfQueue = true;
        return game.CloseAndOpen<RewardPopupState>(data);
    }
    // A raccoon box shown in the shop ends the chain, because the player goes on to the boxes from
    // there. After anything else the queue's next rewards may follow in the same pop-up.
    data->isOfQueue = !LeadsToBoxes(state, item->type);
    if (!data->isOfQueue) {
        data->nextState = game.Find<BountyBoxesState>();
        // Replaces returnData, which was meant for the state below.
        data->data = BountyBoxesStateData::Entrance();
    }
    return game.Open<RewardPopupState>(data);
}

/// The oldest reward, if `isWanted`.
std::shared_ptr<DisplayRewardItem> TakeNext(const BaseGameState& state,
                                            const std::function<bool(RewardType)>& isWanted) {
    RewardsManager& rewards = *state.gameStateManager->rewardsManager;
    // An outfit that comes in a run waits for home, and others pass it: the run may need them.
    if (state.gameStateManager->inRunner)
        return rewards.DequeueReward([](RewardType type) { return type != RewardType::Skin; });
    // Outside a run only the head of the queue is looked at. If it isn't wanted, it stays and
    // blocks those behind it, whatever their types.
    const auto next = rewards.PeekNextReward();
    return next && isWanted(next->type) ? rewards.DequeueReward() : nullptr;
}

}

bool ShowNextReward(BaseGameState& state, Value returnData) {
    VqGameStateManager& game = *state.gameStateManager;
    // Other states only announce boxes that the player can't open himself, so home opens what they have left.
    if (state.GameState() == GameStates::Home && !game.rewardsManager->PeekNextReward())
        game.rewardsManager->QueueUnopenedBoxes();
    if (game.CurrentState() != &state) return false;
    // Drop counts as wanted here, so that such a reward leaves the queue. The call then answers
    // false, as no screen has opened, and the reward behind it waits for another call.
    const auto item = TakeNext(state, [&](RewardType type) { return DisplayWayOf(state, type) != DisplayWay::Keep; });
    if (!item) return false;
    const DisplayWay way = DisplayWayOf(state, item->type);
    if (way == DisplayWay::Drop) return false;
    return way == DisplayWay::Stage ? ShowOnStage(state, *item) : ShowInPopUp(state, item, std::move(returnData));
}

std::shared_ptr<RewardItem> TakeNextForPopUp(const BaseGameState& state) {
    // Stricter than in ShowNextReward: outside a run, rewards that are staged, kept or dropped
    // stay queued, and so does a raccoon box in the shop, whose pop-up must lead on to the boxes.
    return TakeNext(state, [&](RewardType type) {
        return DisplayWayOf(state, type) == DisplayWay::PopUp && !LeadsToBoxes(state, type);
    });
}

}
