/*
 * Builds the label for messages from name and registered type.
 */
#include "sequencer/SceneObjectComponent.h"

#include "engine/registry/Type.h"

namespace Pentaro {

std::string SceneObjectComponent::ToString() const { return Name() + " (" + GetType().GetName() + ")"; }

}
