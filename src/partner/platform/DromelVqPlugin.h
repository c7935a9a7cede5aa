#pragma once

#include "partner/platform/DromelPluginBase.h"

namespace Dromel {

/// The game's plug-in: it passes analytics on and knows the root of the dialogs.
class DromelVqPlugin : public DromelPluginBase {
public:
    /// Throws if the game has no root or no tracking manager.
    void AddKvBQEvents(const KvBQEvent& event) override;
    DromelCommonMain* GetDromelCommonMain() const override;
};

}
