#pragma once

#include <map>

#include "engine/values/Json.h"

namespace Dromel {

/// One entry of the partner's list of activities.
struct DromelActivityData {
    std::string activity_Name;
    std::string activity_Content; // without the tags of paragraphs and line breaks
    bool activity_Enable = false;
    int start_Time = 0, end_Time = 0, down_Time = 0;
    std::string activity_Type; // only plans have one
    Engine::Json params_Config;
};

/// Activities by their key.
using ActivityTable = std::map<std::string, DromelActivityData, std::less<>>;

}
