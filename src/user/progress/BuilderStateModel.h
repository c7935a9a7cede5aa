#pragma once

#include <string>
#include <vector>

#include "engine/values/Json.h"

namespace Brenvik::Velmora::Model {

/// The builder's progress as it is saved. Worlds and attractions count from 0.
class BuilderState {
public:
    enum class WorldState : int { Locked, Unlocked };

    int currentWorldIndex = 0;                         // the one being rebuilt
    int selectedWorldIndex = 0;                        // the one that is shown and run in
    WorldState currentWorldState = WorldState::Locked; // until its unlocking has been shown
    bool isBossIntroduced = false;
    bool isBossDefeated = false;
    std::vector<int> currentAttractionLevels; // 0: nothing built

    /// The form in the preferences.
    std::string ToJson() const;
    /// Takes the keys that are there, and returns whether all of them could be read. Throws FormatError for a text that
    /// is no such object, and then changes nothing.
    bool FromJson(std::string_view text);

    /// The backend's form.
    Engine::Json ToBEJson() const;
    /// Throws FormatError without a list of levels, and then changes nothing.
    void FromBEJson(const Engine::Json& node);

    void ApplyState(const BuilderState& other) { *this = other; }
};

}
