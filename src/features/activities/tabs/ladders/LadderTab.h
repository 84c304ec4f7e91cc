#pragma once

#include <string>

#include "features/activities/window/ActivityTab.h"
#include "features/activities/window/StepList.h"

namespace Orvanta {

struct LadderKind;

// Steps with rising targets for one value, such as the gold that was charged. The activity's type says which.
class LadderTab : public ActivityTab {
public:
    static LadderTab* create(const ActivityInfo* activity) { return createObject<LadderTab>(activity); }
    bool init(const ActivityInfo* activity) override;

    void refresh() override;
    void updateData() { m_rows.refreshItems(); }
    void onBtnClicked(int step);
    void onChargeBtnClicked();
    void onClaimed(int step, bool isOk, const std::string& text) override;
    bool isShowAttachInfo() const override;
    // The value, whatever it counts.
    int getChargeCount() const;

private:
    void showHead();
    Widget* createRow(int step);
    void refreshRow(Widget& row, int step) const;
    // Reached and not claimed.
    bool isComplete(int step) const;

    const LadderKind* m_kind = nullptr;
    StepList m_rows;
};

}  // namespace Orvanta
