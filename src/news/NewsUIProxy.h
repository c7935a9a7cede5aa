#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Not built yet: the game's look for the pages of news.
class NewsUIProxy : public Engine::Component {
public:
    static void Register();
};

}
