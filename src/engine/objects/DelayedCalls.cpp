#include "engine/objects/DelayedCalls.h"

#include "engine/base/Log.h"
#include "engine/objects/SceneCalls.h"
#include "engine/registry/Registry.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

struct DelayedCall {
    Ref<Component> target;
    std::string operation;
    double due;
    std::optional<float> interval;
};

std::vector<DelayedCall>& AllDelayedCalls() {
    static auto& all = *new std::vector<DelayedCall>;
    return all;
}

}

void DelayedCalls::Add(Component& target, std::string operation, float seconds, std::optional<float> interval) {
    if (!target.GetType().FindCall(operation, 0)) {
        Log::Error(DescribeCallback("there is no operation " + operation, &target));
        return;
    }
    AllDelayedCalls().push_back({&target, std::move(operation), Clock::SinceStart() + seconds, interval});
}

void DelayedCalls::CallDue() {
    auto& all = AllDelayedCalls();
    std::erase_if(all, [](auto& call) { return !call.target; });
    const double now = Clock::SinceStart();
    for (size_t i = 0, count = all.size(); i < count; ++i) {
        if (now < all[i].due || !all[i].target) continue;
        DelayedCall call = all[i]; // the operation may ask for others
        if (call.interval)
            all[i].due = std::max(call.due + *call.interval, now);
        else
            all[i].target = nullptr;
        try {
            Registry::CallByName(*call.target, call.operation);
        } catch (...) {
            Log::CurrentException(DescribeCallback(call.operation, call.target));
        }
    }
}

}
