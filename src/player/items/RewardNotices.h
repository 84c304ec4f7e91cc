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

// An answer has paid them. Gems, pet food and rare coins are nothing that it can name: the next record brings
// them, soon.
void awaitUnnamed(const std::vector<std::string>& rewards);
// Tells the player of what an answer has paid.
void showRewards(const std::vector<std::string>& rewards);
// Adds them to the record, each so many times, and tells of them.
void grantRewards(const std::vector<std::string>& rewards, int times = 1);
// One notice for each kind, however many there are.
void grantFormatRewards(const std::vector<std::string>& rewards);

}  // namespace Orvanta
