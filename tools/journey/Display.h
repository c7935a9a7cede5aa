#pragma once

#include <string>

#include "engine/values/Json.h"

/// The phone's display: its shape, and what covers parts of it.
namespace Journey::Display {

/// A device with the members of the device file `displayFile` laid over its own, and the events of both.
Engine::Json Mount(const Engine::Json& device, const std::string& displayFile);

/// Writes the last frame as a PNG, with the notch, the home indicator and the banner painted where a phone has them.
void SavePicture(const std::string& path);

}
