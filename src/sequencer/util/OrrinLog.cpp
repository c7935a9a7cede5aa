/*
 * Filters a line by level, formats it only if someone will get it, and hands it to the callback or
 * else to the game's log.
 */
#include "sequencer/util/OrrinLog.h"

#include "core/logging/KvLog.h"

namespace Pentaro::Orrin::Internal {

void OrrinLog::Log(ELogLevel level, std::string_view tag, std::string_view format,
                   std::initializer_list<Engine::FormatArgument> arguments) {
    if (level < Level) return;
    if (!LogCallback && level < ELogLevel::ERROR) return;
    std::string text = Engine::Format(format, arguments);
    // The game's log gets the finished text as an argument, so braces in it aren't read as
    // placeholders.
    if (LogCallback)
        LogCallback(text, level);
    else
        Brenvik::KvLog::ErrorT(tag, "{0}", text);
}

}
