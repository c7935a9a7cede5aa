#pragma once

#include <vector>

#include "characters/roster/SkinPartType.h"
#include "core/config/ConfigListeners.h"
#include "engine/objects/Object.h"
#include "engine/time/Clock.h"
#include "engine/values/Json.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class CharacterManager;
class VqGameStateManager;

/// How the player reached the shop.
enum class DMSkinPartIntoShopType : int { Accidently, Popup, Icon };
enum class DMSkinType : int { Skin, Part };

/// A skin that is sold for skin chips, whole or part by part.
struct DMSkinPartData {
    std::string id;
    DMSkinType type = DMSkinType::Skin;
    int skinPrice = 0;
};

/// The rules of the partner edition's skin chips: where they are earned, how often a day, and what they buy. Days are
/// local. Once the feature is open, it keeps its configuration until the next start.
class DMSkinPartManager : public Engine::Object, public UpdateGridConfigListener {
public:
    static constexpr const char* Tag = "DMSkinPartManager";

    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<VqGameStateManager> gameStateManager;

    // From the remote configuration.
    bool isOpenSkinPart = false;
    int gadgetStartRewardAmount = 1, gadgetPassRewardAmount = 1, firstRcnBoxRewardAmount = 1;
    bool isOpenShopGift = false;
    int shopGiftRewardAmount = 1;
    int shopGiftCdTime = 480; // minutes

    // The result of a run raises these.
    bool isCanPopLookState = false;
    bool shopIconState = false;

    void Init();
    void UpdateGridConfig(const Engine::Json& grid) override;
    /// The time until the feature ends; negative after that.
    Engine::TimeSpan AcitveDuration() const { return endTime - Engine::Clock::LocalNow(); }

    // Earning. A gadget's start is counted after it was asked about, and before its stage is passed.
    bool CheckIsCanGadgetStartReward();
    void AddGadgetCanRewardTimes();
    bool CheckIsCanGadgetPassReward() const;
    /// False already on the day's last stage that gives chips.
    bool IsCanGadgetPassReward() const;
    bool CheckIsCanFirstRcnBoxReward() const;
    void SetFirstRcnBoxRewardedTime();
    /// Whether a run can still earn chips today.
    bool IsCanShowGo();
    bool IsCanShowEvent() const { return false; }

    // Spending.
    const std::vector<DMSkinPartData>& GetDMSkinPartData() const { return skins; }
    /// The skin of the first or second list whose parts are on sale; none if there is none.
    const DMSkinPartData* GetPartDataReward_1() const { return parts1.Current(); }
    const DMSkinPartData* GetPartDataReward_2() const { return parts2.Current(); }
    /// In chips. Parts that the player owns take their share off a whole skin; a complete skin costs 0.
    int PriceOf(const DMSkinPartData& entry) const;
    bool IsComplete(const DMSkinPartData& entry) const;
    /// Whether the player has the chips for what he lacks.
    bool CanBuy(const DMSkinPartData& entry) const;
    /// The first part that the player lacks; `HandsAddon` if there is none.
    SkinPartType GetSkinCurPartBySkinId(const std::string& skinId) const;

    // Leading the player to the shop.
    bool IsCanPopLookState() const { return isCanPopLookState && lookWatchStateConfig; }
    bool ShopiconStateConfig() const { return shopIconState && shopiconStateConfig; }
    bool IsCanShowHand() const { return isCanShowHand && handpointStateConfig; }
    /// Raises the hand if the player can pay for something, unless it has led to the shop today.
    void CheckIsCanShowHand();
    void SetShowHandTime();
    void SetCurSkinPartIntoShopType(DMSkinPartIntoShopType type) { intoShopType = type; }
    std::string GetSkinPartIntoShopType() const;

private:
    /// Skins of which one at a time is sold in parts. The choice is kept until the list changes.
    struct PartList {
        const char* textKey;
        const char* rewardKeyKey;
        std::vector<DMSkinPartData> entries;
        std::string partRewardKey; // the chosen skin's id

        const DMSkinPartData* Current() const;
    };

    void ReadRules(const Engine::Json& rules);
    static void ReadPartList(PartList& list, const Engine::Json& prices);
    void RefreshPartReward(PartList& list) const;
    void RefreshGadgetDay();
    bool IsInRoster(const DMSkinPartData& entry) const;

    Engine::DateTime endTime;
    std::vector<DMSkinPartData> skins;
    PartList parts1{"DMSkinPartManager_Parts_Key_1", "DMSkinPartManager_Part_Reward_key_1", {}, ""};
    PartList parts2{"DMSkinPartManager_Parts_Key_2", "DMSkinPartManager_Part_Reward_key_2", {}, ""};

    bool isOpenGadget = false, isOpenFirstRcnBox = false;
    int gadgetCanRewardTimesConfig = 3;
    int gadgetCanRewardTimes = 0; // starts on the day below
    Engine::DateTime gadgetCanRewardDateTime, firstRcnBoxRewardedTime, isCanShowHandTime;

    bool lookWatchStateConfig = false, handpointStateConfig = false, shopiconStateConfig = false;
    bool isCanShowHand = false;
    DMSkinPartIntoShopType intoShopType = DMSkinPartIntoShopType::Accidently;
};

}
