/*
 * Declares the component that starts e-mails on the phone and tells its listeners when one was
 * sent.
 */
#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"

namespace Brenvik {

/// The phone's own e-mail composer.
class EmailPlugin : public Engine::Component {
public:
    Engine::CallbackList<const std::string&> onEmailSent; // takes the completion's id

    bool CanSendEmail();
    void StartSendingEmail(const std::string& recipientEmail, const std::string& subject, const std::string& body,
                           const std::vector<std::string>& attachmentPaths);
    void StartSendingLogsViaEmail(const std::string& recipientEmail, const std::string& subject,
                                  const std::string& body, const std::vector<std::string>& attachmentPaths);

    // Binds the private OnEmailSent to a name; calls by that name can reach it only once this has
    // run.
    static void Register();

private:
    void OnEmailSent(const std::string& completionId);
};

}
