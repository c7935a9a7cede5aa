#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class NewsManager;

/// What the screen of news is given to open.
class NewsInteraction : public Engine::Object {
public:
    virtual NewsManager& GetNewsManager() const = 0;
};

}
