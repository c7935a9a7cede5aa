#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Lets a sequence call code by switching an object on.
class DMCommonSeqEventTarget : public Engine::Component {
public:
    void SetAction(Engine::Callback<> value) { action = std::move(value); }
    void WhenEnabled() override;

    static void Register();

private:
    Engine::Callback<> action;
};

}
