#pragma once

#include "user/experiments/ABTestManager.h"
#include "user/experiments/ABTests.h"

namespace Brenvik::Velmora {

/// Decides whether the play button draws attention: only until its first press, and only if the experiment says so.
class HomeStateGoButtonAttentionDriverController {
public:
    void Init(ABTestManager& manager) { abTestManager = &manager; }
    bool IsGoButtonLightningEnabled() const { return isFirstRunInSession && Test().AreGoButtonVfxEnabled(); }
    bool IsGoButtonNotificationEnabled() const { return isFirstRunInSession && Test().IsExclamationMarkEnabled(); }
    void OnGoButtonClicked() { isFirstRunInSession = false; }

private:
    const ABTestCallToActionGoButton& Test() const { return abTestManager->GetAbTest<ABTestCallToActionGoButton>(); }

    Engine::Wired<ABTestManager> abTestManager;
    bool isFirstRunInSession = true;
};

}
