#pragma once

namespace Brenvik::Velmora {

/// What the game tells the music machine. Content knows the values by name and by number.
enum class MusicState : int {
    Ignore = -1,
    None,
    Hub,
    BuilderBad,
    BuilderGood,
    Run,
    Outro,
    StopAll,
    Rooftop,
    BossMusic,
    BossQte,
    BossWin,
    Portal,
    HubIntro,
    Go,
    GoIntro,
    Gadget
};

}
