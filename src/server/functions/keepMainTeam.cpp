#include "server/functions/keepMainTeam.h"

#include "core/files/ResourceFiles.h"
#include "record/GameRecord.h"
#include "record/KeptMainTeam.h"
#include "server/functions/WebServersGrowth.h"

namespace Orvanta {

void keepMainTeam() {
    const std::vector<int> team = GameRecord::getInstance()->getCurRoleIds(StageType::Normal);
    if (isOfflineVer() || team == KeptMainTeam::getInstance()->ids) return;
    WebServersGrowth::refreshProperties([team](bool isOk) {
        if (isOk) KeptMainTeam::getInstance()->ids = team;
    });
}

}  // namespace Orvanta
