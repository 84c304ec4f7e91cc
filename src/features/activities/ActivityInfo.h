#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// Of "year-month-day" or "year-month-day-hour-minute-second" in local time; -1 for another text.
int getTimeFromString(const std::string& text);

struct ActivityBasicInfo {
    std::string id;
    std::string title;
    std::string startTime;
    std::string endTime;
    std::string desc;
    std::string rewards;
    std::string icon;
    int curStep = 0;
    int remainDays = 0;
    int type = 24;
    int subtype = 0;
    int cost = 0;
    int progress = 0;
    int total = 0;
    int dayTimes = 0;
    int dayGacha = 0;
    std::string trailerBgImage;
    std::string trailerStartTime;
    std::string trailerDesc;
    std::string showItemId;
    int endTimestamp = 0;
    int vipLimitLevel = 0;
    int worth = 0;
};

// One step of an activity, with its target and its rewards.
struct ActivityExtraInfo {
    // 0 in progress, 1 claimable, 2 claimed, 3 ended.
    int status = 0;
    std::string strTarget;
    int cntTarget = 0;
    std::string desc;
    std::vector<std::string> rewardIds;
    int curProcess = 0;
    int cost = 0;
    int limit = 0;

    bool isCanbeClimed() const { return status == 1; }
};

struct ActivityInfo {
    ActivityBasicInfo basic;
    std::vector<ActivityExtraInfo> extras;
    bool isActived() const;
    // Announced, but not begun.
    bool isInTrailer() const;
    bool canClaim() const;
};

}  // namespace Orvanta
