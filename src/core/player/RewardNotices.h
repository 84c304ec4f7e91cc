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

}  // namespace Orvanta
