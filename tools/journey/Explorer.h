#pragma once

#include "Player.h"
#include "Screen.h"
#include "Tally.h"

namespace Journey {

/// A monkey that gets deep into the game. It prefers buttons that it has seldom tapped, often follows the tutorials'
/// hand, lets the autopilot run and crash, answers the phone's cards in every way, and meddles with network and clock.
/// It is impatient: it often taps twice within 0.2 s, and the network may go in between. At times its disk is full.
/// It never deletes the account.
class Explorer {
public:
    /// Unless `mayQuit`, it keeps away from the back key at home, and the store delivers nothing only after a restart.
    Explorer(Player& player, Tally& tally, uint64_t seed, bool mayQuit);

    /// One thing, and the pause after it. It takes a frame at least.
    void Act();
    /// Goes home by the back key, buttons and swipes, whatever the network. Throws Failure after five minutes.
    void GoHome();
    void SetNetwork(int value);

    /// Called right before it answers a card, or taps a button outside a run.
    std::function<void(bool isCard)> onTap;

private:
    using Buttons = std::vector<Screen::Button>;

    bool Chance(int percent) { return Below(100) < percent; }
    int Below(int count) { return static_cast<int>(random() % static_cast<uint64_t>(count)); }
    void Do(std::vector<std::string> words);
    void Wait(int frames);
    void Tap(const Screen::Button& button);

    Buttons AllowedButtons() const;
    void AnswerCard(const Buttons& buttons);
    void Meddle();
    void FillDisk();
    void Run(Aim aim, int frames);
    void Fumble(const Buttons& buttons);
    void TapRareButton(const Buttons& buttons);
    void TapAgain(const Buttons& buttons, const Screen::Button& first);
    void MoveFinger();
    void Back();
    bool FollowLesson();
    void StepHomeward(int step);

    Player& player;
    Tally& tally;
    std::mt19937_64 random;
    bool mayQuit;
    Autopilot autopilot;
    std::map<std::string, int> taps; // by path
};

/// The name of the top state; empty while the game starts.
std::string TopState();

}
