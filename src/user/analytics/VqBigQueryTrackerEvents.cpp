#include "core/analytics/DummyBigQueryEventBuilder.h"
#include "engine/device/Device.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "kinds/GoalState.h"
#include "monetisation/ads/VideoClipManager.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/TrackedFacts.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

namespace {

using Engine::Json;

/// Empty for a value that is no type, which no event takes as its id.
std::string GetVideoEvent(VideoEventType type) {
    constexpr std::array ids{"complete",      "object-show", "object-click", "fail",
                             "callback-fail", "popup-show",  "popup-click"};
    const auto index = static_cast<size_t>(type);
    return index < ids.size() ? ids[index] : "";
}

const char* GetBQEventIdForTutorialStage(TutorialStage stage) {
    switch (stage) {
    case TutorialStage::RunningTutorial:
        return "tutorial-run";
    case TutorialStage::TutorialBoxPickedUp:
    case TutorialStage::BoxesIntroTutorial:
    case TutorialStage::BoxOpeningTutorial:
    case TutorialStage::CollectTutorialBoxLoot:
        return "tutorial-box";
    case TutorialStage::BuilderTutorial:
    case TutorialStage::BuilderWorldUnlockTutorial:
        return "tutorial-builder";
    case TutorialStage::HUBToCharacterSelection:
    case TutorialStage::CharacterTutorial:
        return "tutorial-character";
    case TutorialStage::SpecialEventOpeningTutorial:
        return "tutorial-special-event";
    case TutorialStage::BossTap:
        return "tutorial-boss";
    case TutorialStage::FirstGadgetPickedUpTutorial:
        return "tutorial-gadget";
    case TutorialStage::GadgetScrollTutorial:
        return "tutorial-gadget-selection";
    default:
        throw Engine::ArgumentError(
            Engine::Format("GetBQEventIdForTutorialStage() Unhandled TutorialStage {0} to convert to BQ Event ID.",
                           Engine::NameOf(stage)));
    }
}

}

// The device

void VqBigQueryTracker::AddGameInfoFps(const std::string& quality, const std::string& source, int64_t fps) {
    const auto& device = Engine::DeviceFacts::Get();
    const Json data = Json::Object({{"gMS", device.graphicsMemory},
                                    {"gMT", device.graphicsMultithreaded},
                                    {"gSL", device.shaderLevel},
                                    {"pC", device.processorCount},
                                    {"pF", device.processorMegahertz},
                                    {"sMS", device.systemMemory},
                                    {"mTS", device.largestTexture}});
    CreateBuilder("game-info", "fps")
        ->SetP1(quality)
        .SetP2(source)
        .SetP3(fps)
        .SetCustomData(data.ToText())
        .AddAndSend();
}

void VqBigQueryTracker::AddGameInfoLoadingTime(int64_t timeInMs, int64_t processorCount) {
    CreateBuilder("game-info", "loading-time")->SetP3(timeInMs).SetP4(processorCount).AddAndSend();
}

// Heroes and achievements

void VqBigQueryTracker::AddEquipOutfit(const std::string& outfitId) {
    CreateBuilder("character-info", "equip-outfit")->SetP2(outfitId).SetP5(GetWorld()).Add();
}

void VqBigQueryTracker::AddUnlockSkinPart(const std::string& outfitId, int collectedParts, int allParts,
                                          bool forceActive) {
    CreateBuilder("character-info", "skin-part", forceActive)
        ->SetP2(outfitId)
        .SetP3(collectedParts)
        .SetP4(allParts)
        .Add();
}

void VqBigQueryTracker::AddUnlockOutfit(const std::string& unlockMode, const std::string& outfitId, bool forceActive,
                                        const std::optional<std::string>& eventId) {
    const Json data = eventId ? Json::Object({{"eventId", *eventId}}) : Json::Object();
    CreateBuilder("character-info", "unlock-outfit", forceActive)
        ->SetP1(unlockMode)
        .SetP2(outfitId)
        .SetP5(GetWorld())
        .SetCustomData(data.ToText())
        .Add();
}

void VqBigQueryTracker::AddCharacterSelect(const std::string& previousCharacterId, const std::string& newCharacterId,
                                           const std::string& worldId) {
    CreateBuilder("character-info", "character-select")
        ->SetP1(previousCharacterId)
        .SetP2(newCharacterId)
        .SetP5(worldId)
        .Add();
}

void VqBigQueryTracker::AddGameFeaturesAchievementsView() {
    CreateBuilder("game-features", "achievements-view", Forced)->Add();
}

void VqBigQueryTracker::AddGameFeaturesAchievementsWon(const std::string& achievementName) {
    CreateBuilder("game-features", "achievements-won", Forced)->SetP2(achievementName).Add();
}

// The user state and settings

void VqBigQueryTracker::AddUserStateRestore(bool isRestored, bool isUserDataFromRemoteDevice) {
    const std::string choice = isRestored ? "restored" : "new";
    CreateBuilder("user-state", "restore", Forced)
        ->SetP2(isUserDataFromRemoteDevice ? choice + "-remote" : choice)
        .Add();
}

void VqBigQueryTracker::AddSettingsChangeEvent(const std::string& setting, const std::string& option,
                                               bool forceActive) {
    CreateBuilder("settings", "change", forceActive)->SetP1(setting).SetP2(option).Add();
}

void VqBigQueryTracker::AddLowMemoryWarningEvent(const std::string& data) {
    CreateBuilder("user-info", "warning")->SetCustomData(data).Add();
}

// Hub, shop and economy

void VqBigQueryTracker::AddUpdateBannerShowEvent() { CreateBuilder("update-banner", "show")->Add(); }

void VqBigQueryTracker::AddUpdateBannerClickEvent() { CreateBuilder("update-banner", "click")->Add(); }

void VqBigQueryTracker::AddBuilderUpgradeAttractionEvent(int worldIndex, const std::string& itemId,
                                                         int totalStepsAttraction, int totalStepsWorld,
                                                         std::optional<int> unlockedWorldIndex,
                                                         const std::string& currencyId) {
    CreateBuilder("upgrade", "repair", Forced)
        ->SetP1(GetWorldId(worldIndex))
        .SetP2(itemId)
        .SetP3(totalStepsAttraction)
        .SetP4(totalStepsWorld)
        .SetP5(unlockedWorldIndex ? GetWorldId(*unlockedWorldIndex) : "")
        .SetCustomData(currencyId)
        .Add();
}

void VqBigQueryTracker::AddCouponEvent(const std::string& sourceScreen, const std::string& step) {
    CreateBuilder("coupon", "coupon", Forced)->SetP1(sourceScreen).SetP2(step).Add();
}

void VqBigQueryTracker::AddBoxInfoStartTimeout(int64_t timeTillOpen, const std::string& currencyId) {
    CreateBuilder("box-info", "start-timeout")->SetElapsedTime(timeTillOpen).SetP2(currencyId).Add();
}

void VqBigQueryTracker::AddGCBoxOpen(const std::string& currencyId, const std::string& boxType, int amount) {
    const Json data = Json::Object({{"boxOpenCount", currencyManager->AllBoxComulativeDebit()}});
    currencyManager->CreateVqCurrencyBuilderCustom("open-box", boxType, currencyId, -int64_t(amount),
                                                   currencyManager->GetBalanceForCurrency(currencyId), data.ToText());
}

void VqBigQueryTracker::AddGadgetCurrencyEvent(const std::string& currencyId, int amount, const std::string& source,
                                               const std::string& runTypeOrScreenId) {
    currencyManager->CreateVqCurrencyBuilderP5String(
        "gadget", source, currencyId, amount, currencyManager->GetBalanceForCurrency(currencyId), runTypeOrScreenId);
}

void VqBigQueryTracker::AddAdjusterInfoEvent(bool successful, const Json& reward) {
    CreateBuilder("adjust-info", successful ? "rewards-adjust" : "adjust-failed")->SetCustomData(reward.ToText()).Add();
}

void VqBigQueryTracker::AddAddInterstitialScreenTransitionEvent(const std::string& previousScreen,
                                                                const std::string& currentScreen) {
    CreateBuilder("ads", "interstitial-transition")->SetP1(previousScreen).SetP2(currentScreen).Add();
}

void VqBigQueryTracker::AddCdnSuccessEvent(const std::string& type, const std::string& url, const std::string& hash,
                                           int64_t downloadTimeMs) {
    AddCdnEvent("success", type, url, hash, downloadTimeMs);
}

void VqBigQueryTracker::AddCdnErrorEvent(const std::string& type, const std::string& url,
                                         const std::string& failureReason, int64_t downloadTimeMs) {
    AddCdnEvent("error", type, url, failureReason, downloadTimeMs);
}

void VqBigQueryTracker::AddCdnEvent(const char* eventId, const std::string& type, const std::string& url,
                                    const std::string& outcome, int64_t downloadTimeMs) {
    const auto event = CreateBuilder("cdn-config", eventId);
    if (downloadTimeMs > 0) event->SetElapsedTime(downloadTimeMs);
    event->SetP1(type).SetP2(url).SetP5(outcome).Add();
}

// Rewarded videos

std::string VqBigQueryTracker::GetFailReason(const RewardedAdData& adData) {
    if (adData.result == AdResult::Success) return "no-reward";
    if (adData.result == AdResult::Timeout) return "native-timeout";
    return adData.result == AdResult::Error ? "native-cancel" : "other";
}

void VqBigQueryTracker::AddVideoOffersSpin(int seqNum, const std::string& stateName) {
    const Json data = Json::Object({{"RandomRewardType", RandomRewardType(stateName)}});
    CreateBuilder("video-offers", "spin")
        ->SetP2("random-reward")
        .SetP3(seqNum)
        .SetP5(GetWorld())
        .SetCustomData(data.ToText())
        .Add();
}

void VqBigQueryTracker::AddVideoOfferObjectShownEvent(const std::string& offerType, int sequenceNumber) {
    AddVideoOfferObjectEvent(VideoEventType::SHOW, offerType, sequenceNumber);
}

void VqBigQueryTracker::AddVideoOfferObjectClickEvent(const std::string& offerType, int sequenceNumber) {
    AddVideoOfferObjectEvent(VideoEventType::CLICK, offerType, sequenceNumber);
}

void VqBigQueryTracker::AddVideoOfferObjectEvent(VideoEventType eventType, const std::string& offerType,
                                                 int sequenceNumber) {
    const std::string screen = gameStateManager->CurrentState()->Tag();
    const Json data = Json::Object({{"WorldId", GetWorld()}, {"RandomRewardType", RandomRewardType(screen)}});
    CreateBuilder("video-offers", GetVideoEvent(eventType))
        ->SetP2(offerType)
        .SetP3(sequenceNumber)
        .SetP5(screen)
        .SetCustomData(data.ToText())
        .Add();
}

void VqBigQueryTracker::AddVideoOfferEvent(VideoEventType eventType, const std::string& offerType,
                                           std::optional<int64_t> res, const std::string& metaType,
                                           std::optional<int> sequenceNumber, std::optional<int> reward,
                                           const std::string& screenId, const Json& data, bool force) {
    const auto event = CreateBuilder("video-offers", GetVideoEvent(eventType), force);
    if (res) event->SetElapsedTime(*res);
    event->SetP1(metaType).SetP2(offerType);
    if (sequenceNumber) event->SetP3(*sequenceNumber);
    if (reward) event->SetP4(*reward);
    event->SetP5(screenId).SetCustomData(data.Exists() ? data.ToText() : "").Add();
}

void VqBigQueryTracker::AddNoVideoOffersEvent(VideoEventType eventType, const std::string& offerType,
                                              const std::string& screenId) {
    AddNoVideoOffersEvent(eventType, offerType, screenId, Json::Object({{"worldId", GetWorld()}}));
}

void VqBigQueryTracker::AddNoVideoOffersEvent(VideoEventType eventType, const std::string& offerType,
                                              const std::string& screenId, const Json& data) {
    CreateBuilder("no-video-offers", GetVideoEvent(eventType))
        ->SetP2(offerType)
        .SetP5(screenId)
        .SetCustomData(data.Exists() ? data.ToText() : "")
        .Add();
}

void VqBigQueryTracker::AddNoVideoOffersEvent(VideoEventType eventType, const std::string& offerType,
                                              std::optional<int64_t> res, std::optional<int> seqNumber,
                                              const Json& data, const std::string& alternative,
                                              const std::string& screenId) {
    const auto event = CreateBuilder("no-video-offers", GetVideoEvent(eventType));
    if (res) event->SetElapsedTime(*res);
    if (!alternative.empty()) event->SetP1(alternative);
    event->SetP2(offerType);
    if (seqNumber) event->SetP3(*seqNumber);
    event->SetP5(screenId).SetCustomData(data.Copy().Set("worldId", GetWorld()).ToText()).Add();
}

void VqBigQueryTracker::ReportVideoOfferEvent(const std::string& eventId, VideoEventType videoEventType,
                                              const RewardedAdData& rewardedAdData, std::optional<int> sequenceNumber,
                                              const std::string& screenId, const Json& data) {
    ReportVideoOfferEvent(eventId, videoEventType, "", rewardedAdData, sequenceNumber, screenId, data);
}

void VqBigQueryTracker::ReportVideoOfferEvent(const std::string& eventId, VideoEventType videoEventType,
                                              const std::string& metaType, const RewardedAdData& rewardedAdData,
                                              std::optional<int> sequenceNumber, const std::string& screenId,
                                              const Json& data) {
    const bool failed = videoEventType == VideoEventType::FAIL || videoEventType == VideoEventType::CALLBACK_FAIL;
    const bool ended = failed || videoEventType == VideoEventType::COMPLETE;
    Json all = data.Copy();
    if (ended) all.Set("ProviderId", rewardedAdData.provider);
    if (failed) all.Set("FailReason", GetFailReason(rewardedAdData));
    all.Set("WorldId", GetWorld());
    AddVideoOfferEvent(videoEventType, eventId, std::nullopt, metaType, sequenceNumber, std::nullopt, screenId, all,
                       ended);
}

void VqBigQueryTracker::DMReportVideoOfferEvent(const std::string& eventId, VideoEventType videoEventType,
                                                const RewardedAdData& rewardedAdData, std::optional<int> sequenceNumber,
                                                const std::string& screenId, const Json& data) {
    ReportVideoOfferEvent(eventId, videoEventType, rewardedAdData, sequenceNumber, screenId,
                          data.Copy().Set("RandomRewardType", RandomRewardType(screenId)));
}

std::string VqBigQueryTracker::RandomRewardType(const std::string& stateName) const {
    return dmRouletteManager->GetRandomRewardType(stateName);
}

// Tutorials

void VqBigQueryTracker::AddBQEventTutorialStep(TutorialStage stage, TutorialState tutorialState, int stepNumber,
                                               const std::string& stepId, const std::string& p2) {
    constexpr std::array states{"show", "complete", "precomplete", "finished"};
    CreateBuilder("tutorials", GetBQEventIdForTutorialStage(stage), Forced)
        ->SetElapsedTime(Engine::ToInt(Engine::Clock::SinceStart() * 1000))
        .SetP1(states.at(static_cast<size_t>(tutorialState)))
        .SetP2(p2)
        .SetP3(stepNumber)
        .SetP5(stepId)
        .Add();
}

void VqBigQueryTracker::CreateGameOverToBuilderWorldUnlockTutorialEvent(bool tutorialHandShown) {
    const auto first = tutorialHandShown ? TutorialState::Complete : TutorialState::Precomplete;
    for (const TutorialState state : {first, TutorialState::Finished})
        AddBQEventTutorialStep(TutorialStage::BuilderWorldUnlockTutorial, state, 3, "builder-world-unlock");
}

// Missions

void VqBigQueryTracker::AddSpecialEventShow(int64_t timeLeft, const std::string& nameOfScreen,
                                            const GoalState& goalState) {
    CreateTimedMissionBuilder("show", false, timeLeft, goalState)->SetP5(nameOfScreen).Add();
}

void VqBigQueryTracker::AddSpecialEventClick(int64_t timeLeft, const std::string& nameOfScreen,
                                             const GoalState& goalState) {
    CreateTimedMissionBuilder("click", Forced, timeLeft, goalState)->SetP5(nameOfScreen).Add();
}

void VqBigQueryTracker::AddSpecialEventAttempt(int64_t timeLeft, const GoalState& goalState, int amountOfChange) {
    CreateTimedMissionBuilder("attempt", Forced, timeLeft, goalState)
        ->SetP5(std::to_string(goalState.progress))
        .SetP3(amountOfChange)
        .Add();
}

void VqBigQueryTracker::AddSpecialEventSuccess(int64_t timeLeft, const GoalState& goalState, int amountOfChange) {
    CreateTimedMissionBuilder("success", Forced, timeLeft, goalState)
        ->SetP5(std::to_string(goalState.progress))
        .SetP3(amountOfChange)
        .Add();
}

void VqBigQueryTracker::AddSpecialEventClaim(const GoalState& goalState) {
    CreateMissionBuilder("claim", Forced, goalState)->SetP5(Engine::NameOf(goalState.rewardType)).Add();
}

std::shared_ptr<IBigQueryEventBuilder> VqBigQueryTracker::CreateMissionBuilder(const char* eventId, bool force,
                                                                               const GoalState& goal) {
    if (!tutorialManager->IsSpecialEventOpeningDone()) return DummyBigQueryEventBuilder::Instance();
    auto event = CreateBuilder("mission", eventId, force);
    event->SetP1(Engine::NameOf(goal.goalType));
    return event;
}

std::shared_ptr<IBigQueryEventBuilder>
VqBigQueryTracker::CreateTimedMissionBuilder(const char* eventId, bool force, int64_t timeLeft, const GoalState& goal) {
    Json data = Json::Object({{"MissionType", Engine::NameOf(goal.eventType)}});
    if (goal.eventType == EventType::Running) {
        data.Set("GoalAttemptSeqNum", std::to_string(goal.goalAttemptSeqNum));
        data.Set("Cumulative", goal.oneRun ? "false" : "true");
        data.Set("Difficulty", std::to_string(goal.difficulty));
        data.Set("WorldId", Engine::NameOf(goal.world));
    }
    auto event = CreateMissionBuilder(eventId, force, goal);
    event->SetElapsedTime(timeLeft).SetP4(goal.goalNumber).SetCustomData(data.ToText());
    return event;
}

}
