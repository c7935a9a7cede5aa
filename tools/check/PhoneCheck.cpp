#include "PhoneCheck.h"

#include "core/util/CryptoUtils.h"
#include "desktop/PhoneNetwork.h"
#include "engine/content/Content.h"

using namespace Engine;

namespace {

const std::string Site = "https://" + std::string(Brenvik::Velmora::PhoneNetwork::Host);

class PhoneCheck {
public:
    std::vector<std::string> mistakes;

    void LookAtFile(const std::string& name) {
        const auto bytes = Content::Read(name);
        if (!bytes) return;
        file = name;
        try {
            LookAt(Json::Parse(std::string(bytes->begin(), bytes->end())));
        } catch (const std::exception& error) {
            mistakes.push_back(file + ": " + error.what());
        }
    }

private:
    std::string file;
    Brenvik::Velmora::PhoneNetwork network;

    void LookAt(const Json& node) {
        for (int i = 0; i < node.Count(); ++i) {
            const Json each = node[i];
            if (each.IsObject() || each.IsArray())
                LookAt(each);
            else if (each.AsText().starts_with(Site + "/"))
                LookAtAddress(each.AsText(), node["sha"].AsText());
        }
    }

    void LookAtAddress(const std::string& address, const std::string& digest) {
        const std::string path = Http::Address::Parse(address)->path;
        if (path.find('.') == std::string::npos) return; // a page, which the phone shows by itself
        const auto reply = network.Answer(path, {});
        if (reply.status != 200) {
            mistakes.push_back(file + ": " + address + " is no file of phone/web");
            return;
        }
        const std::string actual = Brenvik::CryptoUtils::Sha256(std::string(reply.body.begin(), reply.body.end()));
        if (!digest.empty() && digest != actual)
            mistakes.push_back(file + ": the \"sha\" of " + address + " is " + actual);
    }
};

}

std::vector<std::string> FindPhoneMistakes(std::string folder) {
    Content::Open(std::move(folder));
    PhoneCheck check;
    for (const char* name : {"phone/configuration.txt", "phone/partner.json"}) check.LookAtFile(name);
    Content::Close();
    return check.mistakes;
}
