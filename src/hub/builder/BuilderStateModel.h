#pragma once

#include "engine/values/Json.h"

namespace Brenvik::Velmora {

namespace Model {

/// Not built yet: the builder's saved progress.
class BuilderState {
public:
    Engine::Json ToBEJson() const { return Engine::Json::Object(); }
    /// Throws for a document that it can't read.
    void FromBEJson(const Engine::Json&) {}
};

}

}
