#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/objects/Object.h"

namespace Engine {

/// Data made by designers: one object for all who name it. Loaded by path, or made at run time.
class Asset : public Object {
public:
    const std::string& Name() const override { return name; }
    void SetName(std::string value) override { name = std::move(value); }
    /// Where it came from, without its ending; empty when it was made at run time. Saved records name assets by it.
    const std::string& Path() const { return path; }

    /// Its fields are filled in, and so are those of the assets it names.
    virtual void WhenLoaded() {}

    /// A file may hold several assets: "figures/walker#run" is the part "run" of that type in "figures/walker".
    virtual Object* FindPart(std::string_view name, const Type& type) {
        (void)name;
        (void)type;
        return nullptr;
    }

    // For unloading, which otherwise knows only registered fields.
    using Visitor = std::function<void(Object&)>;
    /// Visits the assets that are its own, and go with it.
    virtual void EachOwned(const Visitor&) const {}
    /// Visits the assets that it needs.
    virtual void EachNeeded(const Visitor&) const {}

private:
    friend class Content;
    friend Object& InstantiateObject(const Object&);
    std::string name, path;
};

}
