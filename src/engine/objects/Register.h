#pragma once

namespace Engine {

/// Registers scene objects, components and transforms.
void RegisterObjects();

}
