#pragma once

namespace Brenvik::Velmora {

class CharacterSkinGroup;
class SkinData;
class VqGameStateManager;

/// Outfits that the player can complete with what he has, for heroes who are his. The "!" at home calls for them, and
/// the same answer marks them among the heroes.
namespace Outfits {

bool CanComplete(const VqGameStateManager& game, const SkinData& skin);
bool CanCompleteAny(const VqGameStateManager& game, const CharacterSkinGroup& hero);

}

}
