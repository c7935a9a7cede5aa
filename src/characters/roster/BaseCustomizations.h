#pragma once

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/objects/Asset.h"
#include "engine/objects/List.h"
#include "engine/registry/Type.h"

namespace Brenvik::Velmora {

struct Customization {
    std::string id;
    bool isDefault = false;
    bool isLocked = true;
    int customizationIndex = 0; // the order in lists
};

/// An item of a catalogue of customizations.
class BaseData : public Engine::Asset {
public:
    Customization customization;
    int sortIndex = 0;
};

/// A catalogue of items of one registered kind.
template <std::derived_from<BaseData> T> class BaseCustomizations : public Engine::Asset {
public:
    Engine::List<Engine::Ref<T>> list;

    /// Throws if no item has the id.
    virtual T& GetById(const std::string& id) const {
        for (const auto& item : list)
            if (item->customization.id == id) return *item;
        const Engine::Type* kind = Engine::FindType(typeid(T));
        throw Engine::NotImplementedError("Unable to find " + (kind ? kind->GetName() : "BaseData") +
                                          " with id: " + id);
    }

    /// Sorted by their index; equal ones keep their order.
    virtual std::vector<Customization*> GetCustomizations() const {
        std::vector<Customization*> sorted;
        for (const auto& item : list) sorted.push_back(&item->customization);
        std::ranges::stable_sort(sorted, {}, &Customization::customizationIndex);
        return sorted;
    }
};

}
