#pragma once

#include "animation/AnimationStateMachineHelper.h"
#include "characters/CharacterType.h"

namespace Brenvik::Velmora {

/// Lets through what the machine plays on this hero: of a clip that all heroes have in variants of their own, only the
/// hero's. None for anyone else, so that all is loaded.
AnimationStateMachineHelper::CanPreload ClipsOf(CharacterType hero, const AnimationStateMachine& machine);

}
