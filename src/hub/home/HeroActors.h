#pragma once

#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

class VqCharacterController;

/// Adds the objects of the hero's renderers to the actors of a sequence: body, eyes, head, and the gear of a skin that
/// has some. Renderers that are missing or switched off are left out.
void AddCharacterRenderers(const VqCharacterController& model, Pentaro::Orrin::ActorList& actors);

}
