#pragma once

#include "engine/objects/Callbacks.h"
#include "user/experiments/BaseABTest.h"

namespace Brenvik::Velmora {

class ABTestManager;

/// Cues on home's play button before a session's first run.
class ABTestCallToActionGoButton : public BaseABTest {
public:
    bool IsExclamationMarkEnabled() const { return Current().GetBoolParameter("aBTEG"); }
    bool AreGoButtonVfxEnabled() const { return Current().GetBoolParameter("aBTVG"); }

private:
    void FillDefaults(ABTestParameters& defaults) const override;
};

/// Takes gadgets off the offer.
class ABTestGadgetDisable : public BaseABTest {
public:
    explicit ABTestGadgetDisable(Engine::Callback<> onUpdate) : onUpdate(std::move(onUpdate)) {}
    void UpdateGridConfig(const Engine::Json& gridData) override;

    bool IsJetBikeGadgetDisabled() const { return Current().GetBoolParameter("aBTGDjB"); }
    bool IsLaserShipGadgetDisabled() const { return Current().GetBoolParameter("aBTGDlS"); }
    bool IsSupersonicBoardGadgetDisabled() const { return Current().GetBoolParameter("aBTGDsB"); }

private:
    void FillDefaults(ABTestParameters& defaults) const override;

    Engine::Callback<> onUpdate;
};

/// The score event's premium track is earned by videos. In China it always is.
class ABTestHybridScoreEvent : public BaseABTest {
public:
    bool IsHybridScoreEventEnabled() const;

private:
    void FillDefaults(ABTestParameters& defaults) const override;
};

/// How many missions are free, and how many more a video brings.
class ABTestWatchAdForMissions : public BaseABTest {
public:
    explicit ABTestWatchAdForMissions(Engine::Callback<> onUpdate) : onUpdate(std::move(onUpdate)) {}
    void UpdateGridConfig(const Engine::Json& gridData) override;

    int GetFreeMissionsBlocksNumber() const { return Current().GetIntParameter("aBTFSEN"); }
    int GetPossibleExtraMissionsNumber() const { return Current().GetIntParameter("aBTVSEN"); }
    bool AreGoalsAndRewardsHidden() const { return Current().GetBoolParameter("aBTHVSE"); }

private:
    void FillDefaults(ABTestParameters& defaults) const override;

    Engine::Callback<> onUpdate;
};

/// The first box holds a part of a skin, instead of the second.
class ABTestFirstSkinReward : public BaseABTest {
public:
    bool IsFirstSkinRewardEnabled() const { return Current().GetBoolParameter("aBTFSR"); }

private:
    void FillDefaults(ABTestParameters& defaults) const override;
};

namespace VqABTestConfigurator {
/// Adds all of the above. Gadgets and missions are told of each update of theirs.
void SetupAvailableAbTests(ABTestManager& manager, Engine::Callback<> updateGadgets, Engine::Callback<> updateMissions);
}

}
