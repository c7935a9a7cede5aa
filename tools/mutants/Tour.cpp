/*
 * Plays the game through the buttons that work at the moment, with little knowledge of its
 * screens. Everything rests on GoHome, which calls TryToLeave until home takes touches or the
 * attempts run out; each of the other public methods calls it too. Random choices come from one
 * seeded generator, so the order of the calls matters if a tour is to be repeated. The game moves
 * on only while the player runs frames, hence the waits after taps.
 */
#include "Tour.h"

#include <set>

#include "app/Main.h"
#include "engine/program/Report.h"
#include "journey/Conditions.h"
#include "screens/states/VqGameStateManager.h"

namespace Mutants {
namespace {

using namespace Engine;
using Journey::Failure;
using Journey::Screen::WorkingButtons;

// At 60 frames a second, a third of a second.
constexpr int Moment = 20;        // frames between two taps
// With a Moment after each, 600 attempts are at least 12000 frames, or 200 seconds of the game's
// time.
constexpr int MostAttempts = 600; // to get home: enough for the running tutorial

bool Holds(std::vector<std::string> condition) {
    Journey::Step step;
    step.words = std::move(condition);
    return Journey::Check(step).holds;
}

// The state alone isn't enough: something that lies over home can keep Play from working.
bool IsAtHome() { return Holds({"state", "Home"}) && Holds({"button", "Play"}); }

/// These end the game or its saved state.
bool IsFinal(const Journey::Screen::Button& button) {
    // Looks for parts of the path, so that "Delet" finds Delete as well as Deletion.
    return button.path.find("Exit") != std::string::npos || button.path.find("Delet") != std::string::npos ||
           button.HasName("ResetUser");
}

bool GivesSomething(const Journey::Screen::Button& button) {
    const char* names[] = {"Buy", "Take", "Price", "Watch", "Claim", "Spin", "SignButton"};
    return std::ranges::any_of(names, [&](const char* name) { return button.HasName(name); });
}

}

Tour::Tour(const std::function<bool()>& runFrame, uint64_t seed) : player(runFrame, {}), random(seed) {}

void Tour::GoHome() {
    for (int attempt = 0; !IsAtHome(); ++attempt) {
        if (attempt == MostAttempts) throw Failure("there is no way home from " + Report::Figure("states").ToText());
        TryToLeave(attempt);
        Wait(Moment);
    }
}

void Tour::VisitEverything() {
    std::set<std::string> visited;
    // Each round opens one button that wasn't visited yet, then goes home and lists the buttons
    // afresh, as the old list may no longer hold. A round without a new one ends the loop. Play is
    // left to RunToGameOver.
    for (bool foundMore = true; foundMore;) {
        GoHome();
        foundMore = false;
        for (const Button& button : WorkingButtons()) {
            foundMore = !button.HasName("Play") && visited.insert(button.path).second;
            if (!foundMore) continue;
            Tap(button);
            Wait(Moment);
            TapAbout(3);
            break;
        }
    }
}

void Tour::RedeemCoupon(const std::string& code) {
    GoHome();
    for (const char* name : {"Settings", "Coupons", "Code"}) {
        // A phone that doesn't show one of these buttons just goes without the coupon; that is no
        // failure.
        if (!TapOneOf({name})) return;
        Wait(2 * Moment);
    }
    Do({"type", code});
    Do({"key", "Enter"});
    Wait(Moment);
}

void Tour::RunToGameOver() {
    // Something may open over home just as he taps.
    for (int attempt = 0; !Holds({"state", "Runner"}); ++attempt) {
        if (attempt == 10) throw Failure("Play leads to no run");
        GoHome();
        TapOneOf({"Play"});
        // Up to 20 * 20 = 400 frames for the run to begin, before he goes home and taps again.
        for (int i = 0; i < 20 && !Holds({"state", "Runner"}); ++i) Wait(Moment);
    }
    // Runs up to 800 frames without touching anything, which may already end the run.
    for (int i = 0; i < 40 && Holds({"state", "Runner"}); ++i) Wait(Moment);
    // Running out of attempts isn't reported here; the GoHome at the end throws if he is still
    // stuck.
    for (int attempt = 0; attempt < MostAttempts && !Holds({"state", "GameOver"}) && !IsAtHome(); ++attempt) {
        TryToLeave(attempt);
        Wait(Moment);
    }
    Wait(6 * Moment);
    TapAbout(2);
    GoHome();
}

void Tour::ComeBackAfter(const std::string& time) {
    Do({"leave", time});
    Wait(3 * Moment);
    GoHome();
}

void Tour::Do(std::vector<std::string> words) {
    Journey::Step step;
    step.words = std::move(words);
    player.Do(step);
}

void Tour::Wait(int frames) {
    while (frames-- > 0) player.RunFrame();
}

void Tour::Tap(const Button& button) {
    if (printsTaps) std::printf("%s %s\n", Report::Figure("states").ToText().c_str(), button.path.c_str());
    player.Stroke(button.pixel, Vector2(0), 0);
}

bool Tour::TapOneOf(std::initializer_list<const char*> names) {
    const std::vector<Button> buttons = WorkingButtons();
    // The order of the names decides, not that of the buttons on the screen.
    for (const char* name : names) {
        const auto found = std::ranges::find_if(buttons, [name](const Button& each) { return each.HasName(name); });
        if (found == buttons.end()) continue;
        Tap(*found);
        return true;
    }
    return false;
}

void Tour::TapAbout(int taps) {
    while (taps-- > 0) {
        Wait(2 * Moment);
        // At home a tap would open something new, which is VisitEverything's task.
        if (IsAtHome()) return;
        if (random() % 4 == 0) {
            Do({"drag", "270", "800", "270", "200"});
            Wait(2 * Moment);
        }
        std::vector<Button> buttons = WorkingButtons();
        // Buttons that leave the screen are GoHome's business, and those that start a run are
        // RunToGameOver's.
        std::erase_if(buttons, [](const Button& button) {
            return IsFinal(button) || button.HasName("Close") || button.HasName("Cancel") || button.HasName("Play") ||
                   button.HasName("Again");
        });
        // Half the time he keeps to the buttons that give something, if there are any.
        if (random() % 2 == 0 && std::ranges::any_of(buttons, GivesSomething))
            std::erase_if(buttons, std::not_fn(GivesSomething));
        if (!buttons.empty()) Tap(buttons[random() % buttons.size()]);
    }
}

/// The plain ways out come first. Where they don't help, he tries anything.
void Tour::TryToLeave(int attempt) {
    const Json states = Report::Figure("states");
    // No state is active yet, so he only waits.
    if (states.Count() == 0) return;
    if (const auto shown = Journey::Screen::ButtonUnderHand(); shown && shown->problem.empty()) return Tap(*shown);
    // From attempt 31 on, every second time on average he swipes instead, as a run may wait for a
    // certain direction.
    if (attempt > 30 && random() % 2 == 0) {
        constexpr const char* Directions[] = {"left", "right", "up", "down"};
        Do({"swipe", Directions[random() % 4]});
        if (!Holds({"state", "Runner"}) && random() % 3 == 0) TapAbout(1);
        return;
    }
    if (TapOneOf({"Answers/Yes", "Old/Choose"})) return; // a game that the backend offers
    if (TapOneOf({"PhoneCard/Finish", "GiveUp/Paper/GiveUp", "Decline", "NoThanks", "Continue", "Close", "Ok", "Spin"}))
        return;
    // At home, back quits the game, and home may come while a key is down.
    if (!Holds({"state", "Home"})) Brenvik::Velmora::Main::Instance()->GetGameStateManager().OnBackPress();
}

}
