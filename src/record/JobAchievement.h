#pragma once

#include "config/GameTypes.h"

namespace Orvanta {

// The first of the three achievements for a level of a character with this job; the next two follow it.
// -1 for a job without any.
constexpr int getJobAchievement(JobType job) {
    switch (job) {
        case JobType::Sword:
            return 3200;
        case JobType::Assa:
            return 3100;
        case JobType::Master:
            return 2810;
        case JobType::Fist:
            return 2900;
        case JobType::Hercule:
            return 3000;
        case JobType::GSword:
            return 2800;
        default:
            return -1;
    }
}

}  // namespace Orvanta
