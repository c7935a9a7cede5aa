/*
 * Plays the game at random through a Player. Each Act does one kind of thing: it meddles with the
 * phone, steers a run, answers a card, follows the pointing hand or fumbles about, and the tally
 * counts much of it. GoHome instead repeats StepHomeward until the home screen can be used. The
 * player may have quit after any frame, so loops and delayed steps ask HasQuit before they go on.
 */
#include "Explorer.h"

#include "FaultyDisk.h"
#include "app/Main.h"
#include "desktop/DesktopPhone.h"
#include "engine/time/Clock.h"
#include "screens/states/BaseGameState.h"
#include "screens/states/VqGameStateManager.h"

namespace Journey {
namespace {

using namespace Engine;
using Brenvik::Velmora::DesktopPhone;

constexpr int Second = 60; // frames
// 18000 frames, five minutes of play.
constexpr int LongestWayHome = 300 * Second;
constexpr const char* Ways[] = {"left", "right", "up", "down"};
// StepHomeward taps the first of these that it finds, so their order matters there. TapRareButton
// gives them half the weight of a plain button.
constexpr const char* WaysOut[] = {"PhoneCard/Cancel", "Paper/GiveUp", "Decline", "NoThanks", "Close"};
constexpr const char* WaysOn[] = {"Build", "Tag/Price", "Fight", "Claim", "Take", "Missions"};
constexpr const char* Coupons[] = {"WELCOME", "PICNIC", "REGATTA", "NONSENSE"};

// The cast to a reference throws if the current native side is another kind of phone.
DesktopPhone& Phone() { return dynamic_cast<DesktopPhone&>(NativeSide::Current()); }

// The pointer leads into the given list and is good only as long as that list lives and stays
// unchanged.
const Screen::Button* Find(const std::vector<Screen::Button>& buttons, const char* name) {
    const auto found = std::ranges::find_if(buttons, [&](const auto& button) { return button.HasName(name); });
    return found == buttons.end() ? nullptr : &*found;
}

// The state alone isn't enough, since something may still cover the screen. Either Play can be
// tapped, or a lesson's hand points at a button that can.
bool IsHome() {
    if (TopState() != "Home") return false;
    const auto buttons = Screen::WorkingButtons();
    const auto pointedAt = Screen::ButtonUnderHand();
    return Find(buttons, "Play") || (pointedAt && pointedAt->problem.empty());
}

}

std::string TopState() {
    const auto& states = Brenvik::Velmora::Main::Instance()->GetGameStateManager().ActiveStates();
    return states.empty() ? "" : states.back()->Tag();
}

Explorer::Explorer(Player& player, Tally& tally, uint64_t seed, bool mayQuit)
    : player(player), tally(tally), random(seed), mayQuit(mayQuit) {}

void Explorer::Do(std::vector<std::string> words) {
    Step step;
    step.words = std::move(words);
    if (!player.HasQuit()) player.Do(step);
}

void Explorer::Wait(int frames) {
    for (; frames > 0 && !player.HasQuit(); --frames) player.RunFrame();
}

void Explorer::Tap(const Screen::Button& button) {
    if (onTap && !Autopilot::CurrentRun()) onTap(button.path.find("PhoneCard") != std::string::npos);
    player.Stroke(button.pixel, Vector2(0), 0);
}

// Keeps "Confirm" on this one screen out of every choice made from the list. TapAgain and
// MoveFinger go by places on the screen, so they ask for the state themselves.
Explorer::Buttons Explorer::AllowedButtons() const {
    Buttons buttons = Screen::WorkingButtons();
    if (TopState() == "UserDataDelAffirmUIState")
        std::erase_if(buttons, [](const Screen::Button& button) { return button.HasName("Confirm"); });
    return buttons;
}

void Explorer::Act() {
    if (Chance(3)) return Meddle();
    if (Autopilot::CurrentRun()) {
        // FollowLesson acts as it is asked, so the roll has to come first. If there is no lesson
        // to follow, the next choices get their turn.
        if (Chance(50) && FollowLesson()) return;
        if (Chance(15)) return Run(Aim::Survive, Second + Below(12 * Second));
        if (Chance(8)) return Run(Aim::Crash, 10 * Second);
    }
    const Buttons buttons = AllowedButtons();
    if (Find(buttons, "PhoneCard/Finish") && Chance(80))
        AnswerCard(buttons);
    else if (!Chance(30) || !FollowLesson())
        Fumble(buttons);
    Wait(Chance(30) ? 0 : Below(40)); // often at once, to meet screens while they come and go
}

// Call it only when the buttons include "PhoneCard/Finish", which the last line taps without a
// test. The kind of card is told from the texts on it, and the product from the latest purchase
// the phone has noted.
void Explorer::AnswerCard(const Buttons& buttons) {
    const auto texts = Screen::Texts();
    std::string kind = "other card";
    if (std::ranges::count(texts, "Pretend to pay") > 0) kind = "purchase";
    if (std::ranges::count(texts, "Watch to the end") > 0) kind = "video";
    const auto orders = Phone().Noted("getPurchaseManagerWrapper.startBuying");
    const Json product = orders.empty() ? Json() : orders.back()["arguments"][0];

    const auto happen = [&](const char* outcome, const Json& event) {
        tally.Count("did", kind + outcome);
        Do({"phone", event.ToText()});
    };
    if (kind == "video" && Chance(15))
        return happen(" failed", Json::Object({{"event", "videoClosed"}, {"result", "error"}, {"reward", false}}));
    if (kind == "purchase" && product.Exists() && Chance(15)) {
        // Entered before the event is sent, so the error is already expected when the game reports
        // it.
        player.expectedErrors.emplace_back("Failed buying of IAP");
        return happen(" failed", Json::Object({{"event", "purchaseFailed"}, {"id", product}}));
    }
    if (kind == "purchase" && product.Exists() && mayQuit && Chance(10))
        return happen(" paid, told late", Json::Object({{"event", "purchase"}, {"id", product}, {"late", true}}));

    if (Chance(20)) {
        const bool finish = Chance(80);
        // With 0 to 79 from Below, the delay lies between 0.1 and 8.
        return happen(finish ? " finished, told late" : " cancelled, told late",
                      Json::Object({{"event", "card"}, {"finish", finish}, {"after", 0.1 * (1 + Below(80))}}));
    }

    const Screen::Button* cancel = Chance(20) ? Find(buttons, "PhoneCard/Cancel") : nullptr;
    tally.Count("did", kind + (cancel ? " cancelled" : " finished"));
    Tap(cancel ? *cancel : *Find(buttons, "PhoneCard/Finish"));
}

void Explorer::SetNetwork(int value) {
    Phone().Happen(Json::Object({{"event", "network"}, {"value", value}}));
    tally.Count("did", value == 0 ? "network off" : "network on");
}

void Explorer::Meddle() {
    constexpr int Hour = 3600;
    const auto jump = [&](const char* name, const char* verb, double seconds) {
        tally.Count("did", name);
        Do({verb, std::to_string(seconds)});
    };
    const DateTime now = Clock::LocalNow();
    // The next Monday at midnight, never today: on a Monday (1 + 6) % 7 is 0 and gives 7 days, on
    // a Sunday 6 and gives 1. The last choice below jumps to at most 7 seconds before it.
    const DateTime monday = now.Date().AddDays(7 - (now.DayOfWeek() + 6) % 7);
    // Of 100 numbers, 40 change the network, 30 leave for minutes, 6 fill the disk, 4 leave for
    // longer, 10 and 4 move the clock forward and back, and 6 go to the end of the week.
    const int what = Below(100);
    if (what < 40)
        SetNetwork(Chance(30) ? 0 : 1 + Below(2));
    else if (what < 70)
        jump("left for minutes", "leave", Below(400));
    else if (what < 76)
        FillDisk();
    else if (what < 80)
        jump("left for hours or days", "leave", Below(72 * Hour));
    else if (what < 90)
        jump("clock forward", "clock", Below(48 * Hour));
    else if (what < 94)
        jump("clock back", "clock", -Below(48 * Hour));
    else
        jump("clock to an event's last seconds", "clock",
             double((monday - now).ticks / TimeSpan::PerSecond - Below(8)));
    Wait(1);
}

/// Until the player leaves the game to make room.
void Explorer::FillDisk() {
    // The acts below can meddle and come here again. The inner call finds the disk full and
    // returns, so only the outer one makes room.
    if (FaultyDisk::isFull.exchange(true)) return;
    tally.Count("did", "disk full for a while");
    for (int acts = Below(60); acts > 0 && !player.HasQuit(); --acts) Act();
    FaultyDisk::isFull = false;
    Do({"leave", "60"});
}

void Explorer::Run(Aim aim, int frames) {
    for (; frames > 0 && Autopilot::CurrentRun() && !player.HasQuit(); --frames) {
        autopilot.Steer(aim);
        player.RunFrame();
    }
    // Follows the loop however it ended, so that no steering is left over for the menus.
    autopilot.LetGo();
    Wait(1);
}

void Explorer::Fumble(const Buttons& buttons) {
    // In a run 10 of 100 numbers tap a button, elsewhere 72. The rest up to 95 move the finger, as
    // do the numbers for tapping if there is no button, and the last 5 go back.
    const int what = Below(100);
    if (TopState() == "EnterCoupon" && Chance(30))
        Do({"type", Coupons[Below(std::size(Coupons))]});
    else if (what < (Autopilot::CurrentRun() ? 10 : 72) && !buttons.empty())
        TapRareButton(buttons);
    else if (what < 95)
        MoveFinger();
    else
        Back();
}

// Needs at least one button, which Fumble sees to. Weights fall with the taps a path has had: a
// "Claim" tapped 15 times weighs 4 / 4 = 1, as much as a plain button never tapped, and a plain
// one tapped 3 times weighs 0.5.
void Explorer::TapRareButton(const Buttons& buttons) {
    std::vector<double> weights;
    for (const Screen::Button& button : buttons) {
        const auto isIt = [&](const char* name) { return button.HasName(name); };
        const double liking = std::ranges::any_of(WaysOn, isIt) ? 4 : std::ranges::any_of(WaysOut, isIt) ? 0.5 : 1;
        weights.push_back(liking / std::sqrt(1 + taps[button.path]));
    }
    const Screen::Button& button = buttons[std::discrete_distribution<size_t>(weights.begin(), weights.end())(random)];
    ++taps[button.path];
    Tap(button);
    if (Chance(25)) TapAgain(buttons, button);
}

/// There, or where another button was.
void Explorer::TapAgain(const Buttons& buttons, const Screen::Button& first) {
    // Taken from the list as it was before the first tap. The screen may have changed since, so
    // this taps a place, whatever is there now.
    const Screen::Button& second = Chance(50) ? first : buttons[static_cast<size_t>(Below(int(buttons.size())))];
    const bool losesNetwork = Chance(15);
    Wait(1 + Below(Second / 5));
    // Asked after the wait, because the first tap may have opened this very screen, with "Confirm"
    // where the second would land.
    if (player.HasQuit() || TopState() == "UserDataDelAffirmUIState") return;
    if (losesNetwork) SetNetwork(0);
    tally.Count("did", "second tap");
    Tap(second);
    if (!losesNetwork) return;
    Wait(Below(3 * Second));
    if (!player.HasQuit()) SetNetwork(2);
}

void Explorer::MoveFinger() {
    const auto anywhere = [&] { return Screen::ToPixel(Below(540), Below(960)); };
    const Vector2 from = anywhere();
    // A tap or stroke at a random place could hit "Confirm" on that screen, so there it is left at
    // a plain swipe.
    if (Chance(50) || TopState() == "UserDataDelAffirmUIState")
        Do({"swipe", Ways[Below(4)]});
    else if (Chance(50))
        player.Stroke(from, anywhere() - from, 2 + Below(20));
    else
        player.Stroke(from, Vector2(0), 0);
}

void Explorer::Back() {
    // Going back from Home may end the game, so without leave to quit a frame passes instead.
    if (TopState() == "Home" && !(mayQuit && Chance(20)))
        Wait(1);
    else
        Do({"back"});
}

// Gives false only if it has done nothing, so a caller may then choose something else. The hand
// goes before the texts, which count only in a run and only if the whole text is, say, "Swipe
// left".
bool Explorer::FollowLesson() {
    if (const auto button = Screen::ButtonUnderHand()) {
        Tap(*button);
        return true;
    }
    if (!Autopilot::CurrentRun()) return false;
    const auto texts = Screen::Texts();
    for (const char* way : Ways) {
        if (std::ranges::count(texts, std::string("Swipe ") + way) == 0) continue;
        Do({"swipe", way});
        return true;
    }
    return false;
}

void Explorer::GoHome() {
    const std::string from = TopState();
    const int64_t start = Clock::FrameCount();
    for (int step = 0; !player.HasQuit() && !IsHome(); ++step) {
        // Measured in frames and not in steps, because a step can take any number of them.
        if (Clock::FrameCount() - start > LongestWayHome) throw Failure("there is no way home from " + from);
        StepHomeward(step);
        Wait(Second / 3);
    }
    tally.Count("way home from", from);
}

// A lesson goes first, as it may block all else. Then steps take turns: 0, 3, 6 try a button that
// leads out, 1, 4, 7 go back unless Home is on top, and from 11 on every third one fumbles. A step
// that finds nothing to do leaves it at GoHome's wait.
void Explorer::StepHomeward(int step) {
    if (FollowLesson()) return;
    const Buttons buttons = AllowedButtons();
    if (step % 3 == 0)
        for (const char* name : WaysOut)
            if (const Screen::Button* button = Find(buttons, name)) return Tap(*button);
    if (step % 3 == 1 && TopState() != "Home") return Do({"back"});
    if (step % 3 == 2 && step > 10) Fumble(buttons); // what the plain ways don't close wants an answer
}

}
