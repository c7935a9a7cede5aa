#pragma once

#include <map>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "core/platform/AndroidPluginManager.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "desktop/NativeCalls.h"
#include "engine/values/Format.h"

/// A native side that answers as a test tells it to, and notes what it was asked. A call that phones don't know, or
/// with arguments of other types, throws.
///
///     FakePhone& phone = FakePhone::Install({{"getUserAgentName", "velmora"}, {"getGameCenter.isAvailable", true}});
///     EXPECT_THAT(phone.Calls(), ElementsAre("getUserAgentName()"));
class FakePhone : public Engine::NativeSide {
public:
    using Answers = std::map<std::string, Engine::NativeValue, std::less<>>;

    /// In place of the last one; what the game knows of that is forgotten.
    static FakePhone& Install(Answers answers = {}) {
        auto phone = std::make_shared<FakePhone>();
        phone->answers = std::move(answers);
        Engine::NativeSide::Set(phone);
        Brenvik::AndroidPluginManager::Forget();
        Brenvik::AppPlugin::ForgetFacts();
        Brenvik::BuildStore::cachedGroup.reset();
        return *phone;
    }

    Engine::NativeValue Call(std::string_view service, std::string_view method,
                             std::span<const Engine::NativeValue> arguments) override {
        std::string name = service.empty() ? std::string(method) : std::string(service) + "." + std::string(method);
        std::string text = name;
        for (auto& argument : arguments) text += (&argument == arguments.data() ? "(" : ", ") + TextOf(argument);
        Note(text + (arguments.empty() ? "()" : ")"));

        auto* known = Brenvik::Velmora::FindNativeCall(service, method, arguments);
        if (!known)
            throw Engine::ArgumentError("phones know no " + name + "(" + Brenvik::Velmora::KindsOf(arguments) + ")");
        if (auto answer = answers.find(name); answer != answers.end()) return answer->second;
        const std::string_view result = known->result;
        if (result == "flag") return false;
        if (result == "int") return 0;
        if (result == "long") return int64_t(0);
        return {};
    }
    bool HasService(std::string_view getter) override {
        Note(std::string(getter) + "()");
        return !missingServices.contains(getter);
    }

    /// Since the last time, as "setSplashProgress(0.5)".
    std::vector<std::string> Calls() {
        std::lock_guard guard(lock);
        return std::exchange(calls, {});
    }

    Answers answers;
    std::set<std::string, std::less<>> missingServices;

private:
    static std::string TextOf(const Engine::NativeValue& value) {
        return std::visit(
            [](const auto& held) -> std::string {
                using T = std::decay_t<decltype(held)>;
                if constexpr (std::is_same_v<T, bool>)
                    return held ? "true" : "false";
                else if constexpr (std::is_same_v<T, std::string>)
                    return held;
                else if constexpr (std::is_arithmetic_v<T>)
                    return Engine::FormatArgument(held).ToText();
                else
                    return "?";
            },
            value);
    }
    void Note(std::string call) {
        std::lock_guard guard(lock);
        calls.push_back(std::move(call));
    }

    std::mutex lock;
    std::vector<std::string> calls;
};
