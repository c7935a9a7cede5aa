#pragma once

namespace Brenvik {

/// Registers every class of this folder. A second call does nothing.
void RegisterUiToolkit();

}
