#include "engine/registry/Registry.h"

#include "engine/registry/Class.h"

namespace Engine {

// Not complete yet: the registry's builder replaces this file.
const Type& Type::Of(const Object&) { throw NotImplementedError("no types yet"); }

}
