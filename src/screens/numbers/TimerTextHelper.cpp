#include "screens/numbers/TimerTextHelper.h"

#include <algorithm>

#include "core/localisation/L10n.h"
#include "engine/values/Format.h"

namespace Brenvik::Velmora {

std::string TimerTextHelper::GetFormattedTimerText(Engine::TimeSpan left) {
    if (left.ticks <= 0) return {};
    if (left.Days() > 0) return GetDaysText(left);
    if (left.Hours() > 0) return Engine::Format("{0:D2}:{1:D2}:{2:D2}", left.Hours(), left.Minutes(), left.Seconds());
    return Engine::Format("{0:D2}:{1:D2}", left.Minutes(), left.Seconds());
}

std::string TimerTextHelper::GetTwoUnitsText(Engine::TimeSpan left) {
    constexpr size_t HoursAndMinutes = 5; // "23:59:59"
    const std::string time = GetFormattedTimerText(left);
    const auto colons = std::ranges::count(time, ':');
    if (colons == 0) return time;
    return colons == 1 ? L10n::GetText("time.minutes", time)
                       : L10n::GetText("time.hours", time.substr(0, HoursAndMinutes));
}

std::string TimerTextHelper::GetDaysText(Engine::TimeSpan left) {
    constexpr int ManyDays = 10;
    if (left.Days() >= ManyDays || left.Hours() == 0) return L10n::GetText("time.days", left.Days());
    return L10n::GetText("time.days_and_hours", left.Days(), left.Hours());
}

}
