#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/device/Device.h"

namespace Brenvik::Velmora {

/// One call that the game makes to the phone's native side, and how the stand-in answers it by itself.
struct NativeCall {
    const char* service; // the getter of the object that takes it; "" for the activity
    const char* method;
    const char* arguments;    // kinds, as in "text, int": flag, int, long, float, text (or none), texts
    const char* result;       // a kind, or "" for nothing
    const char* answer = "";  // as text: "true", "2", "en"
    const char* follows = ""; // an event as in a device file: what the phone does on a later frame

    std::string Name() const; // "openUrl", "getAdManager.showRewardedAd"
};

/// A message that the phone sends, and the scene object whose component takes it.
struct NativeMessageName {
    const char* method;
    const char* object; // "" when no object is known by name
};

std::span<const NativeCall> AllNativeCalls();

/// The one with these argument kinds; none when the call is unknown or takes others.
const NativeCall* FindNativeCall(std::string_view service, std::string_view method,
                                 std::span<const Engine::NativeValue> arguments);
/// The call of that full name ("getAdManager.showRewardedAd"); the first one if there are several forms.
const NativeCall* FindNativeCall(std::string_view name);
const NativeMessageName* FindNativeMessage(std::string_view method);

/// "text, int": the kinds of these arguments.
std::string KindsOf(std::span<const Engine::NativeValue> arguments);

}
