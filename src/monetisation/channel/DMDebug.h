#pragma once

#include <string>

#include "engine/base/Log.h"

/// The partner edition's lines in the engine's log.
namespace Dromel::DMDebug {

inline void Log(const std::string& message) { Engine::Log::Info("DMLOG======" + message); }
inline void LogColor(const std::string& message) {
    Engine::Log::Info("-><color=#00EEEE>DMLOG======" + message + "</color>");
}
/// Counts as an error in the report, and so fails a journey.
inline void LogError(const std::string& message) { Engine::Log::Error("DMLOG======" + message); }
inline void LogErrorException(const std::string& message) { LogError(message); }

}
