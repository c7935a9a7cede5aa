#pragma once

#include <functional>

#include "engine/interface/Selectable.h"
#include "engine/objects/List.h"

namespace Engine {
class Image;
class Sprite;
class Text;
}

namespace Brenvik::Velmora {

class Balances;

/// The colours of a piece: that of its face, with one that reads on it.
enum class Tone : int { Ink, Paper, Gold, Teal, Violet, Pale, Track, Sand, Bare };

/// What a pill, disc, chip, flag or any other piece of the kit says and shows, in one place:
///
///     {"from": "ui/pill", "Piece": {"tone": "Teal", "sign": "ui/signs/video", "key": "home.watch_ad"}}
///
/// Beside a button it also shows that button as pressed or off.
class Piece : public Engine::Component {
public:
    // The kit's templates name these parts; any may be missing. What a tone colours is white.
    Engine::List<Engine::Ref<Engine::Graphic>> faces;
    Engine::List<Engine::Ref<Engine::Graphic>> marks; // texts and signs on the face
    Engine::Ref<Engine::Graphic> underside;           // shows under gold
    Engine::Ref<Engine::Text> label;
    Engine::Ref<Engine::Image> signImage, iconImage;

    std::string key; // of the label's text, looked up whenever the piece is enabled
    bool capitals = false;

    Tone GetTone() const { return tone; }
    /// It says no price any more.
    void SetTone(Tone value);
    void FadeToTone(Tone value, float seconds);
    /// Replaces the key's text. A label without a text is hidden, and so are a sign and an icon without a sprite.
    void SetText(const std::string& value);
    /// Says a price, and follows the balance from now on: ink while the player can pay, and pale while not.
    void SetPrice(const Balances& balances, const std::string& currencyId, int amount);
    bool HasPrice() const { return static_cast<bool>(canPay); }
    bool CanBePaid() const { return canPay && canPay(); }
    void SetTextSize(int value);
    void SetSign(Engine::Sprite* sprite);
    void SetIcon(Engine::Sprite* sprite);
    /// Counts the label from one number to the other, then pops. An inactive piece shows the end at once.
    void Count(int64_t from, int64_t to);

    void WhenCreated() override;
    void WhenEnabled() override;

    static void Register();

private:
    void ChangeTone(Tone value);
    void FollowBalance();
    void ShowLook(Engine::Selectable::Look value, float seconds);
    void ShowLabel(const std::string& value);
    void WriteLabel(const std::string& value);
    Engine::Routine CountUp(int64_t from, int64_t to);

    Tone tone = Tone::Ink;
    Engine::Selectable::Look look = Engine::Selectable::Look::Normal;
    std::function<bool()> canPay; // none: it says no price
    Engine::RoutineHandle counting;
    std::string shownKey;
    // As content wrote them.
    std::string text;
    int textSize = 0;
    Engine::Ref<Engine::Sprite> sign, icon;
};

}
