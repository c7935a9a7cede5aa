/*
 * Turns the present state of the game into names and keeps the minute at which each was first
 * seen. Look builds the names afresh every time and drops those that the preferences already have
 * under "Diary.", so an entry is printed once, even over a restart that keeps the preferences.
 * Play is measured in frames at 60 a second, added to the seconds that Close stored before.
 */
#include "Diary.h"

#include "app/Main.h"
#include "characters/CharacterManager.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "hub/builder/BuilderManager.h"
#include "run/setpieces/boss/BossData.h"
#include "screens/states/BaseGameState.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Journey {
namespace {

using namespace Engine;
using namespace Brenvik::Velmora;

std::vector<std::string> WhatHoldsNow() {
    const VqGameStateManager& game = Main::Instance()->GetGameStateManager();
    const BuilderManager& builder = *game.builderManager;
    std::vector<std::string> names;
    if (game.CurrentState()) names.push_back("saw-" + game.CurrentState()->Tag());
    if (builder.IsBossFight()) names.push_back(builder.CurrentBossData()->Name() + "-met");
    const CharacterManager& heroes = *game.characterManager;
    for (const auto hero : {CharacterType::Mirena, CharacterType::Dorvo, CharacterType::Tibbo, CharacterType::Osker})
        if (!heroes.IsCharacterLocked(hero))
            names.push_back(CharacterTypeUtils::CharacterTypeAsString(hero) + "-freed");
    // The number is part of the name, so each further part makes a new entry. If it goes from 1 to
    // 3 between two looks, only "part-3" is noted.
    for (const std::string outfit : {"Kasimo1", "Mirena1", "Dorvo1", "Tibbo1", "Osker1"})
        if (const int parts = heroes.NumberOfUnlockedSkinParts(outfit))
            names.push_back(outfit + "-part-" + std::to_string(parts));
    for (const auto gadget : {VqCurrencyManager::JetBikeCurrencyId, VqCurrencyManager::LaserShipCurrencyId,
                              VqCurrencyManager::SupersonicBoardCurrencyId})
        if (game.currencyManager->Balance(gadget) > 0) names.push_back("has-" + std::string(gadget));
    if (!builder.StateLogic().MustUnlockWorld())
        names.push_back("World" + std::to_string(builder.CurrentWorldIndex() + 1) + "-unlocked");
    if (builder.AllBossesDefeated()) names.push_back("all-beaten");
    return names;
}

}

Diary::Diary()
    : playedEarlier(Preferences::GetFloat("Diary.Played")), running(Preferences::GetFloat("Diary.Running")) {}

// With 600 seconds from earlier starts and 7200 frames in this one, it is 720.
double Diary::Played() const { return playedEarlier + static_cast<double>(Clock::FrameCount()) / 60; }

std::vector<std::string> Diary::Look() {
    std::vector<std::string> names = WhatHoldsNow();
    std::erase_if(names, [](const std::string& name) { return Preferences::Has("Diary." + name); });
    const auto minute = static_cast<float>(Played() / 60);
    for (const std::string& name : names) {
        Preferences::SetFloat("Diary." + name, minute);
        Print(name);
        // Screens don't end a wait. "all-beaten" is stored just above before it is asked for, so
        // it ends the measuring with itself; as the last name in the list, it lets the others of
        // the same look still count.
        if (name.starts_with("saw-") || Preferences::Has("Diary.all-beaten")) continue;
        // At minute 12.5, with the last new thing at 9, the wait is 3.5 and replaces a longest one
        // of 3.
        const float waited = minute - Preferences::GetFloat("Diary.last-new");
        Preferences::SetFloat("Diary.last-new", minute);
        Preferences::SetFloat("Diary.longest-wait", std::max(waited, Preferences::GetFloat("Diary.longest-wait")));
    }
    return names;
}

void Diary::Print(const std::string& line) const {
    const VqCurrencyManager& purse = *Main::Instance()->GetGameStateManager().currencyManager;
    std::printf("minute %5.1f %6d coins %4d gems %3d tokens  %s\n", Played() / 60, purse.CoinBalance(),
                purse.GemsBalance(), purse.TokensBalance(), line.c_str());
    // Output to a pipe or file is buffered, and lines still in the buffer would be lost if the
    // game crashed.
    std::fflush(stdout);
}

// Stores the sum and leaves playedEarlier alone, so a second call counts nothing twice.
void Diary::Close() const {
    Preferences::SetFloat("Diary.Played", static_cast<float>(Played()));
    Preferences::SetFloat("Diary.Running", static_cast<float>(running));
    Preferences::Save();
}

}
