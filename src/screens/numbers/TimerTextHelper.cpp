#include "screens/numbers/TimerTextHelper.h"

#include "core/localisation/L10n.h"
#include "engine/values/Format.h"

namespace Brenvik::Velmora {

std::string TimerTextHelper::GetFormattedTimerText(Engine::TimeSpan left) {
    if (left.ticks <= 0) return {};
    const int wholeDays = Engine::TimeSpan{left.ticks - 1}.Days(); // just 24 hours are one day
    if (wholeDays > 0 || left.Days() > 0) return GetDaysText(wholeDays);
    if (left.Hours() > 0) return Engine::Format("{0:D2}:{1:D2}:{2:D2}", left.Hours(), left.Minutes(), left.Seconds());
    return Engine::Format("{0:D2}:{1:D2}", left.Minutes(), left.Seconds());
}

std::string TimerTextHelper::GetDaysText(int days) { return L10n::GetText("time.days", days + 1); }

}
