/*
 * Answers web requests without a network: scripted replies come first, in the order they were
 * added, then files under "phone/web", and otherwise status 404.
 */
#include "engine/device/PhoneNetwork.h"

#include "engine/content/Content.h"

namespace Engine {
namespace {

/// The file of that path, or the JSON file of the path or of one above it, since a path may end in ids.
std::optional<Bytes> ReadWebFile(const std::string& path) {
    if (auto file = Content::Read("phone/web" + path)) return file;
    // "/shop/items/7" tries "/shop/items/7.json", "/shop/items.json" and "/shop.json". The path
    // must begin with a slash, since each turn cuts at the last one.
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
    // -1 means without end; Answer counts only positive numbers down and passes over a reply at 0.
    const int times = reply.Has("times") ? reply["times"].AsInt() : -1;
    std::lock_guard lock(mutex);
    scripted.push_back(
        {reply["path"].AsText(), {status, Bytes(text.begin(), text.end()), reply["silent"].AsBool()}, times});
}

Http::StandInReply PhoneNetwork::Answer(const std::string& path) {
    {
        std::lock_guard lock(mutex);
        for (ScriptedReply& each : scripted) {
            // The scripted path is a prefix, so "/shop" also answers "/shop/items", and an earlier
            // short one hides later longer ones.
            if (each.timesLeft == 0 || !path.starts_with(each.path)) continue;
            if (each.timesLeft > 0) --each.timesLeft;
            return each.reply;
        }
    }
    std::optional<Bytes> file = ReadWebFile(path);
    if (!file) return {.status = 404};
    return {.body = std::move(*file)};
}

}
