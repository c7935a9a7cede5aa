#pragma once

#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/Device.h"

namespace Brenvik {

/// The game's bridge to the phone's native side: named calls on the activity, and on the service objects that its
/// getters hand out. Messages come back by name to the plug-in components, see docs/device.md.
///
///     AndroidPluginManager::Instance().ActivityCall("openUrl", {address});
///     bool there = AndroidPluginManager::Instance().CallAnActivityRef<bool>("getGameCenter", "isAvailable");
class AndroidPluginManager {
public:
    /// The type of each argument decides what arrives: a flag, an int (enumerations too), a long, a float, a text or a
    /// list of texts.
    using Arguments = std::vector<Engine::NativeValue>;
    static inline const Arguments EmptyArray;

    static AndroidPluginManager& Instance();
    /// The next call meets the native side anew. For tests, which set their own.
    static void Forget();

    /// `T` is the result's type: bool, int, int64_t, std::string (no answer reads as ""), or
    /// std::optional<std::string>. An answer of another type throws InvalidCastError.
    template <class T = void> T ActivityCall(std::string_view method, const Arguments& arguments = EmptyArray) {
        return Result<T>(activity.Call({}, method, arguments), method);
    }
    /// The service object is asked for once; a getter that gives none throws.
    template <class T = void>
    T CallAnActivityRef(std::string_view getter, std::string_view method, const Arguments& arguments = EmptyArray) {
        Find(getter);
        return Result<T>(activity.Call(getter, method, arguments), method);
    }

private:
    explicit AndroidPluginManager(Engine::NativeSide& activity) : activity(activity) {}
    void Find(std::string_view getter);
    [[noreturn]] static void ThrowWrongAnswer(std::string_view method);

    template <class T> static T Result(Engine::NativeValue&& answer, std::string_view method) {
        if constexpr (std::is_void_v<T>) {
            return;
        } else {
            constexpr bool isText = std::is_same_v<T, std::string> || std::is_same_v<T, std::optional<std::string>>;
            using Native = std::conditional_t<isText, std::string, T>;
            if (auto* value = std::get_if<Native>(&answer)) return std::move(*value);
            if (isText && std::holds_alternative<std::monostate>(answer)) return T{};
            ThrowWrongAnswer(method);
        }
    }

    static std::unique_ptr<AndroidPluginManager> instance;
    Engine::NativeSide& activity;
    std::set<std::string, std::less<>> services; // those that the activity's getters gave
};

/// Messages carry flags as text: true is exactly "true".
inline bool IsTrue(const std::string& text) { return text == "true"; }

}
