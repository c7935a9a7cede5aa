#pragma once

#include "monetisation/offers/SpecialOffer.h"
#include "monetisation/sales/SaleHandler.h"

namespace Engine {
class Texture;
}

namespace Brenvik {
class EventBus;
}

namespace Brenvik::Velmora {

class RemoteImagesHandler;
class SpecialOfferParser;

/// One offer while the game runs: whether it is active and for how long, and its pictures. The manager alone calls the
/// steps of its life.
class SpecialOfferHandler : public SaleHandler {
public:
    const std::shared_ptr<SpecialOffer> specialOffer;
    Engine::Wired<EventBus> eventBus;

    ~SpecialOfferHandler() override;
    std::string ToString();

    bool IsActive() const { return isActive; }
    /// Zero while it isn't active; negative once the time is over.
    Engine::TimeSpan ActiveTimeLeft();
    bool IsActiveAndValid() { return ActiveTimeLeft().ticks > 0; }
    /// It hasn't expired, its packs and rewards exist, and its pictures are there.
    bool CanActivate();
    bool CanShowActive() { return IsActiveAndValid() && CanActivate(); }

    /// Begins to fetch them, unless it has. What fails is tried again by the next handler of the offer.
    void PrepareImages();
    bool AreImagesReady() const;
    /// They are here, or don't come.
    bool DidTryPrepareImages() const;
    // None until the picture is there, and for an offer that has none for its button. Each call makes another one.
    std::unique_ptr<Engine::Texture> BackgroundImageTexture() const;
    std::unique_ptr<Engine::Texture> ButtonImageTexture() const;

    // The steps of its life. They fill the analytics event if there is one. True means that the saved form has changed.
    void Activate(IBigQueryEventBuilder* event);
    bool RestoreAsActive();
    virtual bool OnShow(IBigQueryEventBuilder* event);
    virtual bool OnHide() { return false; }
    virtual bool OnProcessStart(IBigQueryEventBuilder* event);
    /// Deactivates an offer whose time is over, and says whether it did.
    bool CheckAndDeactivateInvalid();
    void Deactivate();

    Engine::Json OfferToJson() const;

protected:
    /// The parser is the one that read the offer.
    SpecialOfferHandler(const std::shared_ptr<SpecialOffer>& offer, const SpecialOfferParser& parser);

private:
    bool BeginAnewIfAhead();

    const SpecialOfferParser& parser;
    std::unique_ptr<RemoteImagesHandler> imagesHandler;
    bool isActive = false;
};

/// Notes in the offer when it was last on the screen.
class AutoShowSpecialOfferHandler : public SpecialOfferHandler {
public:
    bool OnShow(IBigQueryEventBuilder* event) override;
    bool OnHide() override;

protected:
    AutoShowSpecialOfferHandler(const std::shared_ptr<AutoShowSpecialOffer>& offer, const SpecialOfferParser& parser)
        : SpecialOfferHandler(offer, parser), autoShowSpecialOffer(offer) {}

private:
    std::shared_ptr<AutoShowSpecialOffer> autoShowSpecialOffer;
};

class MerchandiseSpecialOfferHandler : public AutoShowSpecialOfferHandler {
public:
    const std::shared_ptr<MerchandiseSpecialOffer> merchandiseSpecialOffer;

    MerchandiseSpecialOfferHandler(const std::shared_ptr<MerchandiseSpecialOffer>& offer,
                                   const SpecialOfferParser& parser)
        : AutoShowSpecialOfferHandler(offer, parser), merchandiseSpecialOffer(offer) {}
};

}
