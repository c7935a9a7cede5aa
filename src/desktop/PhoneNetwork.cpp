#include "desktop/PhoneNetwork.h"

#include "engine/content/Content.h"

namespace Brenvik::Velmora {

using namespace Engine;
namespace {

constexpr std::string_view CouponsPath = "/rest/coupons/";
constexpr const char* RedeemedCouponsFile = "phone-coupons.json";

/// The file of that path, or the JSON file of the path or of one above it, since a path may end in ids.
std::optional<Bytes> ReadWebFile(const std::string& path) {
    if (auto file = Content::Read("phone/web" + path)) return file;
    for (std::string above = path; !above.empty(); above.resize(above.rfind('/')))
        if (auto file = Content::Read("phone/web" + above + ".json")) return file;
    return std::nullopt;
}

}

std::string PhoneNetwork::MistakeIn(const Json& reply) {
    if (!reply["path"].AsText().starts_with('/')) return "a reply needs a \"path\" that begins with /";
    const int status = reply["status"].AsInt();
    if (reply.Has("status") && (status < 200 || status > 599)) return "a reply's \"status\" is 200 to 599";
    return {};
}

void PhoneNetwork::Script(const Json& reply) {
    const Json body = reply["body"];
    const std::string text = body.IsObject() || body.IsArray() ? body.ToText() : body.AsText();
    const int status = reply.Has("status") ? reply["status"].AsInt() : 200;
    const int times = reply.Has("times") ? reply["times"].AsInt() : -1;
    std::lock_guard lock(mutex);
    scripted.push_back(
        {reply["path"].AsText(), {status, Bytes(text.begin(), text.end()), reply["silent"].AsBool()}, times});
}

Http::StandInReply PhoneNetwork::Answer(const std::string& path, const Bytes& body) {
    {
        std::lock_guard lock(mutex);
        for (ScriptedReply& each : scripted) {
            if (each.timesLeft == 0 || !path.starts_with(each.path)) continue;
            if (each.timesLeft > 0) --each.timesLeft;
            return each.reply;
        }
    }
    if (path.starts_with(CouponsPath)) {
        const Json request = Json::TryParse(std::string(body.begin(), body.end()));
        const std::string reply = RedeemCoupon(request["id"].AsText()).ToText();
        return {.body = Bytes(reply.begin(), reply.end())};
    }
    std::optional<Bytes> file = ReadWebFile(path);
    if (!file) return {.status = 404};
    return {.body = std::move(*file)};
}

/// Each coupon of the content pack is good once for a data folder.
Json PhoneNetwork::RedeemCoupon(const std::string& code) {
    const Bytes coupons = Content::Read("phone/coupons.txt").value_or(Bytes());
    const Json reply = Json::TryParse(std::string(coupons.begin(), coupons.end()))[code];
    if (!reply.Exists()) return Json::Object({{"responseCode", 404}});

    std::lock_guard lock(mutex);
    Json redeemed = Json::TryParse(Files::ReadText(RedeemedCouponsFile).value_or(""));
    if (!redeemed.IsObject()) redeemed = Json::Object();
    if (redeemed.Has(code)) return Json::Object({{"responseCode", 400}});
    Files::Write(RedeemedCouponsFile, redeemed.Set(code, true).ToText());
    return reply;
}

}
