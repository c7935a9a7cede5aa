#pragma once

#include "engine/values/Json.h"

namespace Brenvik::Velmora {

/// Not built yet: the player's progress in the score event.
class ScoreEventProgressData {
public:
    Engine::Json ToBEJson() const { return Engine::Json::Object(); }
    /// Throws for a document that it can't read.
    void FromBEJson(const Engine::Json&) {}
};

}
