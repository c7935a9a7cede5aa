#pragma once

#include <functional>
#include <optional>

#include "engine/objects/List.h"
#include "engine/values/DateTime.h"
#include "partner/activities/DromelActivityData.h"

namespace Dromel {

class DromelOfferManager;

enum class DromelActivityTypEnum : int { None, StoreEnter, OfferDialog, SignDialog };
enum class DromelActivityPayEnum : int { None, Coins, Diamonds, Rmb };

/// `None` for any other text than the name of a value.
DromelActivityTypEnum DromelActivityType(std::string_view text);
/// `None` for any other id than "coins", "diamonds" and "rmb".
DromelActivityPayEnum DromelActivityPay(std::string_view id);

/// An item or a price.
struct DromelOfferTypeData {
    std::string id;
    int value = 0;

    /// Saturates.
    int Times(int factor) const { return static_cast<int>(std::min<int64_t>(int64_t{value} * factor, INT32_MAX)); }
};

/// When offers with a time limit end, in local time.
namespace OfferExpiry {

/// None until the offer's countdown has been seen.
std::optional<Engine::DateTime> Find(const std::string& offerKey);
/// Stores it as so many days from now, unless there is one. A later one was stored while the clock was ahead.
Engine::DateTime Start(const std::string& offerKey, int days);

}

/// One plan of the partner's list. It must not outlive its manager.
class DromelOfferDataBase {
public:
    bool ready = false;  // its parameters were right
    bool enable = false; // it is still offered
    std::string key;
    DromelActivityTypEnum type = DromelActivityTypEnum::None;
    std::string path, panelPath; // the templates of its entry and of its dialog, below the offers' folder
    int priority = 0;            // the lowest comes first
    std::string version;

    explicit DromelOfferDataBase(DromelOfferManager& manager) : manager(manager) {}
    virtual ~DromelOfferDataBase() = default;

    /// Sets `ready`, and throws nothing.
    void ParseOfferData(const DromelActivityData& activity);
    bool CanShow() const { return ready && enable; }
    /// Stores the flag.
    virtual void SetEnable(bool value);
    /// Finds out whether the offer is void. That isn't stored: the clock may have been wrong.
    virtual void CheckCanShow() {}
    /// Whether it is its turn.
    virtual bool NowReadyToShow() const { return true; }
    virtual bool IsNewOffer() const { return false; }
    /// Checks it anew, and tells whether the player can have it now.
    bool IsOnOffer();

protected:
    virtual bool ParseData(const Engine::Json&) { return true; }
    bool IsStoredAsEnabled() const;

    DromelOfferManager& manager;

private:
    std::string EnableKey() const;
};

/// Items for a price. Of the offers of a group, only the one with the lowest index has its turn.
class DromelOfferData : public DromelOfferDataBase {
public:
    std::string payID; // the store's, for real money
    bool discount = false;
    std::string discountText;
    bool time = false; // it ends `day` days after it was first seen
    int day = 0;
    bool isGroup = false;
    std::string group;
    int groupIndex = 0;
    Engine::List<std::string> descriptionList;
    Engine::List<DromelOfferTypeData> dromelOfferTypeDatas;
    DromelOfferTypeData payTypeData;

    using DromelOfferDataBase::DromelOfferDataBase;
    void CheckCanShow() override;
    bool NowReadyToShow() const override;
    bool IsNewOffer() const override { return isGroup && group.find("New") != std::string::npos; }

protected:
    bool ParseData(const Engine::Json& node) override;
};

/// The sign-in calendar: its items are the rewards of its days. It has its turn once a day, and never ends.
class DromelSignOfferData : public DromelOfferData {
public:
    static constexpr const char* LastSignDayKey = "LastSignDate"; // the day of the month
    static constexpr const char* LastSignDateKey = "LastSignFullDate";
    static constexpr const char* DayIndexKey = "SignOffer_dayIndex";
    static constexpr const char* LoginDaysKey = "LoginDays";

    DromelOfferTypeData defaultRewardItem;

    using DromelOfferData::DromelOfferData;
    void CheckCanShow() override {}
    bool NowReadyToShow() const override;

private:
    bool ParseData(const Engine::Json& node) override;
};

using OfferList = Engine::List<std::shared_ptr<DromelOfferData>>;

/// An entry button. One whose dialog is that of an offer leads to this offer, and shows while it can be had. Any other
/// leads to the store, and shows while the store has something.
class DromelOfferStoreData : public DromelOfferDataBase {
public:
    using DromelOfferDataBase::DromelOfferDataBase;
    /// Stores nothing.
    void SetEnable(bool value) override { enable = value; }
    void CheckCanShow() override;
    bool NowReadyToShow() const override;
    /// None for a button of the store.
    std::shared_ptr<DromelOfferData> OwnOffer() const;
};

}
