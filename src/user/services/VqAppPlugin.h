#pragma once

#include "core/platform/AppPlugin.h"

namespace Brenvik::Velmora {

class VqAppPlugin : public AppPlugin {
public:
    static constexpr const char* Tag = "VqAppPlugin";

    /// The phone closes the app, perhaps after an advert.
    static void Quit();
    /// Only logs an error: this platform can't send such a mail.
    static void SendEmailWithLatestException(const std::string& recipientEmail, const std::string& subject,
                                             const std::string& body, const std::vector<std::string>& attachmentPaths);
    static void Register();
};

}
