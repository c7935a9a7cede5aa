/*
 * Builds the set of experiments and passes the remote configuration on to them. ApplyProperties
 * has to come first, since Init uses both the dispatcher and the configurator it stores. Init lets
 * the configurator add the tests through AddAbTest, then registers with the dispatcher, whose
 * updates arrive in UpdateGridConfig. Lookups compare exact classes.
 */
#include "user/experiments/ABTestManager.h"

#include "core/config/ConfigDispatcher.h"
#include "core/util/Assert.h"
#include "core/util/FirstError.h"
#include "engine/base/Error.h"
#include "engine/base/Trace.h"

namespace Brenvik::Velmora {

// Cuts off the namespaces: Brenvik::Velmora::ABTestGadgetDisable gives ABTestGadgetDisable.
// Without a colon rfind returns npos, and npos + 1 is 0, which keeps the whole name.
static std::string ClassNameOf(const std::type_info& type) {
    const std::string name = Engine::Demangle(type.name());
    return name.substr(name.rfind(':') + 1);
}

void ABTestManager::ApplyProperties(ConfigDispatcher& dispatcher, Configurator configurator) {
    configDispatcher = &dispatcher;
    abTestConfigurator = std::move(configurator);
}

void ABTestManager::Init() {
    // The tests have to be in the list before the listener is added, or the configuration
    // delivered at that moment would miss them.
    if (abTestConfigurator) abTestConfigurator(*this);
    configDispatcher->AddGridListenerAndUpdate(this);
}

void ABTestManager::UpdateGridConfig(const Engine::Json& gridData) {
    FirstError errors;
    for (const auto& abTest : activeAbTests) errors.Try([&] { abTest->UpdateGridConfig(gridData); });
    // Throwing waits until the loop is over, so that one failing test does not keep the update
    // from those after it.
    errors.Throw();
}

void ABTestManager::AddAbTest(std::unique_ptr<BaseABTest> abTest) {
    const BaseABTest& added = *abTest;
    abTest->SetDefaultConfiguration();
    Assert::IsTrue(!FindAbTest(typeid(added)), "There is already an ABTest of Type = {0}", ClassNameOf(typeid(added)));
    activeAbTests.push_back(std::move(abTest));
}

// Compares the real class of the object, so a test is not found under a base class. The
// static_cast in the public GetAbTest relies on this.
const BaseABTest* ABTestManager::FindAbTest(const std::type_info& type) const {
    for (const auto& abTest : activeAbTests)
        if (typeid(*abTest) == type) return abTest.get();
    return nullptr;
}

const BaseABTest& ABTestManager::GetAbTest(const std::type_info& type) const {
    const BaseABTest* abTest = FindAbTest(type);
    if (!abTest) throw Engine::InvalidOperationError("ABTest of Type = " + ClassNameOf(type) + " not found");
    return *abTest;
}

}
