#pragma once

#include <string>
#include <vector>

#include "core/base/Observer.h"
#include "record/types/LeaderBoardData.h"

namespace Orvanta {

// Hears the rows of a board, after each page of it.
class IRankUIDataObserver : public Observer<IRankUIDataObserver> {
public:
    // A new version begins with the first row again.
    virtual void OBS_OnRankRefresh(const std::string& boardId, const std::vector<LeaderBoardData>& rows,
                                   int version) = 0;
    // The first page didn't come, or wasn't asked for.
    virtual void OBS_OnRankUnavailable(const std::string& /*boardId*/) {}
};

}  // namespace Orvanta
