#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/base/Singleton.h"
#include "core/player/IGlobalObserver.h"
#include "town/NoticeOnceData.h"

namespace Orvanta {

// The red dots that tell where something waits for the player.
class NoticeManager : public Singleton<NoticeManager>, public IGlobalObserver {
public:
    void resetLoginState();
    void updateMail();
    void updateActivity(const std::string& activityId);
    void updateDhammaNotice();
    // While many materials change.
    void pauseDhammaNotice(bool pause);
    // The kinds of fragments that can be joined.
    void updateBagFragment(int count);
    void updateFragment(const std::string& id, int count);
    void updatePolicyUINotice();

    // Not seen yet: equipment, formation charts, and how many of the bag's equipment by part.
    std::vector<NoticeOnceData> m_newEquip;
    std::vector<NoticeOnceData> m_newPolicy;
    std::map<int, int> m_newBagEquip;
};

}  // namespace Orvanta
