/*
 * Keeps the health of unbeaten bosses in a list searched by exact name, and turns that list into
 * JSON text and back. A lookup adds the entry it cannot find, so callers can change the health
 * through the returned reference without adding anything first. ToString and Parse must agree on
 * their four keys.
 */
#include "run/setpieces/boss/BossFightPersistentState.h"

#include <algorithm>
#include <cmath>

#include "engine/values/Json.h"

namespace Brenvik::Velmora {

using namespace Engine;

BossFightPersistentState::BossPersistentState&
BossFightPersistentState::GetBossPersistentState(const std::string& bossName, float maxHealth) {
    const auto found = std::ranges::find(bosses, bossName, &BossPersistentState::bossName);
    if (found != bosses.end()) return *found;
    // maxHealth matters only here, since a found entry keeps its health. A std::list does not move
    // its elements, so references handed out earlier stay valid.
    bosses.push_back({bossName, maxHealth});
    return bosses.back();
}

void BossFightPersistentState::DeleteBossState(const std::string& bossName) {
    const auto found = std::ranges::find(bosses, bossName, &BossPersistentState::bossName);
    if (found != bosses.end()) bosses.erase(found);
}

std::string BossFightPersistentState::ToString() const {
    Json entries = Json::Array();
    for (const BossPersistentState& boss : bosses)
        entries.Add(Json::Object({{"BossName", boss.bossName}, {"CurrentHealth", boss.currentHealth}}));
    return Json::Object({{"Tag", tag}, {"Bosses", entries}}).ToText();
}

std::optional<BossFightPersistentState> BossFightPersistentState::Parse(std::string_view text) {
    const Json json = Json::TryParse(text);
    if (!json.IsObject()) return std::nullopt;
    BossFightPersistentState state;
    state.tag = json["Tag"].AsText();
    for (const Json& entry : json["Bosses"].Items()) {
        const Json health = entry["CurrentHealth"];
        // Zero and negative health pass this test. Repeated names are kept too, and a lookup then
        // finds the first.
        if (health.IsNumber() && std::isfinite(health.AsFloat()))
            state.bosses.push_back({entry["BossName"].AsText(), health.AsFloat()});
    }
    return state;
}

}
