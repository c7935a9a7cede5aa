#pragma once

#include "core/util/Assert.h"

/// Broken invariants and bad authored data always throw ArgumentError.
namespace Pentaro::Orrin::OrrinAssert {

using Brenvik::Assert::IsTrue;

}
