#include "features/guild/tabs/GuildBuildingKind.h"

#include "core/base/FindRecord.h"
#include "features/guild/GuildMgr.h"

namespace Orvanta {

GuildBuildingKind GuildBuildingKind::find(const std::string& name) {
    const auto& kinds = getGuildBuildingKinds();
    const auto found = std::ranges::find(kinds, name, &GuildBuildingKind::name);
    return found == kinds.end() ? GuildBuildingKind{name} : *found;
}

int GuildBuildingKind::getBonus(int level) const {
    const BaseAdds adds = GuildMgr::getInstance()->calTotalBuffByLevel(name, level);
    const int* bonus = findRecordAt(adds, attribute);
    return bonus ? *bonus : 0;
}

const std::array<GuildBuildingKind, 4>& getGuildBuildingKinds() {
    static const std::array<GuildBuildingKind, 4> kinds{{
        {"b1", "Atk", "UI/GuildUI/gongjijianzhu.png", 0},
        {"b2", "Def", "UI/GuildUI/fangyujianzhu.png", 1},
        {"b3", "Hp", "UI/GuildUI/shengmingjianzhu.png", 2},
        {"b4", "Skill", "UI/GuildUI/jinengjianzhu.png", 3},
    }};
    return kinds;
}

}  // namespace Orvanta
