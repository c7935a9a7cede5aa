#pragma once

#include "economy/boxes/BoxType.h"
#include "economy/boxes/tables/BoxRewardConfig.h"

namespace Engine {
class Json;
}

namespace Brenvik::Velmora {

struct BoxesParametersConfig {
    int freeBoxTimeToReceive = 0; // minutes
    int raccoonBoxTimeToOpen = 0; // minutes
    int raccoonBoxPrice = 0;      // coins
    int premiumBoxPrice = 0;      // tokens
    int openNowPrice = 0;         // tokens, for the whole cracking time
    int raccoonsPerBox = 0;
    int maxFreeBoxes = 0;
    int raccoonBoxInBetweenVideo = 0; // boxes to open between two that a video pays for

    /// Takes what the remote configuration's object says. A parameter that is missing stays as it is, and so does one
    /// that is no whole number in its range, which is logged.
    void Read(const Engine::Json& remote);
};

/// The parameters of the boxes, and the table of each kind.
struct BoxesManagerConfig {
    BoxesParametersConfig boxesParametersConfig;
    BoxRewardConfig freeBoxRewardConfig, raccoonBoxRewardConfig, premiumBoxRewardConfig, gadgetBoxRewardConfig;

    void Init();
    /// Throws ArgumentError for a type that is no box.
    BoxRewardConfig& GetRewardConfig(BoxType type);

    static void Register();
};

}
