#pragma once

#include "engine/registry/Type.h"

namespace Pentaro::Orrin {

/// The class that calls members with these arguments, or none.
const Engine::Type* FindTriggerProperty(const Engine::Signature& signature);

void RegisterTriggerProperties();

}
