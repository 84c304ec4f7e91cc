#pragma once

#include <string>

#include "features/activities/window/ActivityTab.h"
#include "features/activities/window/StepList.h"

namespace Orvanta {

// Goods for other goods, each exchange a few times. A step's key lists what it takes.
class ExchangeGoodsTab : public ActivityTab {
public:
    static ExchangeGoodsTab* create(const ActivityInfo* activity) {
        return createObject<ExchangeGoodsTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    void onGetBtnClicked(int step);
    void onClaimed(int step, bool isOk, const std::string& text) override;
    bool lockUI() const override { return !m_isReady; }

private:
    bool hasIngredients(int step) const;
    Widget* createRow(int step);

    StepList m_rows;
};

}  // namespace Orvanta
