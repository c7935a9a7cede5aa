#pragma once

#include <memory>

#include "news/NewsManager.h"

namespace Brenvik::Velmora {

class ManualNewsButtonHandler;

/// News that the player opens with a button.
class ManualNewsManager : public NewsManager {
public:
    void Init() override;
    void OpenNews() override;
    /// The same one for as long as the phone names the same picture, and none while it names none.
    std::shared_ptr<ManualNewsButtonHandler> GetButtonHandler();

private:
    void OnManualNewsReady();

    std::shared_ptr<ManualNewsButtonHandler> currentButtonHandler;
};

}
