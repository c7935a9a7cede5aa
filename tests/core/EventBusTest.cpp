/*
 * Checks that a listener can be replaced while an event is being delivered, and that adding the
 * same one twice has no effect.
 */
#include "core/events/EventBus.h"

#include "engine/base/Error.h"

using namespace Brenvik;
using namespace Engine;

namespace {

struct BusListener : Object {
    explicit BusListener(EventBus& bus) : bus(bus) { bus.AddListener(5, this, &BusListener::Hear); }
    // Swaps itself out in mid-delivery. The first event gives 1 and not 101, as the new listener
    // waits for the next event, which adds 200.
    void Hear(Value data) {
        heard += data.GetOr(0);
        bus.RemoveListener(5, this, &BusListener::Hear);
        bus.AddListener(5, this, &BusListener::HearNext);
    }
    void HearNext(Value data) { heard += 100 * data.GetOr(0); }
    EventBus& bus;
    int heard = 0;
};

TEST(EventBus, ListenersComeAndGoBetweenEvents) {
    EventBus bus;
    bus.FireEvent(5, 1);
    BusListener listener(bus);
    bus.AddListener(5, &listener, &BusListener::Hear); // stays once
    bus.FireEvent(5, 1);
    EXPECT_EQ(listener.heard, 1);
    bus.FireEvent(5, 2);
    EXPECT_EQ(listener.heard, 201);
    bus.FireEvent(5);
    bus.FireEvent(6, 1);
    EXPECT_EQ(listener.heard, 201);
    EXPECT_THROW(bus.AddListener(5, nullptr), ArgumentNullError);
}

}
