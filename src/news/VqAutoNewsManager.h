#pragma once

#include "news/AutoNewsManager.h"

namespace Brenvik::Velmora {

class NewsHelper;

/// The game's name for the news that open by themselves.
class VqAutoNewsManager : public AutoNewsManager {
public:
    Engine::Wired<NewsHelper> promoNewsHelper;

    void Init() {}
};

}
