#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class NewsPlugin;

/// Not built yet: hands the phone's news to their managers.
class NewsHelper : public Engine::Object {
public:
    Engine::Wired<NewsPlugin> promoNewsPlugin;

    void Init() {}
};

}
