#pragma once

#include <memory>

#include "engine/objects/Object.h"
#include "engine/values/DateTime.h"
#include "events/common/ColorPairData.h"

namespace Brenvik {
class CachedImage;
}

namespace Brenvik::Velmora {

class VqGameStateManager;

/// One row of an event's list.
struct ScrollerCellData {
    Engine::Wired<VqGameStateManager> vqGameStateManager;
    int scrollerType = 0; // chooses the template; each screen has its own numbers
    int cellSize = 0;     // the height

    virtual ~ScrollerCellData() = default;
};

// The rows that both events have.

struct HeaderRowData : ScrollerCellData {
    std::shared_ptr<CachedImage> headerTexture;
};

struct TimerRowData : ScrollerCellData {
    Engine::DateTime time; // the end, by the wall clock
    std::optional<ColorPairData> textColor;
};

struct LabelsRowData : ScrollerCellData {};

}
