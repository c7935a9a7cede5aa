#pragma once

#include <deque>
#include <string>

#include "Tally.h"

namespace Journey {

/// Proves that nothing saved or paid for is lost. It reads the data folder by itself, and changes nothing in it.
///
/// What a player has is written as *holdings*, figures that may never fall: of each currency all that was ever had and
/// all that was spent, the builder's progress, each friend, part of an outfit and tutorial, the best score. Every check
/// throws Failure.
class Auditor {
public:
    Auditor(std::string dataFolder, Tally& tally) : dataFolder(std::move(dataFolder)), tally(tally) {}

    /// No save holds less than the one before. The goods of a purchase come in the one save that notes its transaction,
    /// and in no other. The store has let go of no purchase that isn't noted. Quick while the files haven't changed.
    void CheckFiles();
    /// Once a frame, in a game that has started. No balance is below 0, the game has all that was last saved, and
    /// outside a run it saves within three seconds what it gets, unless the disk is full.
    void CheckGame();
    /// The store waits for no confirmation.
    void CheckSettled() const;

private:
    Engine::Json ReadStore() const;
    void CheckPurchases(const Engine::Json& saved, const Engine::Json& holdings);

    std::string dataFolder;
    Tally& tally;
    std::string seenFiles;           // their stamps
    std::deque<Engine::Json> recent; // the game's holdings since the last run, the oldest first
};

}
