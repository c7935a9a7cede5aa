#pragma once

namespace Pentaro::Orrin {

/// Registers the classes that sequences consist of, after those of the layers below. The second call does nothing.
void RegisterSequencer();

}
