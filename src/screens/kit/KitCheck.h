#pragma once

namespace Brenvik::Velmora {

/// Teaches the content checker the kit's promises: a button sinks and sounds, and a label's key has a text.
void AddKitChecks();

}
