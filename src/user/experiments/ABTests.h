#pragma once

#include "engine/objects/Ref.h"
#include "user/experiments/BaseABTest.h"

namespace Brenvik::Velmora {

class ABTestManager;
class GadgetsManager;
class SpecialEventsManager;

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
    /// The manager, which may be null, is told of each update.
    explicit ABTestGadgetDisable(GadgetsManager* gadgetsManager) : gadgetsManager(gadgetsManager) {}
    void UpdateGridConfig(const Engine::Json& gridData) override;

    bool IsJetBikeGadgetDisabled() const { return Current().GetBoolParameter("aBTGDjB"); }
    bool IsLaserShipGadgetDisabled() const { return Current().GetBoolParameter("aBTGDlS"); }
    bool IsSupersonicBoardGadgetDisabled() const { return Current().GetBoolParameter("aBTGDsB"); }

private:
    void FillDefaults(ABTestParameters& defaults) const override;

    Engine::Wired<GadgetsManager> gadgetsManager;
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
    /// The manager, which may be null, is told of each update.
    explicit ABTestWatchAdForMissions(SpecialEventsManager* specialEventsManager)
        : specialEventsManager(specialEventsManager) {}
    void UpdateGridConfig(const Engine::Json& gridData) override;

    int GetFreeMissionsBlocksNumber() const { return Current().GetIntParameter("aBTFSEN"); }
    int GetPossibleExtraMissionsNumber() const { return Current().GetIntParameter("aBTVSEN"); }
    bool AreGoalsAndRewardsHidden() const { return Current().GetBoolParameter("aBTHVSE"); }

private:
    void FillDefaults(ABTestParameters& defaults) const override;

    Engine::Wired<SpecialEventsManager> specialEventsManager;
};

/// The first box holds a part of a skin, instead of the second.
class ABTestFirstSkinReward : public BaseABTest {
public:
    bool IsFirstSkinRewardEnabled() const { return Current().GetBoolParameter("aBTFSR"); }

private:
    void FillDefaults(ABTestParameters& defaults) const override;
};

namespace VqABTestConfigurator {
/// Adds all of the above. Either manager may be none.
void SetupAvailableAbTests(ABTestManager& manager, GadgetsManager* gadgets, SpecialEventsManager* specialEvents);
}

}
