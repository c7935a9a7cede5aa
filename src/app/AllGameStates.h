/*
 * Declares the manager that owns the game's states and gives typed access to them. The states live
 * in one vector of base pointers, while the public fields are non-owning shortcuts into it, set
 * once by Init. Fill connects the two by matching the type of a field to a state. Code that only
 * knows VqGameStateManager reaches this class through the two overrides.
 */
#pragma once

#include <memory>
#include <vector>

#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

// Forward declarations are enough for the fields, and spare those who include this header from
// rebuilding whenever a state changes. The source file includes the full headers, because Fill has
// to turn a state into its base and back.
class AgeGateState;
class AutoNewsProxyState;
class BattlePassUnlockState;
class BenchmarkRunnerState;
class BountyBoxesState;
class BoxesRewardState;
class BuilderState;
class CharacterSelectionState;
class ChildSafeState;
class CountryOverrideState;
class DMAntiAddictionDialogState;
class DMCpsDerivativeState;
class DMFirstSpecialOfferState;
class DMGemsSpecialOfferState;
class DMIapSpecialOfferState;
class DMRouletteInfoState;
class DMRouletteState;
class DMSKinPartTipsState;
class DMSaveMeFirstSpecialOfferState;
class DMSkinPartDailyState;
class DMVivoGameCenterState;
class EnterCouponState;
class EventsBannerState;
class EventsInfoState;
class EventsState;
class ExitState;
class GDPRState;
class GadgetSelectionState;
class GameOverState;
class GenderGateState;
class GiveUpState;
class HomeState;
class InterstitialState;
class LegalTermsState;
class LoadingState;
class NemboState;
class NewSpecialEventsState;
class NewsProxyState;
class NoConnectionState;
class NotEnoughCurrencyState;
class NotEnoughGemsState;
class PrivacyPolicyState;
class ProbabilityInfoState;
class PurchaseBattlePassState;
class RateAppState;
class RescueInfoState;
class RestoreConfirmState;
class RestoreState;
class RewardPopupState;
class RouletteState;
class RunnerState;
class SaveMeState;
class ScoreEventGameOverClaimRewardsState;
class ScoreEventState;
class SeasonalTokenEventState;
class SettingsState;
class ShopState;
class SpecialOfferState;
class UnlockSpecialEventsState;
class UserDataDelAffirmUIState;
class VideoGalleryState;
class VideoState;
class WhatsNewState;
class ZavavoRewardState;

/// The game's state manager with the part that makes and owns the states, and chooses the first.
class AllGameStates : public VqGameStateManager {
public:
    // Until this has run the fields point at nothing, so neither they nor the entry choice may be
    // used before it.
    void Init() override;

    // By name, for this class and for whoever looks at the game in a debugger. A new state needs no field.
    Engine::Wired<HomeState> homeState;
    // The fields from here on are filled by type. Two fields of the same type would point at the
    // same state.
    Engine::Wired<RunnerState> runnerState;
    Engine::Wired<NewsProxyState> newsProxyState;
    Engine::Wired<ShopState> shopState;
    Engine::Wired<NoConnectionState> noConnectionState;
    Engine::Wired<InterstitialState> interstitialState;
    Engine::Wired<NemboState> nemboState;
    Engine::Wired<VideoState> videoState;
    Engine::Wired<VideoGalleryState> videoGalleryState;
    Engine::Wired<RouletteState> rouletteState;
    // The first of the three gates in the entry order, before gender and consent.
    Engine::Wired<AgeGateState> ageGateState;
    Engine::Wired<GenderGateState> genderGateState;
    // The last gate in the entry order. It is also asked for its intro data when it is chosen.
    Engine::Wired<GDPRState> gdprState;
    Engine::Wired<BuilderState> builderState;
    Engine::Wired<SaveMeState> saveMeState;
    Engine::Wired<GiveUpState> giveUpState;
    Engine::Wired<GameOverState> gameOverState;
    Engine::Wired<SettingsState> settingsState;
    // Comes before all other entry states while the quality check is still due.
    Engine::Wired<BenchmarkRunnerState> benchmarkRunnerState;
    Engine::Wired<LegalTermsState> legalTermsState;
    Engine::Wired<CountryOverrideState> countryOverrideState;
    Engine::Wired<ExitState> exitState;
    Engine::Wired<BountyBoxesState> bountyBoxesState;
    Engine::Wired<RateAppState> rateAppState;
    Engine::Wired<EventsState> eventsState;
    Engine::Wired<PrivacyPolicyState> privacyPolicyState;
    Engine::Wired<ChildSafeState> childSafeState;
    // The entry state when a restore is ready and no check or gate is in the way.
    Engine::Wired<RestoreState> restoreState;
    Engine::Wired<RestoreConfirmState> restoreConfirmState;
    Engine::Wired<NotEnoughCurrencyState> notEnoughCurrencyState;
    Engine::Wired<ProbabilityInfoState> probabilityInfoState;
    Engine::Wired<BoxesRewardState> boxesRewardState;
    Engine::Wired<RescueInfoState> rescueInfoState;
    Engine::Wired<RewardPopupState> rewardPopupState;
    Engine::Wired<NotEnoughGemsState> notEnoughGemsState;
    Engine::Wired<CharacterSelectionState> characterSelectionState;
    Engine::Wired<LoadingState> loadingState;
    Engine::Wired<EventsBannerState> eventsBannerState;
    Engine::Wired<AutoNewsProxyState> autoNewsProxyState;
    Engine::Wired<EventsInfoState> eventsInfoState;
    Engine::Wired<EnterCouponState> enterCouponState;
    Engine::Wired<ZavavoRewardState> zavavoRewardState;
    // Init calls this one by name after the base has initialised, so its field has to be filled by
    // then.
    Engine::Wired<WhatsNewState> whatsNewState;
    Engine::Wired<UnlockSpecialEventsState> unlockSpecialEventsState;
    Engine::Wired<NewSpecialEventsState> newSpecialEventsState;
    Engine::Wired<SpecialOfferState> specialOfferState;
    Engine::Wired<SeasonalTokenEventState> seasonalTokenEventState;
    Engine::Wired<GadgetSelectionState> gadgetSelectionState;
    Engine::Wired<ScoreEventState> scoreEventState;
    Engine::Wired<PurchaseBattlePassState> purchaseBattlePassState;
    Engine::Wired<BattlePassUnlockState> battlePassUnlockState;
    Engine::Wired<ScoreEventGameOverClaimRewardsState> scoreEventGameOverClaimRewardsState;
    Engine::Wired<DMFirstSpecialOfferState> dmFirstSpecialOfferState;
    Engine::Wired<DMSaveMeFirstSpecialOfferState> dmSaveMeFirstSpecialOfferState;
    Engine::Wired<DMIapSpecialOfferState> dmIapSpecialOfferState;
    Engine::Wired<DMGemsSpecialOfferState> dmGemsSpecialOfferState;
    Engine::Wired<DMCpsDerivativeState> dmCpsDerivativeState;
    Engine::Wired<DMAntiAddictionDialogState> dmAntiAddictionDialogState;
    // Its name lacks the dm prefix that its type has, so look for it under v.
    Engine::Wired<DMVivoGameCenterState> vivoGameCenterState;
    Engine::Wired<UserDataDelAffirmUIState> userDataDelAffirmUIState;
    // The type is written with a capital K, unlike the one in the next field. The spelling has to
    // match the class exactly.
    Engine::Wired<DMSKinPartTipsState> dmSkinPartTipsState;
    Engine::Wired<DMSkinPartDailyState> dmSkinPartDailyState;
    Engine::Wired<DMRouletteState> dmRouletteState;
    Engine::Wired<DMRouletteInfoState> dmRouletteInfoState;

protected:
    // The pointer is borrowed from ownedStates, so the caller must not delete it. The value may be
    // empty, as it is for the age and gender gates.
    Pair<BaseGameState*, Engine::Value> GetEntryStateAndData() override;

private:
    // Expands to one assignment for each field, from left to right. For homeState the compiler
    // deduces HomeState from Wired<HomeState>, and the field gets the address of Of<HomeState>().
    // A field of a type that Of can't resolve is therefore a matter of registration, not of the
    // order here.
    template <class... TStates> void Fill(Engine::Wired<TStates>&... fields) { ((fields = &Of<TStates>()), ...); }

    // The only owner of the states. The vector may grow while Init fills it, but the states are
    // separate heap objects and keep their addresses, so the fields stay valid. As a member of the
    // derived class it is destroyed before the base manager, which therefore outlives the states.
    std::vector<std::unique_ptr<BaseGameState>> ownedStates;
};

}
