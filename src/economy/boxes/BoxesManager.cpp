#include "economy/boxes/BoxesManager.h"

#include "core/config/ConfigDispatcher.h"
#include "core/config/ItemConfig.h"
#include "core/platform/BuildStore.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/Assert.h"
#include "economy/boxes/tables/BountyBoxesConfigurationParser.h"
#include "economy/items/DownloadedTable.h"
#include "economy/items/ItemConfigTypes.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/videos/VqVideoClipManager.h"
#include "engine/base/Log.h"
#include "engine/maths/Maths.h"
#include "engine/time/Clock.h"
#include "kinds/GoalType.h"
#include "kinds/LiveEvents.h"
#include "monetisation/channel/ChannelInfo.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr TimeSpan SuperBoxCrackingTime{30 * TimeSpan::PerSecond};
constexpr const char* CrackingTimeKey = "raccoonBoxCrackingTime";
constexpr const char* OpeningKey = "raccoonBoxOpening";
constexpr const char* CountSinceVideoKey = "boxCountSinceVideoKey";
constexpr const char* RestoredBoxesKey = "RestoredBoxes";
constexpr const char* SuperBoxKey = "CanOfferSuperFreeBox";

struct BoxKind {
    BoxType type;
    RewardType rewardType;
    const char* id;
    const char* table;
};

constexpr BoxKind BoxKinds[] = {
    {BoxType::Free, RewardType::FreeBox, "free-box", ItemConfigTypes::BountyBoxesFree},
    {BoxType::Raccoon, RewardType::RaccoonBox, "raccoons-box", ItemConfigTypes::BountyBoxesRaccoon},
    {BoxType::Premium, RewardType::PremiumBox, "premium-box", ItemConfigTypes::BountyBoxesPremium},
    {BoxType::Gadget, RewardType::GadgetBox, "gadget-box", ItemConfigTypes::BountyBoxesGadget},
};

BoxType BoxTypeOfTable(const std::string& table) {
    for (const BoxKind& kind : BoxKinds)
        if (table == kind.table) return kind.type;
    return BoxType::None;
}

}

void BoxesManager::ApplyProperties(VqCurrencyManager& currencies, PurchaseHelper& purchases,
                                   CharacterManager& characters, ConfigDispatcher& dispatcher,
                                   VqVideoClipManager& videos, TutorialManager& tutorials,
                                   ActiveMissions& activeMissions, VqGameStateManager& states,
                                   VqBigQueryTracker& tracker, ReminderManager& reminders, ABTestManager& abTests,
                                   TokenEvent& tokens, ScoreEvent& scores, BoxesManagerConfig& builtIn) {
    currencyManager = &currencies;
    purchaseHelper = &purchases;
    characterManager = &characters;
    configDispatcher = &dispatcher;
    videoClipManager = &videos;
    tutorialManager = &tutorials;
    specialEventsManager = &activeMissions;
    gameStateManager = &states;
    bqTracker = &tracker;
    reminderManager = &reminders;
    abTestManager = &abTests;
    tokenEvent = &tokens;
    scoreEvent = &scores;
    builtInConfig = &builtIn;
}

void BoxesManager::Init() {
    config = *builtInConfig;
    raccoonBoxOpeningWait = Wait(UserPrefs::GetDateTime(CrackingTimeKey));
    raccoonBoxOpening = UserPrefs::GetBool(OpeningKey);
    boxCountSinceVideo = UserPrefs::GetInt(CountSinceVideoKey, config.boxesParametersConfig.raccoonBoxInBetweenVideo);
    restoredBoxes = UserPrefs::GetBool(RestoredBoxesKey);
    canOfferSuperFreeBox = UserPrefs::GetBool(SuperBoxKey, true);

    configDispatcher->AddGridListenerAndUpdate(this);
    for (const BoxKind& kind : BoxKinds) configDispatcher->AddItemConfigListenerAndUpdate(this, kind.table);
    reminderManager->AddNotificationSchedulerListener(this);

    // Only now: with the built-in parameters the timer would take back boxes that the remote ones allow.
    freeBoxUnlockManager.onUnlocked.Add(this, &BoxesManager::GiveFreeBox);
    freeBoxUnlockManager.onSetNextUnlockTime.Add(this, &BoxesManager::StartUnlockingFreeBox);
    if (DMcanShowFreeBox()) freeBoxUnlockManager.Init(*currencyManager, config.boxesParametersConfig);
}

void BoxesManager::StoreState() const {
    UserPrefs::SetDateTime(CrackingTimeKey, raccoonBoxOpeningWait.End());
    UserPrefs::SetBool(OpeningKey, raccoonBoxOpening);
    UserPrefs::SetInt(CountSinceVideoKey, boxCountSinceVideo);
    UserPrefs::SetBool(RestoredBoxesKey, restoredBoxes);
    UserPrefs::SetBool(SuperBoxKey, canOfferSuperFreeBox);
    UserPrefs::Save();
}

void BoxesManager::OnRestore() {
    if (!tutorialManager->IsBoxTutorialDone()) {
        freeBoxUnlockManager.Reset();
        return;
    }
    freeBoxUnlockManager.UnlockIfNeeded();
    restoredBoxes = true;
    if (currencyManager->RaccoonsBoxBalance() == 0) raccoonBoxOpening = false;
    StoreState();
}

void BoxesManager::OnUpdate() {
    freeBoxUnlockManager.UnlockIfNeeded();
    const TimeSpan longest = std::max(RaccoonBoxTimeToOpen(), SuperBoxCrackingTime);
    if (raccoonBoxOpening && raccoonBoxOpeningWait.Limit(longest)) StoreState();
}

// Configuration

void BoxesManager::UpdateGridConfig(const Json& grid) {
    if (BuildStore::Group() == StoreGroup::Dodirire) return;
    config.boxesParametersConfig = builtInConfig->boxesParametersConfig;
    config.boxesParametersConfig.Read(grid["ext"]["gE"]["bBC"]);
    freeBoxUnlockManager.SetConfiguration(config.boxesParametersConfig);
}

void BoxesManager::UpdateItemConfig(const ItemConfig& table) {
    const BoxType type = BoxTypeOfTable(table.type);
    if (type == BoxType::None) return;
    const auto mistake = TryReadTable(table, *bqTracker, [&] {
        BoxRewardConfig parsed;
        BountyBoxesConfigurationParser::FromJson(table.data, parsed, &*characterManager);
        config.GetRewardConfig(type) = std::move(parsed);
    });
    if (!mistake) return;
    Log::Warning(Format("The table {0} is refused: {1}", table.type, *mistake));
    UpdateItemConfigToDefault(table.type);
}

void BoxesManager::UpdateItemConfigToDefault(const std::string& itemId) {
    const BoxType type = BoxTypeOfTable(itemId);
    if (type != BoxType::None) config.GetRewardConfig(type) = builtInConfig->GetRewardConfig(type);
}

bool BoxesManager::CheckDoubleBoxEvent() const {
    return specialEventsManager->IsGoalActive(GoalType::BoostRaccoonBoxes);
}

// Free boxes

bool BoxesManager::DMcanShowFreeBox() { return Dromel::ChannelInfo::Instance().mChannel != Dromel::MC::M_samsung; }

bool BoxesManager::HasFreeBoxes() const { return DMcanShowFreeBox() && currencyManager->FreeBoxBalance() > 0; }

void BoxesManager::GiveFreeBox(DateTime unlockTime, const std::string& source) {
    purchaseHelper->GiveBoxes("free-box", 1, source, CurrentStateName(), "", false);
    onFreeBoxUnlocked.RaiseGuarded("BoxesManager.OnFreeBoxUnlocked", unlockTime);
}

void BoxesManager::StartUnlockingFreeBox(DateTime nextUnlockTime) {
    bqTracker->AddBoxInfoStartTimeout(ToInt64((nextUnlockTime - Clock::UtcNow()).TotalMilliseconds()), "free-box");
}

void BoxesManager::GiveFreeBoxAndStartCountdown() {
    if (!DMcanShowFreeBox()) return GiveFreeBox(Clock::UtcNow(), "tutorial"); // home opens it
    if (!freeBoxUnlockManager.CanGiveFreeBox()) return;
    const UserPrefs::OneSave oneSave;
    GiveFreeBox(Clock::UtcNow(), "tutorial");
    freeBoxUnlockManager.UnlockNextAfterUnlockDuration();
}

// Raccoon boxes

bool BoxesManager::HasMaxRaccoonBoxes() const { return currencyManager->RaccoonsBoxBalance() >= MaxRaccoonBoxes; }

void BoxesManager::GiveRaccoonBoxes(int amount, const std::string& source) {
    const int given = std::min(amount, MaxRaccoonBoxes - currencyManager->RaccoonsBoxBalance());
    if (given > 0) purchaseHelper->GiveBoxes("raccoons-box", given, source, CurrentStateName(), "", true);
}

TimeSpan BoxesManager::RaccoonBoxTimeToOpen() const {
    return TimeSpan::FromMinutes(config.boxesParametersConfig.raccoonBoxTimeToOpen);
}

TimeSpan BoxesManager::CrackingTime(bool fromTutorial) const {
    if (fromTutorial) return TimeSpan::FromSeconds(10);
    return CanOfferSuperForFree() ? SuperBoxCrackingTime : RaccoonBoxTimeToOpen();
}

void BoxesManager::StartOpeningRaccoonBox(bool fromTutorial) {
    if (raccoonBoxOpening) return;
    const TimeSpan duration = CrackingTime(fromTutorial);
    raccoonBoxOpening = true;
    raccoonBoxOpeningWait = Wait::For(duration);
    StoreState();
    bqTracker->AddBoxInfoStartTimeout(ToInt64(duration.TotalMilliseconds()), "raccoons-box");
}

TimeSpan BoxesManager::GetRaccoonBoxTimeLeft() const { return raccoonBoxOpeningWait.Left(); }

float BoxesManager::GetRaccoonBoxProgress() const {
    if (!raccoonBoxOpening) return 0;
    const double whole = CrackingTime(!tutorialManager->IsBoxTutorialDone()).TotalSeconds();
    return whole > 0 ? Clamp01(static_cast<float>(1 - GetRaccoonBoxTimeLeft().TotalSeconds() / whole)) : 1;
}

bool BoxesManager::IsRaccoonBoxReadyImmediately() const {
    return RaccoonBoxTimeToOpen().ticks == 0 && !CanOfferSuperForFree() && tutorialManager->IsBoxTutorialDone();
}

bool BoxesManager::WasBoxOpenedButPrizeNotClaimed() const {
    return tutorialManager->IsTutorialDone(TutorialStage::BoxOpeningTutorial) &&
           raccoonBoxOpeningWait.End() != DateTime::Least && GetRaccoonBoxTimeLeft().ticks <= 0;
}

int BoxesManager::GetOpenNowPrice() const {
    const double whole = RaccoonBoxTimeToOpen().TotalSeconds();
    if (whole <= 0) return 0;
    // More is left when the clock was set back, or the remote configuration has cut the whole time.
    const double share = std::clamp(GetRaccoonBoxTimeLeft().TotalSeconds() / whole, 0.0, 1.0);
    return ToInt(std::ceil(share * config.boxesParametersConfig.openNowPrice));
}

bool BoxesManager::CanWatchVideoForRaccoonBox() {
    if (RaccoonBoxTimeToOpen().ticks <= 0) return false;
    if (boxCountSinceVideo < config.boxesParametersConfig.raccoonBoxInBetweenVideo) {
        videoClipManager->ReportCustomOpportunityMissReason("videoBetweenRaccoonBox", "raccoons-box");
        return false;
    }
    return videoClipManager->CheckAndReportVideoClipAvailability("raccoons-box") &&
           currencyManager->AllBoxComulativeDebit() > 1;
}

// Opening

bool BoxesManager::HasGadgetBox() const { return currencyManager->GadgetBoxBalance() > 0; }

void BoxesManager::OpenBox(BoxType type, const std::string& source) {
    Assert::IsTrue(std::ranges::count(AllBoxTypes, type) > 0, "Wrong box type - can't take it");
    const std::string id = GetBoxIDFromBoxType(type);
    if (currencyManager->GetBalanceForCurrency(id) < 1) return;

    const UserPrefs::OneSave oneSave;
    const std::string eventId = type == BoxType::Gadget ? "" : GetEventIdFromSource(source);
    purchaseHelper->TakeBoxes(id, 1, source, CurrentStateName(), eventId);
    if (type == BoxType::Raccoon) OnRaccoonBoxOpened(source, !eventId.empty());
    if (type == BoxType::Free) canOfferSuperFreeBox = false;
    StoreState();
}

void BoxesManager::OnRaccoonBoxOpened(const std::string& source, bool isFromEvent) {
    // An event's box is another one than that which cracks, unless it was the last.
    if (!isFromEvent || currencyManager->RaccoonsBoxBalance() == 0) raccoonBoxOpening = false;
    boxCountSinceVideo = source == "video" ? 0 : std::min(boxCountSinceVideo, INT32_MAX - 1) + 1;
    canOfferSuperFreeBox = currencyManager->AllBoxComulativeDebit() == (IsFirstSkinRewardEnabled() ? 0 : 1);
}

std::string BoxesManager::GetEventIdFromSource(const std::string& source) const {
    if (source == "token-event") return tokenEvent->ConfigurationId().value_or("");
    if (source == "score-event") return scoreEvent->GetId();
    return source == "mission" ? source : "";
}

void BoxesManager::OnNotificationSchedule(List<Reminder>& reminders) {
    constexpr int Priority = 1;
    if (raccoonBoxOpening) {
        const TimeSpan due = RaccoonBoxReadyToOpen() ? TimeSpan::FromMinutes(1) : GetRaccoonBoxTimeLeft();
        reminders.push_back(ReminderManager::GetReminder("localreminder.box_open", due, Priority));
    }
    const std::optional<TimeSpan> untilFree = TimeUntilNextFreeBoxUnlock();
    if (!HasFreeBoxes() && untilFree && untilFree->ticks > 0)
        reminders.push_back(ReminderManager::GetReminder("localreminder.box_free", *untilFree, Priority));
}

std::string BoxesManager::GetBoxIDFromBoxType(BoxType type) {
    for (const BoxKind& kind : BoxKinds)
        if (kind.type == type) return kind.id;
    return "ERROR";
}

BoxType BoxesManager::GetBoxTypeFromRewardType(RewardType type) {
    for (const BoxKind& kind : BoxKinds)
        if (kind.rewardType == type) return kind.type;
    return BoxType::None;
}

std::string BoxesManager::CurrentStateName() const {
    const BaseGameState* state = gameStateManager->CurrentState();
    if (!state) state = gameStateManager->NextState();
    return state ? state->Tag() : "";
}

}
