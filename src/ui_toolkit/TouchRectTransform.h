#pragma once

#include "engine/interface/Graphic.h"

namespace Brenvik {

/// Shows nothing and catches touches in its whole rectangle; scroll views switch it to take touches or refuse them.
class TouchRectTransform : public Engine::TouchArea {};

}
