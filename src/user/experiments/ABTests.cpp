/*
 * Defines the concrete experiments: the parameter keys each one owns, their defaults, and what
 * happens after an update. The keys set in FillDefaults are also the ones that BaseABTest looks
 * for in the configuration, so a getter in the header must use the same key and type. Two of the
 * tests pass updates on through a callback. SetupAvailableAbTests registers one test of each
 * class.
 */
#include "user/experiments/ABTests.h"

#include "core/platform/BuildStore.h"
#include "user/experiments/ABTestManager.h"

namespace Brenvik::Velmora {

void ABTestCallToActionGoButton::FillDefaults(ABTestParameters& defaults) const {
    defaults.SetBoolParameter("aBTEG", false);
    defaults.SetBoolParameter("aBTVG", false);
}

void ABTestGadgetDisable::FillDefaults(ABTestParameters& defaults) const {
    defaults.SetBoolParameter("aBTGDjB", false);
    defaults.SetBoolParameter("aBTGDlS", false);
    defaults.SetBoolParameter("aBTGDsB", false);
}

void ABTestGadgetDisable::UpdateGridConfig(const Engine::Json& gridData) {
    // The base has to store the new values first, because the callback may read them through the
    // getters. The callback also runs when the configuration holds no experiments and nothing has
    // changed.
    BaseABTest::UpdateGridConfig(gridData);
    onUpdate();
}

// The China store group decides before the parameter is looked at, so the configuration cannot
// switch the event off there.
bool ABTestHybridScoreEvent::IsHybridScoreEventEnabled() const {
    return BuildStore::Group() == StoreGroup::China || Current().GetBoolParameter("aBTHSE");
}

void ABTestHybridScoreEvent::FillDefaults(ABTestParameters& defaults) const {
    defaults.SetBoolParameter("aBTHSE", false);
}

// The 1 holds only while the configuration names none of these three keys. If it names just
// aBTVSEN, with 2, then aBTFSEN reads as 0 and not as 1.
void ABTestWatchAdForMissions::FillDefaults(ABTestParameters& defaults) const {
    defaults.SetIntParameter("aBTFSEN", 1);
    defaults.SetIntParameter("aBTVSEN", 0);
    defaults.SetBoolParameter("aBTHVSE", false);
}

void ABTestWatchAdForMissions::UpdateGridConfig(const Engine::Json& gridData) {
    BaseABTest::UpdateGridConfig(gridData);
    onUpdate();
}

void ABTestFirstSkinReward::FillDefaults(ABTestParameters& defaults) const {
    defaults.SetBoolParameter("aBTFSR", false);
}

// Each callback is moved into the one test that uses it. Call this once per manager, since
// AddAbTest refuses a second test of the same class.
void VqABTestConfigurator::SetupAvailableAbTests(ABTestManager& manager, Engine::Callback<> updateGadgets,
                                                 Engine::Callback<> updateMissions) {
    manager.AddAbTest(std::make_unique<ABTestCallToActionGoButton>());
    manager.AddAbTest(std::make_unique<ABTestGadgetDisable>(std::move(updateGadgets)));
    manager.AddAbTest(std::make_unique<ABTestHybridScoreEvent>());
    manager.AddAbTest(std::make_unique<ABTestWatchAdForMissions>(std::move(updateMissions)));
    manager.AddAbTest(std::make_unique<ABTestFirstSkinReward>());
}

}
