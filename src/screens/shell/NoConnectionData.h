#pragma once

namespace Brenvik::Velmora {

/// What the player wanted when there was no network: the notice says so.
enum class NoConnectionType : int { Default, IsDebug, IsSpecialEvents, WatchVideo, NoAdAvailable, NotSaved };

struct NoConnectionData {
    NoConnectionType noConnectionType = NoConnectionType::Default;
};

}
