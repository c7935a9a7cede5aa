#pragma once

#include "engine/objects/Component.h"
#include "partner/plans/DromelOfferData.h"

namespace Dromel {

/// Writes the time that an offer has left into the piece beside it, every 30 seconds. The end is fixed when the offer's
/// countdown is first started, and stored.
class TimeCount : public Engine::Component {
public:
    void Start(const std::string& offerKey, int days);
    void EachFrame() override;

    static void Register();

private:
    virtual std::string TextOf(Engine::TimeSpan left) const = 0;
    virtual void RunOut() = 0;
    void Refresh();

    std::optional<Engine::DateTime> servertime; // the end
    float timeCount = 0;                        // seconds since the last refresh
};

/// On an entry of the store. It hides its parent when the time has run out.
class TimeCount_btn : public TimeCount {
private:
    std::string TextOf(Engine::TimeSpan left) const override;
    void RunOut() override;
};

/// On the dialog of an offer. It disables the offer when the time has run out.
class TimeCount_panel : public TimeCount {
public:
    void Start(std::shared_ptr<DromelOfferData> offer);

private:
    std::string TextOf(Engine::TimeSpan left) const override;
    void RunOut() override;

    std::shared_ptr<DromelOfferData> dromelofferData;
};

}
