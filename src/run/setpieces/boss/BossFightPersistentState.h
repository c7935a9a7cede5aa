#pragma once

#include <list>
#include <optional>
#include <string>

namespace Brenvik::Velmora {

/// The health that is left of every boss that was fought and not beaten yet.
class BossFightPersistentState {
public:
    struct BossPersistentState {
        std::string bossName;
        float currentHealth = 0;
    };

    std::string tag;
    std::list<BossPersistentState> bosses; // an entry stays in its place until it is deleted

    /// The boss's entry, which is added with full health if there is none.
    BossPersistentState& GetBossPersistentState(const std::string& bossName, float maxHealth);
    /// Removes the first entry of that name, if there is one.
    void DeleteBossState(const std::string& bossName);

    std::string ToString() const;
    /// None for a text that is no JSON object. Entries whose health is no finite number are left out.
    static std::optional<BossFightPersistentState> Parse(std::string_view text);
};

}
