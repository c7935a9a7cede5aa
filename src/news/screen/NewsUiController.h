#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class NewsActionButton;
class NewsStateManager;

/// What lies behind the phone's news.
class NewsUiController : public Engine::Component {
public:
    /// The phone's view has a close button of its own. This one shows after a while, for a phone that shows nothing.
    void Init(NewsStateManager& manager);

    static void Register();

private:
    Engine::Ref<NewsActionButton> closeButton;
};

}
