#pragma once

#include <memory>

#include "engine/interface/controls/ListCell.h"
#include "monetisation/gates/GdprConsentProvider.h"

namespace Brenvik::Velmora {

class VqGameStateManager;

struct AdProviderScrollerData {
    std::shared_ptr<GdprConsentProvider> provider;
};

/// Not built yet: a row of the list of advertisers, with a tick.
class AdProviderCellView : public Engine::ListCell {
public:
    void SetData([[maybe_unused]] const AdProviderScrollerData& data, [[maybe_unused]] VqGameStateManager& manager) {}
    void CheckElement([[maybe_unused]] bool accepted) {}

    static void Register();
};

}
