#pragma once

namespace Brenvik::Velmora {

/// State machines, their clips and events, and modifiers. Classes of several folders derive from these, so they come
/// before those.
void RegisterCharacterAnimation();

}
