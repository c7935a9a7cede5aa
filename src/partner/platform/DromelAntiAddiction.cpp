/*
 * Puts two requests to the Android activity and turns an exception from either into a log entry
 * and an ordinary result.
 */
#include "partner/platform/DromelAntiAddiction.h"

#include "engine/values/Format.h"
#include "monetisation/channel/AndroidManager.h"
#include "monetisation/channel/DMDebug.h"

namespace Dromel {

bool DromelAntiAddiction::CallNativeAntiAddiction() {
    DMDebug::Log("进入CallAntiAddiction===");
    try {
        // The assignment is skipped if the call throws, so the answer of the last successful call
        // stays, or false if there was none.
        canShowAntiAddictionDialog = AndroidManager::Instance().ActivityCall<bool>("isPlayedTimerEnd");
        DMDebug::Log("调用isPlayedTimerEnd===start");
    } catch (const std::exception& error) {
        DMDebug::LogError(std::string("调用isPlayedTimerEnd出错===") + error.what());
    }
    DMDebug::Log(Engine::Format("已经调用过isPlayedTimerEnd并返回true===canShowAntiAddictionDialog==={0}",
                                canShowAntiAddictionDialog));
    return canShowAntiAddictionDialog;
}

bool DromelAntiAddiction::CallNativeShowIDCardView() {
    DMDebug::Log("CallNativeShowIDCardView===");
    bool isShown = false;
    try {
        AndroidManager::Instance().ActivityCall("showIDCardView");
        // Reached only if the call didn't throw. True thus means that the request was made, not
        // that the player has entered anything.
        isShown = true;
        DMDebug::Log("调用showIDCardView===start");
    } catch (const std::exception& error) {
        DMDebug::LogError(std::string("调用showIDCardView出错===") + error.what());
    }
    DMDebug::Log("已经调用过showIDCardView===end");
    return isShown;
}

}
