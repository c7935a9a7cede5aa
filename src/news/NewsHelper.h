#pragma once

#include <string>

#include "engine/objects/Callbacks.h"
#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class NewsPlugin;

/// Keeps what the phone last said about news, and tells the managers.
class NewsHelper : public Engine::Object {
public:
    Engine::Wired<NewsPlugin> promoNewsPlugin;

    bool isAutoNewsReady = false;
    bool isAutoNewsPending = false;
    bool isManualNewsReady = false;
    std::string manualNewsButtonImg;      // the path of a file; empty while there is no button
    std::string manualNewsButtonEffectId; // how the button shines; empty if it doesn't

    Engine::CallbackList<> onAutoNewsReadyAction, onAutoNewsPendingAction, onAutoNewsClosedAction;
    Engine::CallbackList<> onManualNewsReadyAction, onManualNewsClosedAction;

    void Init();
    void OnManualNewsButtonUpdate(std::string buttonImg, std::string buttonEffectId);
    void OnNewsClosed(bool manualNews);
    void OnAutoNewsReady(bool ready);
    void OnAutoNewsPending(bool pending);
    void OnManualNewsReady(bool ready);
};

}
