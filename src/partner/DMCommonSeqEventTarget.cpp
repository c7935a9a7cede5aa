#include "partner/DMCommonSeqEventTarget.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void DMCommonSeqEventTarget::WhenEnabled() {
    const Engine::Callback<> running = action; // it may set another one
    running();
}

void DMCommonSeqEventTarget::Register() {
    Engine::Class<DMCommonSeqEventTarget, Engine::Component>("DMCommonSeqEventTarget");
}

}
