#include "partner/plans/dialogs/TimeCount.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "screens/kit/Piece.h"

namespace Dromel {

using namespace Engine;

void TimeCount::Start(const std::string& offerKey, int days) {
    servertime = OfferExpiry::Start(offerKey, days);
    Refresh();
}

void TimeCount::EachFrame() {
    constexpr float RefreshSeconds = 30;
    timeCount += Clock::FrameStep();
    if (!servertime || timeCount <= RefreshSeconds) return;
    timeCount -= RefreshSeconds;
    Refresh();
}

void TimeCount::Refresh() {
    const TimeSpan left = *servertime - Clock::LocalNow();
    if (left.ticks < 0) return RunOut();
    if (auto* piece = GetComponent<Brenvik::Velmora::Piece>()) piece->SetText(TextOf(left));
}

std::string TimeCount_btn::TextOf(TimeSpan left) const {
    if (left.Days() > 0) return Format("{0}天", left.Days());
    return Format("{0}:{1}:{2}", left.Hours(), left.Minutes(), left.Seconds());
}

void TimeCount_btn::RunOut() {
    if (const Transform* entry = GetTransform().Parent()) entry->GetObject().SetActive(false);
}

void TimeCount_panel::Start(std::shared_ptr<DromelOfferData> offer) {
    dromelofferData = std::move(offer);
    TimeCount::Start(dromelofferData->key, dromelofferData->day);
}

std::string TimeCount_panel::TextOf(TimeSpan left) const {
    if (left.Days() > 0) return Format("{0}天{1}小时{2}分", left.Days(), left.Hours(), left.Minutes());
    return Format("{0}小时{1}分", left.Hours(), left.Minutes());
}

void TimeCount_panel::RunOut() {
    if (dromelofferData) dromelofferData->CheckCanShow();
}

void TimeCount::Register() {
    Class<TimeCount, Component>("TimeCount");
    Class<TimeCount_btn, TimeCount>("TimeCount_btn");
    Class<TimeCount_panel, TimeCount>("TimeCount_panel");
}

}
