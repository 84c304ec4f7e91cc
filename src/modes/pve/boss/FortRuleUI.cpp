#include "modes/pve/boss/FortRuleUI.h"

#include "config/tables/FeatureTables.h"
#include "core/base/FindRecord.h"
#include "engine/ui/ListView.h"
#include "features/guild/GuildMgr.h"
#include "player/items/RewardList.h"

namespace Orvanta {

namespace {

ChildBinding showOwnRewards(const char* listName, const std::map<std::string, std::string>& rewardsByRole) {
    return [listName, &rewardsByRole](const ChildBinder& children) {
        const std::string* rewards = findRecord(rewardsByRole, GuildMgr::getInstance()->getCurUserRole());
        if (rewards && !rewards->empty())
            generateCommonRewardListView(children.g<ListView*>(listName), *rewards, 300, 0.6f, 16, false);
    };
}

}  // namespace

bool FortRuleUI::init(const FortData& fort) {
    if (!initWithLayout("UI/FortUI/FortRuleLayer.csb",
                        {showOwnRewards("listView1", fort.holdNowRewardMap),
                         showOwnRewards("listView2", fort.holdContinueRewardMap)}))
        return false;
    swallowAllTouchEvent([this] { closeIfOnTop(); });
    return true;
}

}  // namespace Orvanta
