#pragma once

#include "news/ManualNewsManager.h"
#include "news/NewsInteraction.h"
#include "news/button/ManualNewsButtonHandler.h"

namespace Brenvik::Velmora {

class ManualNewsInteraction : public NewsInteraction {
public:
    Engine::Wired<ManualNewsManager> manualNewsManager;

    NewsManager& GetNewsManager() const override { return *manualNewsManager; }
    /// None until the button's picture has been read, or has turned out to be unreadable.
    std::shared_ptr<ManualNewsButtonHandler> GetButtonHandler() const {
        auto handler = manualNewsManager->GetButtonHandler();
        return handler && handler->IsDone() ? handler : nullptr;
    }
};

}
