#pragma once

#include "engine/objects/Ref.h"

namespace Brenvik {
class AppPlugin;
class EmailPlugin;
}

namespace Brenvik::Velmora {

/// Mails the logs to the makers, and knows whether debug controls show. One serves the whole process.
class DebugSettingsController {
public:
    static constexpr const char* CrashFile = "stacktrace_email.log"; // in the data folder; the phone writes it
    static constexpr const char* QuitForExceptionTimestampPref = "QuitForExceptionTimestamp";

    static DebugSettingsController& Instance();

    bool showDebugSetting = false;
    bool hidesControls = false; // for scripted play, which wants a development build's checks and a player's screens
    std::string logsRecipientEmail;
    Engine::Wired<AppPlugin> appPlugin; // nobody asks it yet
    Engine::Wired<EmailPlugin> emailPlugin;

    /// Never in a release build.
    bool ShowsControls() const;

    /// Does nothing without a recipient, or on a phone that can't send mail.
    void SendLogs(bool forException);
    /// Mails the logs once for each crash file. One that can't be mailed now waits for the next time.
    void TrySendLogsForException();
    /// The newest first.
    static std::vector<std::string> GetLogPaths(int lastNLogs);

private:
    bool CanSend() const;
};

}
