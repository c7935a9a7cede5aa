#pragma once

namespace Brenvik::Velmora {

/// How the player goes on after a crash.
enum class ObtainmentType : int { Free, Video, Purchase };

/// The offer with which the save-me state is entered.
struct SaveMeData {
    bool showWatchVideo = false;
    int price = 0;        // in tokens
    bool isDebug = false; // the pop-up only shows itself
};

}
