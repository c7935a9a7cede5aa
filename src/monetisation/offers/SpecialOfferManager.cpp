/*
 * Moves offers from the available list, built from the remote grid, to the active list, which the
 * worker stores across starts. Screens get an offer through TryActivateOffer and then report what
 * happens to it; the reports feed analytics and can change or end the active offer. An activated
 * offer's id is recorded as used, which keeps it out of the available list when the grid is read
 * again. A screen may hold a handler that has since been replaced here, so offers are matched by
 * id.
 */
#include "monetisation/offers/SpecialOfferManager.h"

#include <algorithm>

#include "core/analytics/BigQueryTracker.h"
#include "core/analytics/DummyBigQueryEventBuilder.h"
#include "core/config/GridManager.h"
#include "core/events/EventBus.h"
#include "core/session/AppSession.h"
#include "core/util/Assert.h"
#include "core/util/Entries.h"
#include "monetisation/offers/SpecialOfferHandlerFactory.h"
#include "monetisation/offers/SpecialOfferParser.h"
#include "monetisation/offers/SpecialOfferWorker.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The two lists

void SpecialOfferManager::Init() {
    if (inited) Invalidate();
    RestoreActiveOffers();
    const Json test = SaleEntry::TestDocument(TestDataPrefKey);
    InitOffersFromGridData(test.Exists() ? test : gridManager->JsonData());
    // From here on a changed grid replaces the available offers, those of a test document
    // included.
    eventBus->AddListener(CommonEvent::GridChanged, this, &SpecialOfferManager::InitOffersFromGridEventData);
    inited = true;
}

void SpecialOfferManager::InitOffersFromGridEventData(Value grid) {
    const auto document = grid.Record<Json>();
    // A value without a document counts as an empty grid, so that offers of the earlier one don't
    // stay available.
    InitOffersFromGridData(document ? *document : Json());
}

void SpecialOfferManager::InitOffersFromGridData(const Json& grid) {
    availableOffers.DestroyAll();
    ForEachEntry(grid["ext"]["sOV2"], "special offers", [this](const Json& entry) {
        // The id is checked before the handler is made, since a new handler may start to fetch
        // pictures at once.
        if (!worker->IsOfferUsed(entry["id"].AsText())) availableOffers.AddUniqueById(CreateHandler({entry, false}));
    });
}

void SpecialOfferManager::RestoreActiveOffers() {
    activeOffers.clear();
    bool wasClockAhead = false;
    ForEachEntry(worker->LoadActiveOffers(), "active offers", [&](const Json& saved) {
        const HandlerPtr handler = CreateHandler({saved, true});
        // With |= the call is made for each offer; a short-circuiting || would leave those after
        // the first hit inactive and without pictures.
        wasClockAhead |= handler->RestoreAsActive();
        activeOffers.AddUniqueById(handler);
    });
    if (wasClockAhead) SaveActiveOffers(true);
}

SpecialOfferManager::HandlerPtr SpecialOfferManager::CreateHandler(const SaleEntry& entry) const {
    const auto [offer, parser] = parserHelper->ReadValid(entry);
    return handlerFactory->CreateHandler(offer, parser);
}

bool SpecialOfferManager::CheckAndDeactivateInvalidOffers() {
    const size_t before = activeOffers.size();
    // Goes backwards, so that a removal shifts only offers already checked: of three, dropping
    // index 1 moves index 2, which is done. An empty list ends the loop at once.
    for (size_t i = before; i-- > 0;) {
        if (!activeOffers[i]->CheckAndDeactivateInvalid()) continue;
        activeOffers[i]->OnDestroy();
        activeOffers.RemoveAt(i);
    }
    return activeOffers.size() < before;
}

void SpecialOfferManager::Invalidate() {
    availableOffers.DestroyAll();
    DeactivateAllOffers();
}

// Each call removes the front offer from the list, so the front is taken anew instead of walking a
// list that shrinks.
void SpecialOfferManager::DeactivateAllOffers() {
    while (!activeOffers.empty()) DeactivateOffer(activeOffers.front());
}

void SpecialOfferManager::SaveActiveOffers(bool write) {
    Json array = Json::Array();
    for (const HandlerPtr& handler : activeOffers) array.Add(handler->OfferToJson());
    worker->SaveActiveOffers(array, write);
}

// Finding and activating

SpecialOfferManager::HandlerPtr SpecialOfferManager::FindFirstActiveOffer(Types types, bool validOnly) const {
    for (const HandlerPtr& handler : activeOffers)
        if (handler->IsAnyTypeSupported(types) && (!validOnly || handler->IsActiveAndValid())) return handler;
    return nullptr;
}

SpecialOfferHandlerList SpecialOfferManager::FindActiveOffers(Types types, bool validOnly) const {
    // A separate list that shares the handlers, so callers may deactivate offers while they walk
    // it.
    SpecialOfferHandlerList found;
    for (const HandlerPtr& handler : activeOffers)
        if (handler->IsAnyTypeSupported(types) && (!validOnly || handler->IsActiveAndValid())) found.push_back(handler);
    return found;
}

bool SpecialOfferManager::CanActivateAnyOffer() const {
    return worker->LastCompletedOfferSessionId() != appSession->SessionId();
}

SpecialOfferManager::HandlerPtr SpecialOfferManager::GetNextAvailableOffer(Types types) {
    if (!CanActivateAnyOffer()) return nullptr;
    for (const HandlerPtr& handler : availableOffers) {
        if (!handler->IsAnyTypeSupported(types)) continue;
        // Comes before PrepareImages, so that this call fetches no pictures for an offer the
        // player can't get now.
        if (!MayActivate(*handler)) continue;
        handler->PrepareImages();
        if (handler->CanActivate()) return handler;
        // The pictures are still loading, so the offer keeps its turn. A later call returns it or,
        // if they failed, goes on to the next.
        if (!handler->DidTryPrepareImages()) return nullptr;
    }
    return nullptr;
}

SpecialOfferManager::HandlerPtr SpecialOfferManager::TryActivateOffer(const std::string& stateName, Types types) {
    const HandlerPtr handler = GetNextAvailableOffer(types);
    if (handler) ActivateOffer(handler, stateName);
    return handler;
}

void SpecialOfferManager::ActivateOffer(HandlerPtr handler, const std::string& stateName) {
    const std::string& id = handler->specialOffer->id;
    Assert::State(!activeOffers.Contains(handler), "Special offer {0} is already active", id);
    const auto event = CreateEvent("offer-start", stateName, false);
    handler->Activate(event.get());
    if (event) event->Add();

    activeOffers.AddUniqueById(handler);
    SaveActiveOffers(true);
    worker->AddOfferAsUsed(id, true);
    // A rebuild from the grid may have put another handler of the same offer into the list. That
    // one is ended, while the activated handler lives on.
    if (const auto removed = availableOffers.RemoveById(id); removed && removed != handler) removed->OnDestroy();
}

void SpecialOfferManager::DeactivateOffer(HandlerPtr handler) {
    handler->Deactivate();
    handler->OnDestroy();
    const HandlerPtr removed = activeOffers.RemoveById(handler->specialOffer->id);
    if (!removed) return;
    // The listed handler is another one for the same offer and has to end as well. It has left the
    // list already, so the nested call finds nothing, returns above and leaves the single save to
    // this one.
    if (removed != handler) DeactivateOffer(removed);
    SaveActiveOffers(true);
}

// What screens report

/// None while analytics don't record it.
std::shared_ptr<IBigQueryEventBuilder> SpecialOfferManager::CreateEvent(const char* eventId,
                                                                        const std::string& stateName, bool forced) {
    auto event = bqTracker->CreateBuilder("special-offer", eventId, forced);
    if (event == DummyBigQueryEventBuilder::Instance()) return nullptr;
    event->SetP1(stateName);
    return event;
}

/// A screen may hold another handler than the active one of the same offer. Then both take the step.
void SpecialOfferManager::TakeStep(SpecialOfferHandler& handler, IBigQueryEventBuilder* event, const Step& step) {
    bool changed = step(handler, event);
    if (event) event->Add();
    const HandlerPtr active = activeOffers.FindById(handler.specialOffer->id);
    if (!active) return;
    // The active one gets no event, since the first call has already filled it and it has been
    // added. Its answer replaces the other, because only active offers are saved.
    if (active.get() != &handler) changed = step(*active, nullptr);
    if (changed) SaveActiveOffers(true);
}

void SpecialOfferManager::OnOfferShow(SpecialOfferHandler& handler, const std::string& stateName) {
    worker->MakeImpressionToBackend(handler.specialOffer->impressionUrl);
    // A pointer to a virtual method still calls the override, so an AutoShowSpecialOfferHandler
    // notes the time.
    TakeStep(handler, CreateEvent("offer-show", stateName, false).get(), &SpecialOfferHandler::OnShow);
}

void SpecialOfferManager::OnOfferHide(SpecialOfferHandler& handler) {
    TakeStep(handler, nullptr, [](SpecialOfferHandler& hidden, IBigQueryEventBuilder*) { return hidden.OnHide(); });
}

void SpecialOfferManager::OnOfferProcessStart(SpecialOfferHandler& handler, const std::string& stateName) {
    worker->MakeClickToBackend(handler.specialOffer->clickUrl);
    TakeStep(handler, CreateEvent("offer-click", stateName, false).get(), &SpecialOfferHandler::OnProcessStart);
}

void SpecialOfferManager::OnOfferProcessComplete(HandlerPtr handler, const std::string& stateName) {
    const auto event = CreateEvent("offer-complete", stateName, true);
    // Comes before DeactivateOffer, which calls OnDestroy on the handler.
    handler->OnProcessComplete(event.get());
    DeactivateOffer(handler);
    worker->SaveLastCompletedOfferSessionId(appSession->SessionId(), true);
    if (event) event->Add();
}

}
