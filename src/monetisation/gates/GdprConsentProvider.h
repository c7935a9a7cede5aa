#pragma once

#include <string>

namespace Brenvik::Velmora {

/// An advertiser that asks for consent.
struct GdprConsentProvider {
    std::string id, name;
    bool isAccepted = false;
};

}
