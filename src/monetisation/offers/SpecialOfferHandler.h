#pragma once

#include "engine/objects/Object.h"
#include "monetisation/offers/SpecialOffer.h"

namespace Engine {
class Texture;
}

namespace Brenvik {
class CachedImage;
class EventBus;
class IBigQueryEventBuilder;
}

namespace Brenvik::Velmora {

class SpecialOfferParser;

/// One offer while the game runs: whether it is active and for how long, its pictures and its rewards. Screens share it
/// with the manager, which alone calls the steps of its life.
class SpecialOfferHandler : public Engine::Object {
public:
    const std::shared_ptr<SpecialOffer> specialOffer;
    Engine::Wired<EventBus> eventBus;
    Engine::Wired<IRewardDataFactory> rewardDataFactory;

    ~SpecialOfferHandler() override;
    std::string ToString();

    bool IsTypeSupported(std::string_view type) const { return type == specialOffer->type; }
    bool IsActive() const { return isActive; }
    /// Zero while it isn't active; negative once the time is over.
    Engine::TimeSpan ActiveTimeLeft();
    bool IsActiveAndValid() { return ActiveTimeLeft().ticks > 0; }
    /// It hasn't expired, its packs and rewards exist, and its pictures are there.
    bool CanActivate();
    bool CanShowActive() { return IsActiveAndValid() && CanActivate(); }

    /// Made on first use, and kept until it is invalidated.
    std::shared_ptr<IRewardData> GetRewardData();
    /// Why it can't be sold now; none when it can.
    virtual std::optional<std::string> Validate();
    /// Forgets what it has looked up.
    virtual void Invalidate() { validRewardData = nullptr; }
    std::optional<std::string> Revalidate();

    /// Begins to fetch them, unless it has.
    void PrepareImages();
    bool AreImagesReady() const;
    /// One isn't here, and the last try has failed.
    bool HaveImagesFailed() const;
    // None until the picture is there, and for an offer that has none for its button.
    std::shared_ptr<Engine::Texture> BackgroundImageTexture() const;
    std::shared_ptr<Engine::Texture> ButtonImageTexture() const;

    // The steps of its life. They fill the analytics event if there is one. True means that the saved form has changed.
    virtual void Init() {}
    void Activate(IBigQueryEventBuilder* event);
    bool RestoreAsActive();
    virtual bool OnShow(IBigQueryEventBuilder* event);
    virtual bool OnHide() { return false; }
    virtual bool OnProcessStart(IBigQueryEventBuilder* event);
    void OnProcessComplete(IBigQueryEventBuilder* event);
    /// Deactivates an offer whose time is over, and says whether it did.
    bool CheckAndDeactivateInvalid();
    void Deactivate();
    virtual void OnDestroy() { Invalidate(); }

    Engine::Json OfferToJson() const;

protected:
    /// The parser is the one that read the offer.
    SpecialOfferHandler(std::shared_ptr<SpecialOffer> offer, const SpecialOfferParser& parser);
    virtual void Describe(IBigQueryEventBuilder& event) const;

private:
    bool BeginAnewIfAhead();
    std::optional<std::string> ValidateRewardData();

    const SpecialOfferParser& parser;
    std::shared_ptr<CachedImage> backgroundImage, buttonImage;
    std::shared_ptr<IRewardData> validRewardData;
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
