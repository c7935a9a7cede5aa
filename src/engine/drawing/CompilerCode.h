#pragma once

namespace Engine {

/// Without a graphics card the driver compiles with LLVM, whose code takes 50 MB once it has run. This hands it back to
/// the system, which reads it from its file again when the driver compiles the next time. Cheap when there is nothing.
void ReleaseCompilerCode();

}
