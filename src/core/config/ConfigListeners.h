#pragma once

#include <string>

namespace Engine {
class Json;
}

namespace Brenvik {

struct ItemConfig;

/// Takes each new remote configuration.
class UpdateGridConfigListener {
public:
    virtual ~UpdateGridConfigListener() = default;
    virtual void UpdateGridConfig(const Engine::Json& grid) = 0;
};

/// Takes the tables of the items that it registered for.
class UpdateItemConfigurationListener {
public:
    virtual ~UpdateItemConfigurationListener() = default;
    virtual void UpdateItemConfig(const ItemConfig& config) = 0;
    /// There is no table for this item: take the built-in one.
    virtual void UpdateItemConfigToDefault(const std::string& itemId) = 0;
};

}
