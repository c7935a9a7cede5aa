#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class NewsHelper;

/// Not built yet: news that the player opens.
class ManualNewsManager : public Engine::Object {
public:
    Engine::Wired<NewsHelper> promoNewsHelper;

    void Init() {}
};

}
