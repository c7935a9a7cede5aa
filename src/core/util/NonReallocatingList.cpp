/*
 * Throws the list's reallocation error from outside the template.
 */
#include "core/util/NonReallocatingList.h"

void Brenvik::ThrowReallocate() { throw ReallocateException("Trying to reallocate list"); }
