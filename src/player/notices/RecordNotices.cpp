#include "player/notices/RecordNotices.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "town/notices/NoticeManager.h"
#include "town/topbar/TopFrameNode.h"

namespace Orvanta {

void showVisibleBattlePointChangeEffect(bool show) {
    static int s_shown = 0;
    const int point = GameRecord::getInstance()->getVisualBattlePoint(show);
    const int former = std::exchange(s_shown, point);
    if (former <= 0 || former == point) return;
    if (show) OverlapHint::getInstance()->_showRaiseBattlePoint(former, point);
    TopFrameNode::getInstance()->refreshVisualBattlePoint();
}

void processNotify(const std::string& type, const std::string&) {
    if (type == StringDefine::NTIF_NEWMAIL) NoticeManager::getInstance()->updateMail();
}

}  // namespace Orvanta
