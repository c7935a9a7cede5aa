/*
 * Lends the flying chip to another object, then takes it back and plays its flight. SetSkinPartFly
 * comes first and remembers the chip's parent, and PlaySeqSkinFly restores it. The flight ends
 * either by the sequence, which calls back, or by EndFlight, which doesn't.
 */
#include "economy/partner/skins/DMGameOverCurrencySkin.h"

#include "engine/registry/Class.h"
#include "screens/numbers/CurrencyPanelController.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMGameOverCurrencySkin::SetNewBalance(int balance) { currencyPanelController->UpdateBalance(balance); }

void DMGameOverCurrencySkin::SetSkinPartFly(Transform& parent) {
    curParent = skinFly->Parent();
    skinFly->SetParent(&parent, false);
    skinFly->SetLocalPosition({16, 20, 0});
    skinFly->GetObject().SetActive(true);
}

void DMGameOverCurrencySkin::PlaySeqSkinFly(Callback<> onEnd) {
    if (curParent) skinFly->SetParent(curParent);
    // The callback is in place before the sequence plays, so that its end can't be missed.
    onFlightEnd = std::move(onEnd);
    seqSkinFly->onEndDelegate.Assign({this, &DMGameOverCurrencySkin::OnFlightEnd});
    seqSkinFly->Play(true, false);
}

void DMGameOverCurrencySkin::EndFlight() {
    // Emptied before the stop, so that even an end reported by it reaches nobody.
    onFlightEnd = nullptr;
    seqSkinFly->Stop();
    skinFly->GetObject().SetActive(false);
}

void DMGameOverCurrencySkin::OnFlightEnd(Pentaro::Orrin::OrrinSequence&) {
    // The member is emptied before the call, so the callback may start another flight without
    // losing the new callback.
    if (const Callback<> onEnd = std::exchange(onFlightEnd, nullptr)) onEnd();
}

void DMGameOverCurrencySkin::Register() {
    using This = DMGameOverCurrencySkin;
    Class<This, Component>("DMGameOverCurrencySkin")
        .Field("Skin_fly", &This::skinFly)
        .Field("seq_SkinFly", &This::seqSkinFly)
        .Field("CurrencyPanelController", &This::currencyPanelController);
}

}
