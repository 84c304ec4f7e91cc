#pragma once

#include <string>
#include <vector>

#include "features/activities/window/ActivityTab.h"
#include "features/activities/window/StepList.h"

namespace Orvanta {

// Words that the player collects, and the sets of them that buy rewards. A step's key lists its set.
class GetTheWordsTab : public ActivityTab {
public:
    static GetTheWordsTab* create(const ActivityInfo* activity) {
        return createObject<GetTheWordsTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    void onItemBtnClicked(int step);
    void onClaimed(int step, bool isOk, const std::string& text) override;

private:
    bool canExchange(int step) const;
    void refreshTotalCount();
    Widget* createRow(int step);
    void refreshItem(Widget& row, int step) const;

    std::vector<std::string> m_wordIds;
    StepList m_rows;
};

}  // namespace Orvanta
