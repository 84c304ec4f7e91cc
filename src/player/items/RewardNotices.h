#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Orvanta {

// Shows rewards over everything and, with `credit`, adds them to the record, each so many times.
void showRewardNotice(const std::vector<std::string>& rewards, const std::function<void()>& done, bool credit,
                      int times);
// The same where "item:count" is written out in the references.
void showFormatRewardNotice(const std::vector<std::string>& rewards, const std::function<void()>& done,
                            bool credit, int times);

// Tells the player of rewards that the record has already.
void showRewards(const std::vector<std::string>& rewards);
// Adds them to the record, each so many times, and tells of them.
void grantRewards(const std::vector<std::string>& rewards, int times = 1);
// One notice for each kind, however many there are.
void grantFormatRewards(const std::vector<std::string>& rewards);

}  // namespace Orvanta
