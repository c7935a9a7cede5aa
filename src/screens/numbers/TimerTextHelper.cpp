/*
 * Turns the time left into text, in a format that depends on the largest unit still in it.
 */
#include "screens/numbers/TimerTextHelper.h"

#include "core/localisation/L10n.h"
#include "engine/values/Format.h"

namespace Brenvik::Velmora {

std::string TimerTextHelper::GetFormattedTimerText(Engine::TimeSpan left) {
    if (left.ticks <= 0) return {};
    if (left.Days() > 0) return GetDaysText(left.Days());
    if (left.Hours() > 0) return Engine::Format("{0:D2}:{1:D2}:{2:D2}", left.Hours(), left.Minutes(), left.Seconds());
    return Engine::Format("{0:D2}:{1:D2}", left.Minutes(), left.Seconds());
}

// With 1 day and 3 hours left, the text gets 2.
std::string TimerTextHelper::GetDaysText(int days) { return L10n::GetText("time.days", days + 1); }

}
