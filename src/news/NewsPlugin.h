#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class NewsHelper;

/// Not built yet: the phone's side of news.
class NewsPlugin : public Engine::Component {
public:
    Engine::Wired<NewsHelper> promoNewsHelper;

    static void Register();
};

}
