/*
 * Holds a fixed table of text pairs, built at compile time and without a lookup of its own. The
 * entries aren't sorted, so a search has to go through them one by one and compare the exact key,
 * capitals and punctuation included. Where a key exists both plain and with the ending V2, the two
 * texts differ only by a line break after the comma.
 */
#pragma once

#include <string_view>

#include "engine/objects/Component.h"

namespace Dromel {

/// The partner's own Chinese wording of some texts. No screen takes its texts from here.
class DMLocalizationManager : public Engine::Component {
public:
    /// Chinese texts by the game's key, or by the English title.
    static constexpr std::pair<std::string_view, std::string_view> DMKeyTranslations[] = {
        {"RACCOON CHASE", "追捕浣熊"},
        {"OBSTACLE CRAZY", "突破障碍"},
        {"SPEED RUN", "极速跑酷"},
        {"COLLECTING STUFF", "收集"},
        {"BOSS BATTLE", "头目之战"},
        {"VERTIGO", "眩晕"},
        {"CRUISIN'", "巡航"},
        {"DRAGONLAND", "龙之城"},
        {"SAVE THE WORLD", "拯救世界"},
        {"OPEN CHESTS", "开启宝箱"},
        {"DOUBLE REWARDS", "双倍奖励"},
        {"CURRENCY EXCHANGE", "兑换"},
        {"eula", "最终用户许可协议"},
        {"privacy_policy", "隐私政策"},
        {"shop.infotext", "稍后开放"},
        {"settings.restore_warning_current", "如果点击“是”，\n你将继续之前的游戏。"},
        {"character.rescue_dorvo_description", "打败浣熊头目，解救多尔沃。"},
        {"character.rescue_tibbo_description", "打败浣熊头目，解救提波。"},
        {"character.rescue_osker_description", "打败浣熊头目，解救奥斯克。"},
        {"event.goal_9", "打败浣熊头目。"},
        {"event.goal_10", "一次跑酷中击败浣熊头目。"},
        {"character.rescue_mirena_descriptionV2", "打败浣熊头目，\n解救米蕾娜。"},
        {"character.rescue_dorvo_descriptionV2", "打败浣熊头目，\n解救多尔沃。"},
        {"character.rescue_tibbo_descriptionV2", "打败浣熊头目，\n解救提波。"},
        {"character.rescue_osker_descriptionV2", "打败浣熊头目，\n解救奥斯克。"},
        {"settings.entercoupon", "兑换码"},
    };

    // Registers the name alone; the table is no field of the component.
    static void Register();
};

}
