#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class NewsActionButton;
class NewsStateManager;

/// What lies behind the phone's news.
class NewsUiController : public Engine::Component {
public:
    /// The close button stays hidden, since the phone's view has its own.
    void Init(NewsStateManager& manager);

    static void Register();

private:
    Engine::Ref<NewsActionButton> closeButton;
};

}
