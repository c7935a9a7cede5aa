#pragma once

namespace Engine {

/// Registers the classes of the interface and puts it into the frame.
void RegisterInterface();

}
