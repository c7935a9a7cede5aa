/*
 * Collects the newest log files and a description of the app and device, and hands them to a mail
 * plugin. Both public ways to send first need `CanSend`, which wants a recipient and a phone with
 * mail. `TrySendLogsForException` compares the time of the crash file with a stored one and then
 * goes through `SendLogs` too.
 */
#include "user/services/DebugSettingsController.h"

#include "core/logging/FileLogger.h"
#include "core/prefs/UserPrefs.h"
#include "core/services/EmailPlugin.h"
#include "core/util/BuildConfig.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/values/Format.h"
#include "user/services/VqAppPlugin.h"

namespace Brenvik::Velmora {

// Built at the first call; the language makes that first construction happen once even when
// threads race for it.
DebugSettingsController& DebugSettingsController::Instance() {
    static DebugSettingsController instance;
    return instance;
}

bool DebugSettingsController::ShowsControls() const { return !BuildConfig::IsRelease() && !hidesControls; }

bool DebugSettingsController::CanSend() const { return !logsRecipientEmail.empty() && emailPlugin->CanSendEmail(); }

std::vector<std::string> DebugSettingsController::GetLogPaths(int lastNLogs) {
    const std::vector<std::string>& all = FileLogger::LogPaths();
    // Clamping keeps the reverse iterators inside the list: asking for 3 of 2 logs returns 2, and
    // a negative number returns none.
    const auto count = std::clamp<ptrdiff_t>(lastNLogs, 0, std::ssize(all));
    return {all.rbegin(), all.rbegin() + count};
}

void DebugSettingsController::SendLogs(bool forException) {
    constexpr int MailedLogs = 3;
    if (!CanSend()) return;
    // The paths are copied before the logger restarts, so a change that the restart makes to its
    // list doesn't alter what is attached.
    const std::vector<std::string> paths = GetLogPaths(MailedLogs);
    FileLogger::Stop();
    FileLogger::Start();

    const std::string platform = AppPlugin::Platform();
    const std::string version = AppPlugin::AppVersion();
    const auto& device = Engine::DeviceFacts::Get();
    const std::string subject = Engine::Format("(Vq) Log: {0}\n AppBuild: {1}\n\n", platform, version);
    const std::string body = Engine::Format("Platform: {0}\nAppBuild: {1}\nDevice/OS: {2}/{3}\nUiD: {4}\n\n"
                                            "Please tell us what you did before the problem occured!",
                                            platform, version, device.model, device.system, AppPlugin::Uid());
    if (forException)
        VqAppPlugin::SendEmailWithLatestException(logsRecipientEmail, subject, body, paths);
    else
        emailPlugin->StartSendingLogsViaEmail(logsRecipientEmail, subject, body, paths);
}

void DebugSettingsController::TrySendLogsForException() {
    const auto crashTime = Engine::Files::WrittenAt(CrashFile);
    // Leaving before the timestamp is stored is what lets a crash file wait until mail becomes
    // possible.
    if (!crashTime || !CanSend()) return;
    // The default is the smallest number, so without a stored time any crash file counts as new. A
    // file with exactly the stored time has been handled already.
    const int64_t mailed = UserPrefs::GetLong(QuitForExceptionTimestampPref, std::numeric_limits<int64_t>::min());
    if (crashTime->UnixMilliseconds() <= mailed) return;
    UserPrefs::SetLong(QuitForExceptionTimestampPref, crashTime->UnixMilliseconds());
    UserPrefs::Save();
    SendLogs(true);
}

}
