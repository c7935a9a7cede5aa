#pragma once

#include <functional>
#include <memory>
#include <typeinfo>

#include "core/config/ConfigListeners.h"
#include "engine/objects/Object.h"
#include "user/experiments/BaseABTest.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

/// Owns the experiments, one of each class, and keeps them up to date. Ask for a test each time a value is needed.
class ABTestManager : public Engine::Object, public UpdateGridConfigListener {
public:
    static constexpr const char* Tag = "ABTestManager";
    /// Adds the tests.
    using Configurator = std::function<void(ABTestManager&)>;

    void ApplyProperties(ConfigDispatcher& dispatcher, Configurator configurator);
    /// Delivers the present configuration at once: the tests call their managers before those have started.
    void Init();
    void UpdateGridConfig(const Engine::Json& gridData) override;

    /// Throws ArgumentError if a test of that class is already registered.
    void AddAbTest(std::unique_ptr<BaseABTest> abTest);
    /// Throws InvalidOperationError if no test of that class is registered.
    template <class T> const T& GetAbTest() const { return static_cast<const T&>(GetAbTest(typeid(T))); }

private:
    const BaseABTest* FindAbTest(const std::type_info& type) const;
    const BaseABTest& GetAbTest(const std::type_info& type) const;

    Engine::Wired<ConfigDispatcher> configDispatcher;
    Configurator abTestConfigurator;
    std::vector<std::unique_ptr<BaseABTest>> activeAbTests;
};

}
