#pragma once

#include <optional>
#include <string>

#include "core/util/VersionUtils.h"
#include "engine/registry/Value.h"
#include "monetisation/channel/PartnerContext.h"

namespace Dromel {

class DromelCommonMain;

enum class DromelPurchaseType : int {
    None = -1,
    Coins,
    Diamonds,
    FoodPotionMax,
    FoodPotionEnergy,
    Ticket,
    Lollipop,
    Chocolate,
    Pizza,
    Avocado,
    Food_3,
    Food_1,
    Food_2,
    Potion_1,
    Potion_2,
    Potion_3,
    Potion_4,
    MoonCake_1,
    MoonCake_2,
    MoonCake_3
};

enum class DMDialogShowType : int { Normal, Add, Only };

/// An analytics event of the partner's code.
struct KvBQEvent {
    std::string groupId, eventId;
    std::string p1 = {}, p2 = {};
    std::optional<int64_t> p3 = {}, p4 = {};
    std::string p5 = {}, customData = {};
    std::optional<int> elapsedTime = {};
};

/// A change of screen, for analytics.
struct KvBQScreenEvent {
    std::string groupId, eventId;
    std::string previousScreen, currentScreen;
    std::string sourceButton = {};
    int sourcePosition = -1;
    bool forceActive = false;
};

/// What the partner's shared code asks of a game. A game overrides what it supports; the rest does nothing.
class DromelPluginBase {
public:
    static constexpr const char* KvGroupIds[] = {"gc", "dromel-Sign", "dromel-non-gc"};

    virtual ~DromelPluginBase() = default;

    virtual void CreateVideoReward(Engine::Value /*data*/) {}
    virtual void AddKvBQEvents(const KvBQEvent&) {}
    virtual void AddKvBQEventsIncludeTime(const KvBQScreenEvent&) {}
    virtual std::optional<Brenvik::Version> AppVersion() const { return std::nullopt; }
    /// Whether an activity that names this version is meant for the app.
    virtual bool CheckVersion(std::optional<Brenvik::Version> /*appVersion*/, const std::string& /*version*/) const {
        return true;
    }

    /// Calls the one operation below that fits the type.
    virtual void Purchase(DromelPurchaseType type, int amount);
    virtual void PurchaseTicket(int /*amount*/) {}
    virtual void PurchaseCoins(int /*amount*/) {}
    virtual void PurchaseDiamods(int /*amount*/) {}
    virtual void PurchaseFoodPotionMax(int /*amount*/) {}
    virtual void PurchaseFoodPotionEnergy(int /*amount*/) {}
    virtual void PurchaseFood(DromelPurchaseType, int /*amount*/) {}
    virtual void PurchaseMoonCake_1(int /*amount*/) {}
    virtual void PurchaseMoonCake_2(int /*amount*/) {}
    virtual void PurchaseMoonCake_3(int /*amount*/) {}

    virtual DromelCommonMain* GetDromelCommonMain() const { return nullptr; }
    virtual void DromelBannerEnabled(bool /*on*/) {}
    /// Whether the dialog may open. For a normal one, the dialog that shows is closed first.
    virtual bool ShowDMStateDialog(const std::string& key, DMDialogShowType showType);
    virtual void CloseDMStateDialog() {}
};

/// Holds the game's plug-in. Until one is installed its operations do nothing, and answer none.
class DromelPluginManage : public DromelSingleton<DromelPluginManage> {
public:
    std::unique_ptr<DromelPluginBase> dromelPluginBase;

    void Purchase(DromelPurchaseType type, int amount);
    void CreateVideoReward(Engine::Value data);
    void DromelBannerEnabled(bool on);
    void AddKvBQEvents(const KvBQEvent& event);
    void CloseDMStateDialog();
    DromelCommonMain* GetDromelCommonMain() const;
};

}
