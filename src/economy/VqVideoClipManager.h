#pragma once

#include "monetisation/VideoClipManager.h"

namespace Brenvik::Velmora {

/// Not built yet: knows who waits for the result of a video.
class VqVideoClipManager : public VideoClipManager {
public:
    virtual bool ExistsVideoCompletionCallback() const { return false; }
    virtual void ForceVideoCompletionCallbackCall([[maybe_unused]] AdResult adResult) {}
};

}
