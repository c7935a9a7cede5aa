/*
 * Checks the phone's own files in the content pack against the rest of the pack and returns the
 * mistakes as lines of text. One check walks through the JSON files and looks up each reward and
 * each address on the phone's site; the other looks for states without data. Both open the content
 * folder themselves and close it again, so no other content may be in use meanwhile, and nothing
 * loaded from it may be kept.
 */
#include "PhoneCheck.h"

#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "core/util/CryptoUtils.h"
#include "desktop/PhoneNetwork.h"
#include "economy/rewards/RewardItem.h"
#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "screens/states/RegisterState.h"
#include "screens/states/StatesData.h"

using namespace Engine;
using namespace Brenvik::Velmora;

namespace {

const std::string Site = "https://" + std::string(PhoneNetwork::Host);

// Goes through all hero groups at each call. The cast holds because LoadAll is asked for that one
// class.
bool IsSkin(const std::string& id) {
    return std::ranges::any_of(
        Content::LoadAll(*FindType(typeid(CharacterSkinGroup)), "characters"),
        [&](Object* hero) { return static_cast<CharacterSkinGroup*>(hero)->GetSkinDataByID(id) != nullptr; });
}

class PhoneCheck {
public:
    std::vector<std::string> mistakes;

    // A file that is not there is passed over without a mistake. The name is stored first because
    // every message below begins with it.
    void LookAtFile(const std::string& name) {
        const auto bytes = Content::Read(name);
        if (!bytes) return;
        file = name;
        try {
            LookAt(Json::Parse(std::string(bytes->begin(), bytes->end())));
        } catch (const ContentError&) { // of the pack, whose own check tells it
        } catch (const std::exception& error) {
            mistakes.push_back(file + ": " + error.what());
        }
    }

private:
    std::string file;
    PhoneNetwork network;

    // Goes down through all objects and arrays. Rewards are known by their place in a list called
    // "rs", addresses by their text alone. The slash after Site keeps out a longer host name that
    // only begins the same way.
    void LookAt(const Json& node) {
        if (node.IsObject())
            for (const Json& reward : node["rs"].Items()) LookAtReward(reward["t"].AsText(), reward["v"].AsText());
        for (int i = 0; i < node.Count(); ++i) {
            const Json each = node[i];
            if (each.IsObject() || each.IsArray())
                LookAt(each);
            else if (each.AsText().starts_with(Site + "/"))
                LookAtAddress(each.AsText(), node["sha"].AsText());
        }
    }

    // UNLOCK has to name a skin of some hero; with another type the value itself has to be a known
    // kind of reward.
    void LookAtReward(const std::string& type, const std::string& value) {
        const bool isThere = type == "UNLOCK" ? IsSkin(value) : RewardItem::GetRewardType(value) != RewardType::None;
        if (!isThere) mistakes.push_back(file + ": there is no reward " + type + " \"" + value + "\"");
    }

    void LookAtAddress(const std::string& address, const std::string& digest) {
        const std::string path = Http::Address::Parse(address)->path;
        if (path.find('.') == std::string::npos) return; // a page, which the phone shows by itself
        // The answer comes from PhoneNetwork, the same class that serves the desktop phone, so the
        // check sees the bytes the game would get.
        const auto reply = network.Answer(path, {});
        if (reply.status != 200) {
            mistakes.push_back(file + ": " + address + " is no file of phone/web");
            return;
        }
        const std::string actual = Brenvik::CryptoUtils::Sha256(std::string(reply.body.begin(), reply.body.end()));
        // An address without a "sha" is only checked for being there. The message gives the actual
        // digest, ready to be put into the file.
        if (!digest.empty() && digest != actual)
            mistakes.push_back(file + ": the \"sha\" of " + address + " is " + actual);
    }
};

}

// The content has to stay open until both files are done, since looking up a skin loads heroes
// from it.
std::vector<std::string> FindPhoneMistakes(std::string folder) {
    Content::Open(std::move(folder));
    PhoneCheck check;
    for (const char* name : {"phone/configuration.txt", "phone/partner.json"}) check.LookAtFile(name);
    Content::Close();
    return check.mistakes;
}

std::vector<std::string> FindMissingStates(std::string folder) {
    Content::Open(std::move(folder));
    std::vector<std::string> mistakes;
    const auto* states = Content::Load<StatesData>("app/states");
    const auto* partnerStates = Content::Load<StatesData>("DMStatesData");
    // A state is missing only if neither list has it. If one of the lists cannot be loaded,
    // nothing is reported here, as every state would seem to be missing.
    for (const StateClass& each : stateClasses)
        if (states && partnerStates && !states->Find(each.id) && !partnerStates->Find(each.id))
            mistakes.push_back("app/states.json: the state " + NameOf(each.id) + " has no entry");
    Content::Close();
    return mistakes;
}
