#pragma once

#include <functional>

#include "engine/objects/Object.h"
#include "engine/registry/Value.h"
#include "engine/values/Json.h"
#include "monetisation/offers/SpecialOfferHandlerList.h"

namespace Brenvik {
class AppSession;
class BigQueryTracker;
class EventBus;
class GridManager;
class IBigQueryEventBuilder;
}

namespace Brenvik::Velmora {

class SpecialOfferHandlerFactory;
class SpecialOfferParserHelper;
class SpecialOfferWorker;
struct SaleEntry;

/// Decides which offer a player gets, and keeps the active ones across starts.
///
/// An offer of the remote configuration is *available* until a screen activates it, which happens once. It is then
/// *active*, whatever later configurations say, until it is bought or its time is over.
class SpecialOfferManager : public Engine::Object {
public:
    using HandlerPtr = std::shared_ptr<SpecialOfferHandler>;
    /// Type texts of offers; none stand for all.
    using Types = std::span<const std::string_view>;

    static constexpr const char* Tag = "SpecialOfferManager";
    /// A document that stands in for the remote configuration at the start, but not in release builds.
    static constexpr const char* TestDataPrefKey = "SpecialOfferManager.TestData";

    Engine::Wired<EventBus> eventBus;
    Engine::Wired<AppSession> appSession;
    Engine::Wired<GridManager> gridManager;
    Engine::Wired<SpecialOfferWorker> worker;
    Engine::Wired<SpecialOfferParserHelper> parserHelper;
    Engine::Wired<SpecialOfferHandlerFactory> handlerFactory;
    Engine::Wired<BigQueryTracker> bqTracker;

    /// A second call ends the active offers.
    virtual void Init();
    /// Builds the available offers anew. An entry that can't be used is logged and left out.
    void InitOffersFromGridData(const Engine::Json& grid);
    /// Ends the active offers whose time is over, and says whether there was one.
    bool CheckAndDeactivateInvalidOffers();
    /// Ends all offers. The next configuration or start brings available ones again.
    void Invalidate();

    const SpecialOfferHandlerList& AvailableOffers() const { return availableOffers; }
    const SpecialOfferHandlerList& ActiveOffers() const { return activeOffers; } // in the order of activation
    // `validOnly` leaves out those whose time is over.
    HandlerPtr FindFirstActiveOffer(Types types, bool validOnly) const;
    SpecialOfferHandlerList FindActiveOffers(Types types, bool validOnly) const;
    /// Those of that class or of one derived from it.
    template <class T> Engine::List<std::shared_ptr<T>> FindActiveOffers(bool validOnly) const {
        Engine::List<std::shared_ptr<T>> found;
        for (const HandlerPtr& handler : FindActiveOffers({}, validOnly))
            if (auto typed = std::dynamic_pointer_cast<T>(handler)) found.push_back(std::move(typed));
        return found;
    }

    /// False for the rest of a session in which an offer was bought.
    bool CanActivateAnyOffer() const;
    /// The first that can be activated. One whose pictures are on their way holds back those behind it, unless they
    /// fail to come.
    HandlerPtr GetNextAvailableOffer(Types types);
    /// None when there is nothing to activate. `stateName` is for analytics, here and below.
    virtual HandlerPtr TryActivateOffer(const std::string& stateName, Types types);
    /// Throws InvalidOperationError for an offer that is already active.
    void ActivateOffer(HandlerPtr handler, const std::string& stateName);
    void DeactivateOffer(HandlerPtr handler);

    // What screens report: the offer appeared, went, was tapped, was granted. The last one ends it.
    void OnOfferShow(SpecialOfferHandler& handler, const std::string& stateName);
    void OnOfferHide(SpecialOfferHandler& handler);
    void OnOfferProcessStart(SpecialOfferHandler& handler, const std::string& stateName);
    void OnOfferProcessComplete(HandlerPtr handler, const std::string& stateName);

protected:
    /// Whether the player may get it now, whatever its pictures and the store say.
    virtual bool MayActivate(const SpecialOfferHandler& handler) const {
        return CanActivateOfferBesideAlreadyActive(handler, activeOffers);
    }
    /// The library has one offer at a time.
    virtual bool CanActivateOfferBesideAlreadyActive(const SpecialOfferHandler&,
                                                     const SpecialOfferHandlerList& active) const {
        return active.empty();
    }

private:
    using Step = std::function<bool(SpecialOfferHandler&, IBigQueryEventBuilder*)>;

    void InitOffersFromGridEventData(Engine::Value grid);
    void RestoreActiveOffers();
    /// Throws ArgumentError for an entry that can't be used.
    HandlerPtr CreateHandler(const SaleEntry& entry) const;
    void DeactivateAllOffers();
    void SaveActiveOffers(bool write);

    void TakeStep(SpecialOfferHandler& handler, IBigQueryEventBuilder* event, const Step& step);
    std::shared_ptr<IBigQueryEventBuilder> CreateEvent(const char* eventId, const std::string& stateName, bool forced);

    bool inited = false;
    SpecialOfferHandlerList availableOffers; // in the order of the configuration
    SpecialOfferHandlerList activeOffers;
};

}
