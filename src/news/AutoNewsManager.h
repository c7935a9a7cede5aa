#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

/// Not built yet: news that open by themselves.
class AutoNewsManager : public Engine::Object {
public:
    bool IsNewsReady() const { return false; }
    bool IsNewsPending() const { return false; }
};

}
