/*
 * Runs a reader over each entry of a list and keeps one bad entry from ending the loop.
 */
#include "core/util/Entries.h"

#include "engine/base/Log.h"
#include "engine/values/Format.h"

namespace Brenvik {

using namespace Engine;

int ForEachEntry(const Json& list, std::string_view what, const std::function<void(const Json& entry)>& read) {
    int index = 0, leftOut = 0;
    for (const Json& entry : list.Items()) {
        // Only std::exception is caught; anything else thrown ends the whole reading.
        try {
            read(entry);
        } catch (const std::exception& error) {
            Log::Warning(Format("{0}: entry {1} is left out: {2}", what, index, error.what()));
            ++leftOut;
        }
        // Failed entries count too, so the logged index is the position in the list.
        ++index;
    }
    return leftOut;
}

}
