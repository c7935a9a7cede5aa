#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class NewsHelper;

/// One kind of news.
class NewsManager : public Engine::Object {
public:
    Engine::Wired<NewsHelper> promoNewsHelper;
    Engine::CallbackList<> onNewsClosedAction;

    bool IsNewsReady() const { return isNewsReady; }
    virtual void Init() = 0;
    /// The phone shows them, and `onNewsClosedAction` tells when it is done.
    virtual void OpenNews() = 0;

protected:
    void OnNewsClosed() { onNewsClosedAction(); }

    bool isNewsReady = false;
};

}
