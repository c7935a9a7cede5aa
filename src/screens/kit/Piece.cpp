/*
 * Shows a tone, a text, a sign and an icon on the parts that a template provides, and follows the
 * button beside it and, for a price, the player's balance. Colouring ends in `ShowLook`, which
 * combines the stored `tone` and `look`, and label texts end in `WriteLabel`. A tone set while the
 * piece is inactive is only stored, and `WhenEnabled` paints it later. The label's text comes
 * either from `key` or from `SetText`, which drops the key.
 */
#include "screens/kit/Piece.h"

#include "core/localisation/L10n.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/values/Text.h"
#include "screens/VqEventBus.h"
#include "screens/kit/Palette.h"
#include "screens/numbers/Balances.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

struct ToneColours {
    Colour face, pressedFace, mark;
};

ToneColours ColoursOf(Tone tone) {
    using namespace Palette;
    switch (tone) {
    case Tone::Ink:
        return {Ink, LightInk, Paper};
    case Tone::Paper:
        return {Paper, Sand, Ink};
    case Tone::Gold:
        return {Gold, Gold, Ink};
    case Tone::Teal:
        return {Teal, FromHex(0x3C8F95), Paper};
    case Tone::Violet:
        return {Violet, FromHex(0x786BD2), Paper};
    case Tone::Pale:
        return {Pale, Paper, Ink};
    case Tone::Track:
        return {Track, Sand, Ink};
    case Tone::Sand:
        return {Sand, Track, Ink};
    case Tone::Bare:
        break;
    }
    // Bare has the colour of sand with no opacity, so the fade to its pressed face changes only
    // the opacity and passes through no other hue.
    return {FromHex(0xF7E7CA, 0), Sand, Ink};
}

void ShowSprite(Image* image, Sprite* sprite) {
    if (!image) return;
    image->SetSprite(sprite);
    image->GetObject().SetActive(sprite != nullptr);
}

}

void Piece::WhenCreated() {
    // From here on the button reports its looks to `ShowLook`. A piece without a button keeps the
    // normal look.
    if (auto* button = GetComponent<Selectable>()) button->onLook = {this, &Piece::ShowLook};
}

void Piece::WhenEnabled() {
    if (!key.empty()) {
        const std::string words = L10n::GetText(key);
        // Later on whoever shows something else in the label's place may have hidden it.
        const bool isNew = std::exchange(shownKey, key) != key;
        if (isNew)
            ShowLabel(words);
        else
            WriteLabel(words);
    }
    // Catches up, without a fade, with a tone that was set while the piece was inactive.
    ShowLook(look, 0);
}

void Piece::SetTone(Tone value) {
    // Without this the next change of the balance would replace the tone, as `FollowBalance` acts
    // only while `canPay` is set.
    canPay = nullptr;
    ChangeTone(value);
}

/// The same tone again would cut the fade of a press short.
void Piece::ChangeTone(Tone value) {
    if (tone != value) FadeToTone(value, 0);
}

void Piece::FadeToTone(Tone value, float seconds) {
    tone = value;
    if (ActiveAndEnabled()) ShowLook(look, seconds);
}

void Piece::ShowLook(Selectable::Look value, float seconds) {
    look = value;
    ToneColours colours = ColoursOf(tone);
    const bool isOff = look == Selectable::Look::Disabled;
    if (look == Selectable::Look::Pressed) colours.face = colours.pressedFace;
    if (isOff) colours.mark = Palette::Muted;
    // A bare piece stays see-through when it is off; only its marks turn muted.
    if (isOff && tone != Tone::Bare) colours.face = Palette::Track;

    for (auto& face : faces) face->FadeTint(colours.face, seconds);
    for (auto& mark : marks) mark->FadeTint(colours.mark, seconds);
    if (underside) underside->SetEnabled(tone == Tone::Gold && !isOff);
}

void Piece::SetText(const std::string& value) {
    text = value;
    // With the key left in place, the next `WhenEnabled` would write its text over this one.
    // Forgetting `shownKey` too makes the same key count as new if it is set again.
    key.clear();
    shownKey.clear();
    ShowLabel(value);
}

void Piece::SetPrice(const Balances& balances, const std::string& currencyId, int amount) {
    SetText(L10n::GetText("argument_with_sprite", Format("{0:#,0}", amount)));
    // Holds `balances` by reference, so that object has to outlive the price. A balance equal to
    // the amount is enough to pay.
    canPay = [&balances, currencyId, amount] { return balances.Balance(currencyId) >= amount; };
    balances.BalanceEvents().onBalanceChange.AddOnce(this, &Piece::FollowBalance);
    // Sets the right tone now, not just at the next change of the balance.
    FollowBalance();
}

void Piece::FollowBalance() {
    if (canPay) ChangeTone(canPay() ? Tone::Ink : Tone::Track);
}

void Piece::ShowLabel(const std::string& value) {
    if (!label) return;
    WriteLabel(value);
    // A label on the piece's own object is never hidden, because that would switch off the piece
    // itself.
    if (&label->GetObject() != &GetObject()) label->GetObject().SetActive(!value.empty());
}

void Piece::WriteLabel(const std::string& value) {
    if (label) label->SetText(capitals ? ToUpper(value) : value);
}

void Piece::SetTextSize(int value) {
    textSize = value;
    // Zero or less keeps the size that the label already has.
    if (!label || value <= 0) return;
    label->mostSize = value;
    label->SetFontSize(value);
}

void Piece::SetSign(Sprite* sprite) {
    sign = sprite;
    ShowSprite(signImage, sprite);
}

void Piece::SetIcon(Sprite* sprite) {
    icon = sprite;
    ShowSprite(iconImage, sprite);
}

void Piece::Count(int64_t from, int64_t to) {
    counting.Stop();
    // A count that was stopped in the middle of its pop would leave the label enlarged.
    label->GetTransform().SetLocalScale(One);
    // Stores the final number before the counting starts: an inactive piece shows it as it is, and
    // `CountUp` returns to it at the end.
    SetText(Format("{0:#,0}", to));
    if (ActiveAndEnabled()) counting = StartRoutine(CountUp(from, to));
}

Routine Piece::CountUp(int64_t from, int64_t to) {
    constexpr float CountSeconds = 0.6f, PopSeconds = 0.2f, PopBy = 0.08f;
    for (float passed = 0; passed < CountSeconds; passed += Clock::FrameStep()) {
        const double left = 1 - passed / CountSeconds;
        // Goes through `ShowLabel`, so `text` keeps the final number meanwhile. From 0 to 100,
        // half the time leaves a quarter of the way and shows 75; from 100 to 0 it shows 25.
        ShowLabel(Format("{0:#,0}", to - static_cast<int64_t>(static_cast<double>(to - from) * left * left)));
        co_await NextFrame();
    }
    ShowLabel(text);
    for (float passed = 0; passed < PopSeconds; passed += Clock::FrameStep()) {
        // Half a sine wave: the scale grows from 1 to 1.08 at 0.1 s and comes back.
        label->GetTransform().SetLocalScale(Vector3(1 + PopBy * std::sin(Pi * passed / PopSeconds)));
        co_await NextFrame();
    }
    label->GetTransform().SetLocalScale(One);
}

void Piece::Register() {
    Enumeration<Tone>("Tone", {{"Ink", Tone::Ink},
                               {"Paper", Tone::Paper},
                               {"Gold", Tone::Gold},
                               {"Teal", Tone::Teal},
                               {"Violet", Tone::Violet},
                               {"Pale", Tone::Pale},
                               {"Track", Tone::Track},
                               {"Sand", Tone::Sand},
                               {"Bare", Tone::Bare}});
    Class<Piece, Component>("Piece")
        .StandsOn<Rectangle>()
        .Field("faces", &Piece::faces)
        .Field("marks", &Piece::marks)
        .Field("underside", &Piece::underside)
        .Field("label", &Piece::label)
        .Field("signImage", &Piece::signImage)
        .Field("iconImage", &Piece::iconImage)
        .Field("key", &Piece::key)
        .Field("capitals", &Piece::capitals)
        .Property("tone", &Piece::tone, &Piece::SetTone)
        .Property("text", &Piece::text, &Piece::SetText)
        .Property("textSize", &Piece::textSize, &Piece::SetTextSize)
        .Property("sign", &Piece::sign, &Piece::SetSign)
        .Property("icon", &Piece::icon, &Piece::SetIcon);
}

}
