#pragma once

#include <map>
#include <string>

#include "monetisation/channel/PartnerContext.h"

namespace Dromel {

class IDromelData;

enum class DataActivity : int {
    NO,
    VideoReward,
    NativeAD,
    DoubleActivity,
    GameConfig,
    WechatDialog,
    DragonBoatFestival,
    SummerPuzzle,
    SummerScratch
};

struct DromelCenterData {
    DataActivity kind = DataActivity::NO;
    IDromelData* dromelData = nullptr; // a singleton; none until the activity has come
};

/// Knows which record reads the activity of which key.
class DromelCenterDataInit : public DromelSingleton<DromelCenterDataInit> {
public:
    /// Adds the keys that are missing.
    void Init();
    /// Has the key's record read its activity. Does nothing for a key without a record.
    void InitCenterData(const std::string& key);
    bool HaveCenterData(const std::string& key) const;

private:
    std::map<std::string, DromelCenterData> dataDics;
};

}
