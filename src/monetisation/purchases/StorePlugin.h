#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class AbstractStoreManager;

/// The phone's side of the store.
class StorePlugin : public Engine::Component {
public:
    Engine::Wired<AbstractStoreManager> storeManager;

    static bool IsStoreAvailable();
    /// Whether the player has ever bought anything.
    static bool IsPaidUser();
    void StartLoadingStoreData(const std::vector<std::string>& iapIds);
    /// An empty text reaches the phone as none.
    void StartBuying(const std::string& iapId, const std::string& typeId, const std::string& configuration);
    void ConfirmPurchaseProcessed(const std::string& iapId, const std::string& receiptData);
    void StartRestoring() {} // this platform's store restores by itself

    static void Register();

private:
    void OnStoreDataLoad(const std::string& text);
    void OnBuyComplete(const std::string& text);
    void OnBuyFail(const std::string& text);
};

}
