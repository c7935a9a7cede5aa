#pragma once

#include "news/NewsManager.h"

namespace Brenvik::Velmora {

/// News that open by themselves, once for each time that the phone has them ready.
class AutoNewsManager : public NewsManager {
public:
    /// The phone is still fetching some.
    bool IsNewsPending() const { return isNewsPending; }
    void Init() override;
    void OpenNews() override;

private:
    void OnAutoNewsReady();
    void OnAutoNewsPending();

    bool isNewsPending = false;
};

}
