#include "monetisation/channel/PartnerContext.h"

#include <vector>

namespace Dromel {

namespace {

struct Singleton {
    const std::type_info* type;
    std::shared_ptr<void> instance;
};

/// It outlives the end of the program, since a singleton may need the engine to be destroyed.
std::vector<Singleton>& Singletons() {
    static auto* singletons = new std::vector<Singleton>;
    return *singletons;
}

}

void* PartnerContext::Find(const std::type_info& type) {
    for (const Singleton& each : Singletons())
        if (*each.type == type) return each.instance.get();
    return nullptr;
}

void PartnerContext::Keep(const std::type_info& type, std::shared_ptr<void> singleton) {
    Singletons().push_back({&type, std::move(singleton)});
}

void PartnerContext::Renew() {
    while (!Singletons().empty()) {
        // Its destructor runs once it is off the list, so it may ask for the others.
        const Singleton youngest = std::move(Singletons().back());
        Singletons().pop_back();
    }
}

}
