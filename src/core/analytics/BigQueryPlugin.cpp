/*
 * Forwards events and upload requests to methods of the Android activity, logging each call first
 * at verbose level.
 */
#include "core/analytics/BigQueryPlugin.h"

#include "core/analytics/BigQueryLogger.h"
#include "core/platform/AndroidPluginManager.h"
#include "engine/values/Format.h"

namespace Brenvik {

namespace {

constexpr const char* BigQueryPluginTag = "BigQueryPlugin";

}

void BigQueryPlugin::AddEvent(const std::string& data) {
    BigQueryLogger::Verbose(BigQueryPluginTag, "AddEvent(" + data + ")");
    // The activity's method is found by this text, so the name and the arguments must agree with
    // the native side.
    AndroidPluginManager::Instance().ActivityCall("addBqEvent", {data});
}

void BigQueryPlugin::SendEventsToBackend(bool forceNotEnough, bool forceNoGrid) {
    BigQueryLogger::Verbose(
        BigQueryPluginTag,
        Engine::Format("SendEventsToBackend(forceNotEnough={0}, forceNoGrid={1})", forceNotEnough, forceNoGrid));
    AndroidPluginManager::Instance().ActivityCall("sendBqEventsToBackend", {forceNotEnough, forceNoGrid});
}

}
