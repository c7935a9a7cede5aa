#pragma once

namespace Engine {
class Json;
}

namespace Brenvik::Velmora {

class BoxRewardConfig;
class CharacterManager;

namespace BountyBoxesConfigurationParser {

/// Fills an empty table from a downloaded one, and skips entries that give nothing. Throws ArgumentError for a table
/// with a mistake or without rewards. Skin parts are checked against the roster, if a manager is given.
void FromJson(const Engine::Json& document, BoxRewardConfig& table, const CharacterManager* characterManager);

}

}
