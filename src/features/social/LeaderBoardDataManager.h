#pragma once

#include <memory>

#include "core/base/Singleton.h"
#include "features/social/ILeaderBoardImp.h"

namespace Orvanta {

// The leaderboards, from whatever source is installed.
class LeaderBoardDataManager : public Singleton<LeaderBoardDataManager> {
public:
    void setCurImp(std::unique_ptr<ILeaderBoardImp> source) { m_curImp = std::move(source); }

private:
    std::unique_ptr<ILeaderBoardImp> m_curImp;
};

}  // namespace Orvanta
