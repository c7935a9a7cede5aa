#pragma once

#include <memory>
#include <span>
#include <string>
#include <variant>
#include <vector>

namespace Engine {

/// An argument or result of a call to the phone's native side; the type decides what arrives there.
/// None stands for a missing text.
using NativeValue = std::variant<std::monostate, bool, int32_t, int64_t, float, std::string, std::vector<std::string>>;

/// The phone's native side, behind the game's bridge: an activity with named calls, and service objects that its
/// getters hand out. Results come at once, everything else as a message on a later frame. Calls may come from workers.
/// NativeCalls.h lists what can be called, and what is sent.
class NativeSide {
public:
    virtual ~NativeSide() = default;

    /// `service` is the getter's name ("getAdManager"), or empty for the activity itself.
    virtual NativeValue Call(std::string_view service, std::string_view method,
                             std::span<const NativeValue> arguments) = 0;
    /// Whether that getter gives an object.
    virtual bool HasService(std::string_view getter) = 0;
    /// Step 1 of a frame, before messages are handed over.
    virtual void EachFrame() {}

    /// The one of this process. The program sets it first of all, since it may empty the data folder; tests set their
    /// own. Messages that the last one sent are dropped.
    static NativeSide& Current();
    static void Set(std::shared_ptr<NativeSide> side);

    /// Calls a method with one text on the components of the scene object with that name, in the next frame's step 1.
    /// A missing object or method is a line in the log.
    static void Send(std::string object, std::string method, std::string text);
};

/// Facts that the platform tells without the bridge.
namespace DeviceFacts {

struct Facts {
    int width = 540, height = 960; // pixels
    float dotsPerInch = 0;         // 0: unknown
    int orientation = 1;           // 1 portrait, 2 upside down, 3 landscape left, 4 landscape right
    int processorCount = 8, processorMegahertz = 2000;
    int systemMemory = 4096, graphicsMemory = 1024; // MB
    std::string model = "desktop", system = "linux", graphicsName;
    bool graphicsMultithreaded = false;
    int shaderLevel = 30, largestTexture = 4096;
    bool hasEtc2 = true, hasAstc = false;
};
const Facts& Get();
void Set(Facts facts);

struct Memory {
    int64_t reserved = 0, allocated = 0, unused = 0, driver = 0; // bytes
};
Memory MemoryInUse();

}

}
