#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

class OrvantaRichLabel;

// Base of the notices that say what is missing, with buttons that lead to where it can be had.
class SkipNotice : public ModuleUI {
public:
    // "Text", for an opener that has its own words.
    OrvantaRichLabel* m_text = nullptr;

protected:
    // "closeBtn" needs no entry.
    bool initNotice(const std::string& layout, std::vector<ChildBinding> buttons);
    // The opener's action may be empty.
    void closeThen(const std::function<void()>& action);
    // Nothing in a layout without a tip.
    void showTip(const std::string& key, int reached, int needed);

private:
    OrvantaRichLabel* m_tipLabel = nullptr;
};

}  // namespace Orvanta
