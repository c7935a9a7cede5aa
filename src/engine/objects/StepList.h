#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Engine {

/// Components that take a callback, in the order of a frame: by their class's order, then by age. They come and go at
/// any time; a walk calls those that were there when it began and still are.
class StepList {
public:
    void Add(Component& component, int order) { arriving.push_back({order, component.InstanceId(), &component}); }
    void Remove(const Component& component, int order);

    template <class F> void Walk(F call) {
        if (walks++ == 0) Settle();
        for (size_t i = 0, count = entries.size(); i < count; ++i)
            if (Component* component = entries[i].component) call(*component);
        --walks;
    }

private:
    struct Entry {
        int order;
        uint32_t age;
        Component* component; // none: it has left
        friend bool operator<(const Entry& a, const Entry& b) {
            return a.order != b.order ? a.order < b.order : a.age < b.age;
        }
    };
    void Settle();

    std::vector<Entry> entries, arriving;
    int walks = 0;
    bool holes = false;
};

}
