#include "economy/boxes/tables/BoxesManagerConfig.h"

#include "engine/base/Log.h"
#include "engine/registry/Class.h"
#include "engine/values/Json.h"
#include "engine/values/Numbers.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BoxesParametersConfig::Read(const Json& remote) {
    const auto read = [&remote](const char* key, int& parameter, int least, int most = INT32_MAX) {
        if (!remote.Has(key)) return;
        const std::optional<int> value = ParseInt(remote[key].AsText());
        if (value && *value >= least && *value <= most)
            parameter = *value;
        else
            Log::Warning(Format("The box parameter {0} is refused: {1}", key, remote[key].ToText()));
    };
    constexpr int Year = 365 * 24 * 60;
    constexpr int MostFreeBoxes = 1000; // those that came due are given one by one
    read("fbT", freeBoxTimeToReceive, 0, Year);
    read("rbOT", raccoonBoxTimeToOpen, 0, Year);
    read("rbP", raccoonBoxPrice, 0);
    read("pbP", premiumBoxPrice, 0);
    read("rbONP", openNowPrice, 0);
    read("rpB", raccoonsPerBox, 1);
    read("fbC", maxFreeBoxes, 0, MostFreeBoxes);
    read("rbB", raccoonBoxInBetweenVideo, 0);
}

void BoxesManagerConfig::Init() {
    for (const BoxType type : AllBoxTypes) GetRewardConfig(type).Init();
}

BoxRewardConfig& BoxesManagerConfig::GetRewardConfig(BoxType type) {
    if (type == BoxType::Free) return freeBoxRewardConfig;
    if (type == BoxType::Raccoon) return raccoonBoxRewardConfig;
    if (type == BoxType::Premium) return premiumBoxRewardConfig;
    if (type == BoxType::Gadget) return gadgetBoxRewardConfig;
    throw ArgumentError("Only boxes have a table of rewards");
}

void BoxesManagerConfig::Register() {
    using Parameters = BoxesParametersConfig;
    RecordClass<Parameters>("BoxesParametersConfig")
        .Field("FreeBoxTimeToReceive", &Parameters::freeBoxTimeToReceive)
        .Field("RaccoonBoxTimeToOpen", &Parameters::raccoonBoxTimeToOpen)
        .Field("RaccoonBoxPrice", &Parameters::raccoonBoxPrice)
        .Field("PremiumBoxPrice", &Parameters::premiumBoxPrice)
        .Field("OpenNowPrice", &Parameters::openNowPrice)
        .Field("RaccoonsPerBox", &Parameters::raccoonsPerBox)
        .Field("MaxFreeBoxes", &Parameters::maxFreeBoxes)
        .Field("RaccoonBoxInBetweenVideo", &Parameters::raccoonBoxInBetweenVideo);
    using This = BoxesManagerConfig;
    RecordClass<This>("BoxesManagerConfig")
        .Field("BoxesParametersConfig", &This::boxesParametersConfig)
        .Field("FreeBoxRewardConfig", &This::freeBoxRewardConfig)
        .Field("RaccoonBoxRewardConfig", &This::raccoonBoxRewardConfig)
        .Field("PremiumBoxRewardConfig", &This::premiumBoxRewardConfig)
        .Field("GadgetBoxRewardConfig", &This::gadgetBoxRewardConfig);
}

}
