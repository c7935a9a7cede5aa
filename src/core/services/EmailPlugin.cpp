/*
 * Hands e-mails to the Android activity and reports back when one was sent. Requests leave by
 * method name through AndroidPluginManager, and the reply arrives under the name bound in
 * Register. The start methods return nothing, so a caller who wants the outcome has to listen to
 * `onEmailSent`.
 */
#include "core/services/EmailPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "engine/registry/Class.h"

namespace Brenvik {

bool EmailPlugin::CanSendEmail() { return AndroidPluginManager::Instance().ActivityCall<bool>("canSendEmail"); }

void EmailPlugin::StartSendingEmail(const std::string& recipientEmail, const std::string& subject,
                                    const std::string& body, const std::vector<std::string>& attachmentPaths) {
    // Arguments go by position, so their order is part of the agreement with the Android method.
    AndroidPluginManager::Instance().ActivityCall("startSendingEmail",
                                                  {recipientEmail, subject, body, attachmentPaths});
}

void EmailPlugin::StartSendingLogsViaEmail(const std::string& recipientEmail, const std::string& subject,
                                           const std::string& body, const std::vector<std::string>& attachmentPaths) {
    AndroidPluginManager::Instance().ActivityCall("startSendingLogsViaEmail",
                                                  {recipientEmail, subject, body, attachmentPaths});
}

void EmailPlugin::OnEmailSent(const std::string& completionId) { onEmailSent(completionId); }

void EmailPlugin::Register() {
    // The bound name begins with an underscore, unlike the C++ method.
    Engine::Class<EmailPlugin, Engine::Component>("EmailPlugin").Call("_OnEmailSent", &EmailPlugin::OnEmailSent);
}

}
