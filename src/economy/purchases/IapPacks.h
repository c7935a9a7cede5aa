#pragma once

#include <span>

#include "monetisation/purchases/IapPack.h"

namespace Brenvik::Velmora {

/// The game's in-app products. Their ids begin with the app's id and depend on the store, so the table is built on
/// first use.
class IapPacks {
public:
    /// In the order of the table.
    enum Name {
        TokenPack1,
        TokenPack2,
        TokenPack3,
        TokenPack4,
        TokenPack5,
        TokenPack6,
        StarterPack1,
        StarterPack2,
        StarterPack3,
        StarterPack4,
        BattlePassPurchase,
        Firstbuy1, // these last are the partner edition's
        Firstbuy2,
        Firstbuy3,
        Firstbuy4,
        Packcoins1,
        Packgems1
    };

    static const IapPack& Get(Name name) { return All()[name]; }
    static std::span<const IapPack> All();
    static std::span<const IapPack> DMAddIap() { return Range(Firstbuy1, Packgems1); }

    // None for an id that isn't among them.
    static const IapPack* FindFromId(std::string_view iapId) { return Find(All(), iapId); }
    static const IapPack* FindFromDMId(std::string_view iapId) { return Find(DMAddIap(), iapId); }

    static bool IsTokenPack(std::string_view iapId) { return Find(Range(TokenPack1, TokenPack6), iapId); }
    static bool IsStarterPack(std::string_view iapId) { return Find(Range(StarterPack1, StarterPack4), iapId); }

private:
    static std::span<const IapPack> Range(Name first, Name last) { return All().subspan(first, last - first + 1); }
    static const IapPack* Find(std::span<const IapPack> packs, std::string_view iapId);
};

}
