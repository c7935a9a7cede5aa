/*
 * Plays a session by looking at the top state, waiting as long as a person would and then making
 * at most one touch. Play loops until isDone: the state "Runner" goes to Run, which steers the
 * autopilot until it crashes, and other states go through Pass and Act to their own method. At
 * home NextErrand picks what is due, and only without an errand may GoRunning start a run or end
 * the session. Run empties visited and moves lastRun on, so that errands open again and the watch
 * for a dead end starts afresh.
 */
#include "Regular.h"

#include "Player.h"
#include "Screen.h"
#include "app/Main.h"
#include "economy/boxes/BoxesManager.h"
#include "engine/program/Report.h"
#include "events/LiveOpsManager.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/prices/BuilderUpgradeConfig.h"
#include "screens/states/BaseGameState.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Journey {
namespace {

using namespace Brenvik::Velmora;

/// By island. The speed starts at 12 and rises by 2 every 30 s, so these give mean speeds of 14, 16, 17, 18 and 18.
constexpr double MeanRunSeconds[] = {90, 150, 180, 210, 210};
/// He minds the coins for so long, and then as long only the dangers. A person doesn't get them all either.
constexpr int FramesOfAttention = 240;
// GoRunning doesn't tap while running takes more than this share of the time played. After 180 s
// that were all running, he rests until 270 s are played.
constexpr double ShareOfRunning = 2.0 / 3;
constexpr double SecondsToLook = 2.5; // at a new screen; the tutorials' hand comes within them
constexpr double SecondsBetweenTaps = 1;
constexpr double VideoSeconds = 30, InterstitialSeconds = 15;
// Counted from the end of the last run, and in a run from the time to crash. It must stay above
// the longest rest: a run of 315 s calls for about 158 s.
constexpr double LongestWithoutRun = 400;
constexpr int LeavesForCoins = 40;

VqGameStateManager& TheGame() { return Main::Instance()->GetGameStateManager(); }

std::string TopState() { return TheGame().CurrentState() ? TheGame().CurrentState()->Tag() : ""; }

/// The tag of the cheapest upgrade that he can pay for, or empty.
std::string AffordableUpgrade() {
    // Prices are compared as bare numbers, whatever their currencies, and among equal ones the
    // first attraction wins. The indices count from 0 and the buttons' names from 1, so world 0
    // and attraction 2 give "Upgrade_W1_A3".
    const BuilderManager& builder = *TheGame().builderManager;
    const BuilderUpgradeData* best = nullptr;
    for (int attraction = 0; attraction < builder.StateLogic().AttractionsCount(); ++attraction) {
        const BuilderUpgradeData* next = builder.NextUpgrade(attraction);
        if (!next || next->upgradePrice > TheGame().currencyManager->Balance(next->currencyId)) continue;
        if (!best || next->upgradePrice < best->upgradePrice) best = next;
    }
    if (!best) return "";
    return "Upgrade_W" + std::to_string(best->worldIndex + 1) + "_A" + std::to_string(best->attractionIndex + 1);
}

bool HasWorkInBuilder() {
    return TheGame().builderManager->StateLogic().MustUnlockWorld() || !AffordableUpgrade().empty();
}

bool HasBoxToCrack() {
    const BoxesManager& boxes = *TheGame().boxesManager;
    // While a box is opening, the boxes in stock don't count: he can go on only if that one is
    // ready or costs nothing to open now.
    if (boxes.IsRaccoonBoxOpening()) return boxes.RaccoonBoxReadyToOpen() || boxes.GetOpenNowPrice() == 0;
    return TheGame().currencyManager->RaccoonsBoxBalance() > 0;
}

bool OwnsShownGadget() {
    const std::vector<std::string> texts = Screen::Texts();
    // The whole label must be "You have 0"; "You have 10" is another text and counts as owned.
    return std::ranges::find(texts, "You have 0") == texts.end();
}

bool HasScoreReward() {
    ScoreEventManager& event = TheGame().liveOpsManager->GetScoreEventManager();
    // Milestones count from 1, and the search stops at the first that isn't reached, so a reward
    // behind that one would not be found.
    for (int index = 1; event.IsActive() && event.IsMilestoneReached(index); ++index)
        if (event.IsRewardClaimable(index, false)) return true;
    return false;
}

bool HasLeavesToTrade() {
    return TheGame().liveOpsManager->IsTokenEventActive() &&
           TheGame().currencyManager->SeasonalTokensBalance() >= LeavesForCoins;
}

}

Regular::Regular(Player& player, Autopilot& autopilot, uint64_t seed)
    : player(player), autopilot(autopilot), random(seed) {}

void Regular::Play(double seconds) {
    // The diary's clock may already have run, so both the session's end and the first wait for a
    // run are counted from here.
    lastRun = diary.Played();
    end = lastRun + seconds;
    std::string lastState;
    while (!isDone) {
        if (diary.Played() > lastRun + LongestWithoutRun) throw Failure("he finds no way to a run");
        if (TopState() == "Runner") {
            Run();
            continue;
        }
        const std::string state = TopState();
        // The exchange compares with the state of the last round and stores the new one in the
        // same step. A new screen gets 2.5 s, the same one again 1 s.
        Pass(state == std::exchange(lastState, state) ? SecondsBetweenTaps : SecondsToLook);
        // The frames of the pause may have brought another screen. The next round then gives that
        // one its own time to look.
        if (TopState() != state) continue;
        KeepDiary();
        Act();
    }
    diary.Print("a break; " + std::to_string(std::lround(100 * diary.Running() / diary.Played())) +
                " % was running, and " + std::to_string(runsThatBuilt) + " of " + std::to_string(runs) +
                " runs built something");
    diary.Close();
}

// The screens

void Regular::Act() {
    const std::string state = TopState();
    if (state == "Runner") return;
    if (state == "Video") return AtAdvert(VideoSeconds);
    if (state == "Interstitial") return AtAdvert(InterstitialSeconds);
    // The hand goes before the screen's own rules. "Play" is left out, since AtHome must first see
    // to the errands and GoRunning to the rest; a button with a problem is left to the rules
    // below.
    if (const auto shown = Screen::ButtonUnderHand(); shown && shown->problem.empty() && !shown->HasName("Play"))
        return player.Stroke(shown->pixel, Engine::Vector2(0), 0);

    if (state == "Home")
        AtHome();
    else if (state == "GameOver")
        AtGameOver();
    else if (state == "BuilderState")
        InBuilder();
    else if (state == "BountyBoxes")
        AtBoxes();
    else if (state == "Events")
        AtMissions();
    else if (state == "ScoreEvent")
        TryTap({"Free/Take", "Close"});
    else if (state == "SeasonalTokens")
        TryTap({HasLeavesToTrade() ? "coins/Buy" : "Close", "Close"});
    else if (state == "GadgetSelection")
        TryTap({OwnsShownGadget() ? "Select" : "Close"});
    else
        TryTap({"Decline", "NoThanks", "Next", "Continue", "Claim", "Ok", "Later", "Close"});
}

std::string Regular::NextErrand() const {
    const SpecialEventsManager& missions = *TheGame().specialEventsManager;
    // hasTriedMission stays set after a run, so a goal draws him there once a session. A reward
    // that waits still does so afterwards.
    const bool hasMission =
        missions.SpecialEventsTutorialDone() && missions.GetCurrentRunningGoal() && !hasTriedMission;
    const std::pair<std::string, bool> errands[] = {
        {"Boxes", HasBoxToCrack() || TheGame().boxesManager->HasFreeBoxes()},
        {"ScoreEvent", HasScoreReward()},
        {"TokenEvent", HasLeavesToTrade()},
        {"Build", HasWorkInBuilder()},
        {"Missions", hasMission || missions.IsSpecialEventRewardPending()}};
    // The order of the list is the order of the visits: the first errand that is due and not yet
    // visited since the last run wins.
    for (const auto& [button, isDue] : errands)
        if (isDue && !visited.contains(button)) return button;
    return "";
}

void Regular::AtHome() {
    // An errand counts as visited only once its button took the touch. Until then he tries it
    // again at each look, and Play gives up when that goes on for too long.
    const std::string errand = NextErrand();
    if (errand.empty())
        GoRunning("Play");
    else if (TryTap({errand}))
        visited.insert(errand);
}

void Regular::AtGameOver() {
    // A claim uses up this look, and the way on is chosen at the next. When time is up or an
    // errand waits he closes, because errands are done at home and the session ends there after
    // them.
    if (TryTap({"Done/Claim"})) return;
    if (NextErrand().empty() && diary.Played() < end)
        GoRunning("Again");
    else
        TryTap({"Close"});
}

void Regular::InBuilder() {
    if (TheGame().builderManager->StateLogic().MustUnlockWorld()) return; // its show comes by itself
    // The sum grows by 1 at the first upgrade tapped since the last run. A tap that fails stops
    // before the exchange and leaves hasBuilt alone, so a later one can still count.
    if (const std::string upgrade = AffordableUpgrade(); !upgrade.empty())
        runsThatBuilt += TryTap({upgrade + "/Price"}) && !std::exchange(hasBuilt, true);
    else
        TryTap({"Fight", "Close"});
}

void Regular::AtBoxes() {
    if (HasBoxToCrack())
        TryTap({"Open", "OpenNow"});
    else
        TryTap({TheGame().boxesManager->HasFreeBoxes() ? "FreeBox/Buy" : "Close"});
}

void Regular::AtMissions() {
    if (TryTap({"Stub/Claim"})) return;
    // The exchange marks the try even if "Stub/Go" doesn't work. On the first visit he taps that
    // or, failing it, "Close"; on later ones he goes straight to "Close".
    if (std::exchange(hasTriedMission, true) || !TryTap({"Stub/Go"})) TryTap({"Close"});
}

void Regular::AtAdvert(double seconds) {
    // The whole length passes before the one tap. If the button isn't there yet, Play comes back
    // to this state and waits the full time again.
    Pass(seconds);
    TryTap({"PhoneCard/Finish"});
}

// Running

void Regular::GoRunning(const std::string& button) {
    // The end is checked before the rest, so a session doesn't wait for a run that it would not
    // start. Too much running leads to no touch at all, and time passes in Play.
    if (diary.Played() >= end)
        isDone = true;
    else if (diary.Running() <= ShareOfRunning * diary.Played())
        TryTap({button, "Close"});
}

double Regular::ChooseRunSeconds() {
    // The chance goes from 0 to 0.999, so a run lasts from half the mean to just under one and a
    // half: 45 to 135 s in the first world. The generator's raw output is the same everywhere for
    // a given seed. The world's index must be within MeanRunSeconds.
    const double chance = static_cast<double>(random() % 1000) / 1000;
    return MeanRunSeconds[TheGame().builderManager->CurrentWorldIndex()] * (0.5 + chance);
}

/// Until the run ends: he crashes when his time is up. Gadgets' selections and lessons come in between.
void Regular::Run() {
    const double start = diary.Played();
    const double crashTime = start + ChooseRunSeconds();
    for (int frame = 1; TopState() == "Runner" || TopState() == "GadgetSelection"; ++frame) {
        if (diary.Played() > crashTime + LongestWithoutRun) throw Failure("the run doesn't end");
        // Frames 1 to 239 aim at Survive, 240 to 479 at Dodge, and so on in turn. Once crashTime
        // has come, Crash replaces both.
        const Aim aim = frame / FramesOfAttention % 2 == 0 ? Aim::Survive : Aim::Dodge;
        autopilot.Steer(diary.Played() < crashTime ? aim : Aim::Crash);
        player.RunFrame();
        // The diary and the gadgets' selection get one look every 60 frames. Time in that
        // selection counts as part of the run, because the loop goes on through it.
        if (frame % 60 != 0) continue;
        KeepDiary();
        if (TopState() == "GadgetSelection") Act();
    }
    if (autopilot.LetGo()) player.RunFrame();
    lastRun = diary.Played();
    diary.AddRunning(lastRun - start);
    visited.clear();
    ++runs;
    hasBuilt = false;
    const Engine::Json run = Engine::Report::Figure("run");
    diary.Print("  ran " + std::to_string(std::lround(lastRun - start)) + " s for " + run["coins"].AsText() +
                " coins in " + run["worlds"].ToText());
}

// Fingers and eyes

bool Regular::TryTap(std::initializer_list<std::string> names) {
    // The buttons are examined once, and the order of the names decides, not that on the screen:
    // {"Open", "OpenNow"} takes "Open" wherever it stands. True means that a touch was made, not
    // that the game answered it.
    const std::vector<Screen::Button> buttons = Screen::WorkingButtons();
    for (const std::string& name : names) {
        const auto found = std::ranges::find_if(buttons, [&](const auto& button) { return button.HasName(name); });
        if (found == buttons.end()) continue;
        player.Stroke(found->pixel, Engine::Vector2(0), 0);
        return true;
    }
    return false;
}

void Regular::Pass(double seconds) {
    // Time is counted at 60 frames a second, so 2.5 s are 150 frames.
    for (auto frames = std::lround(seconds * 60); frames > 0; --frames) player.RunFrame();
}

void Regular::KeepDiary() {
    for (const std::string& entry : diary.Look()) player.TakePicture("diary-" + entry);
}

}
