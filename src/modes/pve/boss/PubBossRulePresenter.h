#pragma once

#include <string>
#include <vector>

namespace engine {
class ListView;
}

namespace Orvanta {

class ModuleUI;
struct PubBossRewardData;

// The popup with a public boss's rules and the rewards of its ranks. A tap closes it.
class PubBossRulePresenter {
public:
    static ModuleUI* present(int bossType);
    static ModuleUI* present(const std::vector<PubBossRewardData>& rewards, const std::string& ruleText);
    static void createRewardItem(const PubBossRewardData& ranks, ListView& list);
};

}  // namespace Orvanta
