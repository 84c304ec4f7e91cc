#pragma once

#include <string>
#include <vector>

#include "record/types/ActivityType.h"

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
    // A price; where the whole activity is claimed at once, its status as that of a step.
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
    enum Status { kInProgress = 0, kClaimable = 1, kClaimed = 2, kEnded = 3 };

    int status = kInProgress;
    std::string strTarget;
    int cntTarget = 0;
    std::string desc;
    std::vector<std::string> rewardIds;
    int curProcess = 0;
    int cost = 0;
    int limit = 0;

    bool isCanbeClimed() const { return status == kClaimable; }
    bool isClaimed() const { return status == kClaimed; }
    bool isOpen() const { return status == kInProgress || status == kClaimable; }
    // Of what can be bought or exchanged up to `limit` times.
    bool isExhausted() const { return curProcess >= limit; }
};

struct ActivityInfo {
    ActivityBasicInfo basic;
    std::vector<ActivityExtraInfo> extras;

    ActivityType getType() const { return static_cast<ActivityType>(basic.type); }
    bool isActived() const;
    bool hasEnded() const;
    // Announced, but not begun.
    bool isInTrailer() const;
    bool canClaim() const;
    // Of the events that give a month's or a life's pass its gifts.
    bool isPassHeld() const;
};

}  // namespace Orvanta
