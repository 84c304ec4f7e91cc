#pragma once

#include <functional>
#include <string>

#include "engine/ui/Widget.h"

namespace Orvanta {

// A row for somebody who can be hired or forced to work.
class GoldMineWorkerItem : public Widget {
public:
    static GoldMineWorkerItem* create() { return createObject<GoldMineWorkerItem>(); }

    bool init() override;
    void setNameLabel(const std::string& name);
    void setPower(int power);
    void setIcon(const std::string& avatar);
    void setStatus(const std::string& text);
    void refreshBtns(bool isDisabled);

    std::function<void()> m_fightCallback;
    std::function<void()> m_hireCallback;

private:
    Node* m_layout = nullptr;
};

}  // namespace Orvanta
