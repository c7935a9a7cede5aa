/*
 * Holds the files in the data folder against earlier saves, the store's own file and the running
 * game, and throws Failure at the first contradiction. Saved and live state both pass through
 * Holdings, which turns them into one flat object of named figures, so that ExpectAtLeast can
 * compare either with the other. CheckFiles sets the baseline, the "saved" entry of the tally's
 * "audit" page, once a new save has passed its checks. CheckGame measures the live game against
 * that baseline, so it sees a save only after CheckFiles has run.
 */
#include "Auditor.h"

#include <fstream>
#include <sstream>

#include <fmt/format.h>
#include <sys/stat.h>

#include "FaultyDisk.h"
#include "Script.h"
#include "app/Main.h"
#include "characters/CharacterManager.h"
#include "engine/time/Clock.h"
#include "hub/builder/BuilderManager.h"
#include "screens/states/BaseGameState.h"
#include "screens/states/VqGameStateManager.h"
#include "user/UserManager.h"

namespace Journey {
namespace {

using namespace Brenvik::Velmora;
using Engine::Json;

constexpr const char* OrdersKey = "PurchasingWorker.ProcessingPurchases";
constexpr int FramesBetweenLooks = 30;
// Six looks, 30 frames apart, are 180 frames: three seconds at 60 frames a second.
constexpr size_t LooksUntilSaved = 6;

// A file that can't be opened gives an empty text, which ReadPreferences takes as missing.
std::string TextOf(const std::string& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

// A file put in place by a rename brings another inode, which tells it apart even if the times are
// equal. If stat fails, the zeroed struct gives "0 0 0;", so a file's first appearance counts as a
// change too.
std::string StampOf(const std::string& file) {
    struct stat info{};
    stat(file.c_str(), &info);
    return fmt::format("{} {} {};", info.st_ino, info.st_mtim.tv_sec, info.st_mtim.tv_nsec);
}

/// Between the two renames of a save there is only the last good file.
Json ReadPreferences(const std::string& folder) {
    for (const char* name : {"/preferences", "/preferences.last"}) {
        const std::string text = TextOf(folder + name);
        if (text.empty()) continue;
        // Skips the first line. Without a line break, npos + 1 wraps to 0 and the whole text is
        // parsed.
        const Json saved = Json::TryParse(text.substr(text.find('\n') + 1));
        if (!saved.IsObject()) throw Failure(folder + name + " is damaged");
        return saved;
    }
    return {};
}

Json Document(const Json& saved, const char* key) { return Json::TryParse(saved["texts"][key].AsText()); }

// Gives each set bit a figure of its own: 5 becomes "tutorial 0" and "tutorial 2". Compared as
// plain numbers, a change from 5 to 8 would pass as a gain, though two bits were lost.
void SetBits(Json& holdings, const std::string& name, int64_t bits) {
    for (int bit = 0; bit < 32; ++bit)
        if (bits >> bit & 1) holdings.Set(fmt::format("{} {}", name, bit), 1);
}

// Spending must not look like a loss, so "had" adds the spent amount to the balance. A balance of
// 30 with 20 spent is 50, and after paying 10 more it is 20 and 30, still 50.
Json Holdings(const Json& currencies, const Json& builder, const Json& heroes, int64_t tutorials, int64_t bestScore) {
    Json holdings = Json::Object({{"best score", bestScore}});
    for (const Json& account : currencies["accounts"].Items()) {
        const std::string id = account["id"].AsText();
        holdings.Set(id + " had", account["balance"].AsInt64() + account["cD"].AsInt64());
        holdings.Set(id + " spent", account["cD"].AsInt64());
    }
    // A new world's attractions still show the last one's levels until it is unlocked.
    int64_t built = 1000 * builder["CurrentWorldIndex"].AsInt64();
    if (builder["CurrentWorldState"].AsInt() != 0)
        for (const Json& level : builder["CurrentAttractionLevels"].Items()) built += level.AsInt();
    // World index 2 with levels 3, 4 and 1 makes 2008, and index 3 starts at 3000. So the figure
    // rises over a change of world, as long as the levels of one world add up to less than 1000.
    holdings.Set("builder", built);
    for (const Json& hero : heroes["CharactersProgressionState"].Items()) {
        const Json skins = hero["SkinsProgressionStates"];
        if (!skins[0]["Locked"].AsBool()) holdings.Set(skins[0]["Id"].AsText(), 1);
        for (const Json& skin : skins.Items())
            SetBits(holdings, skin["Id"].AsText() + " part", skin["UnlockedSkinData"].AsInt());
    }
    SetBits(holdings, "tutorial", tutorials);
    return holdings;
}

// Has to pass the same sources in the same order as LiveHoldings, since the results of both are
// compared name by name.
Json SavedHoldings(const Json& saved) {
    return Holdings(Document(saved, "UserState.CurrencyState"), Document(saved, "Builder.State"),
                    Document(saved, "Home.SelectedCharacter"), saved["texts"]["LocalState.tS"].AsInt64(),
                    saved["texts"]["LocalState.hSV2"].AsInt64());
}

Json LiveHoldings(VqGameStateManager& game) {
    const LocalUser& user = game.userManager->GetLocalUser();
    return Holdings(game.currencyManager->GetCurrencyState().ToJson(),
                    Json::Parse(game.builderManager->StateLogic().State().ToJson()),
                    Json::Parse(game.characterManager->state.ToJson()), user.tutorialState, user.highScore);
}

// Walks the names in least, so a figure that is new in holdings passes, and an empty least demands
// nothing.
void ExpectAtLeast(const Json& holdings, const Json& least, const char* what) {
    for (const std::string& name : least.Names())
        if (holdings[name].AsInt64() < least[name].AsInt64())
            throw Failure(fmt::format("{}: \"{}\" is {}, and was {}", what, name, holdings[name].AsInt64(),
                                      least[name].AsInt64()));
}

/// What the game has noted that it sells as that product. The last one is paid next.
std::vector<Json> OrdersOf(const Json& saved, const std::string& product) {
    std::vector<Json> orders = Document(saved, OrdersKey).Items();
    std::erase_if(orders, [&](const Json& order) { return order["iapId"].AsText() != product; });
    // CheckPurchases calls back() on the result without a look, so an empty list must not get out.
    if (orders.empty()) throw Failure("the store has sold " + product + ", of which the saved game knows nothing");
    return orders;
}

/// Takes the order's currencies off `gains` if they are all among them.
bool TakeGoods(const Json& order, Json& gains) {
    // Works on a copy, so that an order whose second reward isn't covered leaves gains as it was.
    Json left = gains.Copy();
    for (const Json& reward : order["data"]["rs"].Items()) {
        if (reward["t"].AsText() != "CURRENCY") continue;
        const std::string name = reward["id"].AsText() + " had";
        left.Set(name, left[name].AsInt64() - (reward.Has("a") ? reward["a"].AsInt64() : 1));
        if (left[name].AsInt64() < 0) return false;
    }
    // An order without currency rewards takes nothing and gives false, so it can't count as
    // delivered by way of its goods.
    const bool hasTaken = !left.Same(gains);
    gains = left;
    return hasTaken;
}

bool BringsCurrencies(const Json& order) {
    return std::ranges::any_of(order["data"]["rs"].Items(),
                               [](const Json& reward) { return reward["t"].AsText() == "CURRENCY"; });
}

int64_t SumOf(const Json& amounts) {
    int64_t sum = 0;
    for (const std::string& name : amounts.Names()) sum += amounts[name].AsInt64();
    return sum;
}

/// What was paid and confirmed within a frame, so that the store's file never showed it: the order whose goods account
/// for most of `gains`. It may be older than others, which were cancelled. If there is none, it is the latest of those
/// that bring no currencies, as a pass.
std::string UnseenProduct(const Json& saved, const Json& gains) {
    std::string product;
    // Starting from the whole sum, an order has to take something to win. With gains of 500 coins
    // and 20 gems, an order of 100 coins leaves 420 and one of 500 coins leaves 20, so the second
    // is chosen. Among equals the first stays.
    int64_t least = SumOf(gains), lastStart = -1;
    for (const Json& order : Document(saved, OrdersKey).Items()) {
        if (order["startTime"].AsInt64() <= lastStart || BringsCurrencies(order)) continue;
        lastStart = order["startTime"].AsInt64();
        product = order["iapId"].AsText();
    }
    for (const Json& order : Document(saved, OrdersKey).Items()) {
        Json left = gains.Copy();
        if (!TakeGoods(order, left) || SumOf(left) >= least) continue;
        least = SumOf(left);
        product = order["iapId"].AsText();
    }
    return product;
}

bool HasPass(const Json& saved) {
    return saved["ints"]["scorevent.battlepasspurchased"].AsInt() > 0 ||
           saved["ints"]["scoreevent.passesowed"].AsInt() > 0;
}

}

Json Auditor::ReadStore() const { return Json::TryParse(TextOf(dataFolder + "/phone.json")); }

void Auditor::CheckFiles() {
    const std::string stamps = StampOf(dataFolder + "/preferences") + StampOf(dataFolder + "/phone.json");
    // The stamps are taken before the files are read, so a save that lands in between is looked at
    // again the next time.
    if (std::exchange(seenFiles, stamps) == stamps) return;
    const Json saved = ReadPreferences(dataFolder);
    const Json holdings = SavedHoldings(saved);
    ExpectAtLeast(holdings, tally.Page("audit")["saved"], "a save has lost something");
    // Has to come before the new baseline is set, because it works out the gains from the old one.
    CheckPurchases(saved, holdings);
    tally.Page("audit").Set("saved", holdings);
    tally.Keep();
}

// Goes in three steps. The store's file adds the purchases it holds to open, then each newly noted
// transaction takes its goods off gains, and at last the rest of gains and the store's count are
// checked against what is open.
void Auditor::CheckPurchases(const Json& saved, const Json& holdings) {
    const Json store = ReadStore();
    Json open = tally.Page("open purchases"); // products by transaction
    Json granted = tally.Page("granted purchases");
    Json held = Json::Object();
    for (const Json& purchase : store["purchases"].Items()) {
        held.Set(purchase["transactionId"].AsText(), true);
        open.Set(purchase["transactionId"].AsText(), purchase["id"]);
    }
    Json gains = Json::Object();
    // What this save has more than the last: 150 against 100 is a gain of 50.
    for (const std::string& name : holdings.Names())
        gains.Set(name, holdings[name].AsInt64() - tally.Page("audit")["saved"][name].AsInt64());

    Json noted = Json::Object();
    for (const Json& entry : Document(saved, "PurchasingWorker.GrantedTransactions").Items()) {
        const std::string id = entry.AsText();
        if (noted.Has(id)) throw Failure(id + " was granted twice");
        noted.Set(id, true);
        // Accounted for in an earlier save, so its goods aren't looked for among these gains.
        if (granted.Has(id)) continue;
        if (!open.Has(id)) open.Set(id, UnseenProduct(saved, gains));
        const std::vector<Json> orders = OrdersOf(saved, open[id].AsText());
        // Goods that are found leave gains, so two transactions of 100 coins each need a gain of
        // 200. none_of stops at the first order that fits, which keeps one transaction from taking
        // goods twice.
        const auto isGranted = [&](const Json& order) {
            return order["procId"].AsText() == "BattlePass" ? HasPass(saved) : TakeGoods(order, gains);
        };
        if (std::ranges::none_of(orders, isGranted))
            throw Failure(id + " counts as granted, but its goods aren't in that save: " + orders.back().ToText());
        granted.Set(id, 1);
    }

    int waiting = 0;
    for (const std::string& id : open.Names()) {
        // The noted transactions have had their goods taken off by now. If the rest still covers
        // an open purchase, those goods came without a new note in this save.
        if (TakeGoods(OrdersOf(saved, open[id].AsText()).back(), gains))
            throw Failure("the goods of " + id + " came in another save than its transaction");
        if (!held.Has(id))
            open.Remove(id);
        else if (!granted.Has(id))
            ++waiting;
    }
    // With three sold, two may be granted while one is held and waits. A purchase that the store
    // has let go of without a grant is in neither number, so the sum falls short.
    if (granted.Count() + waiting != store["purchaseCount"].AsInt())
        throw Failure(fmt::format("the store has sold {}, but {} are granted and {} wait",
                                  store["purchaseCount"].AsInt(), granted.Count(), waiting));
}

void Auditor::CheckGame() {
    VqGameStateManager& game = Main::Instance()->GetGameStateManager();
    // Stands above the frame test, so that balances are checked at every call and the costlier
    // comparison only at every 30th frame, or at once while there is nothing recent.
    for (const std::string_view id : VqCurrencyManager::AllCurrencies)
        if (const int balance = game.currencyManager->Balance(id); balance < 0)
            throw Failure(fmt::format("the player has {} {}", balance, id));
    if (!recent.empty() && Engine::Clock::FrameCount() % FramesBetweenLooks != 0) return;

    const Json saved = tally.Page("audit")["saved"];
    recent.push_back(LiveHoldings(game));
    ExpectAtLeast(recent.back(), saved, "the game has less than was saved");
    const bool isInRun = game.ActiveStates().front()->GameState() == GameStates::Runner &&
                         game.CurrentState()->GameState() != GameStates::GameOver;
    // Keeps just the newest look, so the three seconds start afresh when the run is over or the
    // disk has room again.
    if (isInRun || FaultyDisk::isFull) recent.erase(recent.begin(), recent.end() - 1);
    if (recent.size() <= LooksUntilSaved) return;
    // With seven looks in the queue the front one is six intervals old, so the save must have
    // caught up with it. Removing it leaves six for the next look.
    ExpectAtLeast(saved, recent.front(), "three seconds later it isn't saved");
    recent.pop_front();
}

void Auditor::CheckSettled() const {
    const Json held = ReadStore()["purchases"];
    if (held.Count() > 0) throw Failure("the store still holds " + held.ToText());
}

}
