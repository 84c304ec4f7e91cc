#pragma once

#include <functional>

namespace Orvanta {

// Each sends what waits in the record and then forgets that, but not what has changed meanwhile. After a
// failure `then` doesn't run, and all waits for the next upload.
void uploadPendingAchievements(const std::function<void()>& then = nullptr);
void uploadPendingStatistics(const std::function<void()>& then = nullptr);
// The achievements, then the statistics.
void uploadPendingProgress(const std::function<void()>& then = nullptr);

}  // namespace Orvanta
