#pragma once

#include "events/common/ScrollerCellData.h"
#include "events/tokens/TokenEventConfig.h"

namespace Brenvik::Velmora {

/// The `scrollerType` of a row, which is also the place of its template in the list of templates.
enum class TokenRowType : int { Header, Timer, Deals, GetMore, Video, Offset, DoubleUp };

struct DealCellData {
    std::shared_ptr<SeasonalTokenEvent::Deal> deal;
    bool checkmarkActive = false; // the player has the whole skin
    bool exclamationMarkActive = false;
};

/// The deals as the screen groups them.
struct DealSegments {
    Engine::List<DealCellData> top;
    Engine::List<DealCellData> bottom; // those that sell seasonal tokens
    bool hasVideo = false;
};

struct OffsetRowData : ScrollerCellData {
    float height = 0;
};

struct DoubleRowData : ScrollerCellData {
    Engine::List<DealCellData> cellsDealData; // one or two
    std::optional<ColorPairData> priceColors; // of the titles and their outlines
    Engine::Vector2 spriteOffset{0};
};

struct TextRowData : ScrollerCellData {
    std::optional<ColorPairData> textColor;
    std::string localizerText; // a key
};

struct VideoRowData : ScrollerCellData {
    bool videoAvailable = false;
};

struct DoubleUpData : ScrollerCellData {
    std::optional<ColorPairData> titleColor, descriptionColor, multiplierIconColor;
    Engine::TimeSpan doubleUpStartTime, doubleUpEndTime; // times of day
};

}
