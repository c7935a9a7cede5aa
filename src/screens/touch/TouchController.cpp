#include "screens/touch/TouchController.h"

#include "engine/registry/Class.h"
#include "engine/values/Format.h"

namespace Brenvik::Velmora {

using namespace Engine;

std::string TouchWrapper::ToString() const {
    constexpr const char* phases[] = {"Began", "Moved", "Stationary", "Ended", "Canceled"};
    return Format("[TouchWrapper: DeltaTime={0}, FingerId={1}, Phase={2}, Position={3}]", deltaTime, fingerId,
                  phases[static_cast<int>(phase)], Format("({0}, {1}, {2})", position.x, position.y, position.z));
}

void TouchController::Register() { Class<TouchController, Component>("TouchController"); }

}
