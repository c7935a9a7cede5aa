#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/values/Json.h"
#include "monetisation/promotions/PromoCampaign.h"

namespace Brenvik {

/// None without an id, a target or a picture.
std::optional<PromoRecord> ReadPromoRecord(const Engine::Json& node);
Engine::Json WritePromoRecord(const PromoRecord& record);

/// Reads and writes campaigns of one kind. The remote configuration and the stored file have the same form.
template <class T> class PromoUnmarshaller {
public:
    virtual ~PromoUnmarshaller() = default;

    /// Skips what `Unmarshal` refuses. A single record counts as a list of one.
    std::vector<std::shared_ptr<T>> UnmarshalCampaigns(const Engine::Json& list, const std::string& cachePath) const {
        std::vector<std::shared_ptr<T>> campaigns;
        for (const Engine::Json& node : list.Items())
            if (auto campaign = Unmarshal(node, cachePath)) campaigns.push_back(std::move(campaign));
        return campaigns;
    }

    std::shared_ptr<T> Unmarshal(const Engine::Json& node, const std::string& cachePath) const {
        const std::optional<PromoRecord> record = ReadPromoRecord(node);
        if (!record) return nullptr;
        std::shared_ptr<T> campaign = UnmarshalAdditional(node);
        campaign->Init(*record, cachePath);
        return campaign;
    }

    Engine::Json MarshalCampaign(const T& campaign) const {
        return MarshalAdditional(WritePromoRecord(campaign), campaign);
    }

protected:
    /// Makes the campaign and reads the keys of its kind.
    virtual std::shared_ptr<T> UnmarshalAdditional(const Engine::Json& node) const = 0;
    virtual Engine::Json MarshalAdditional(Engine::Json node, const T&) const { return node; }
};

}
