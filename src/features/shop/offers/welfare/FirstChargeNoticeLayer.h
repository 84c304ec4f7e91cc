#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class Button;
class ListView;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;

// The gifts for the first charge, in up to three tiers.
class FirstChargeNoticeLayer : public ModuleUI {
public:
    // With this tier chosen; they count from 1.
    static FirstChargeNoticeLayer* create(int tier) { return createObject<FirstChargeNoticeLayer>(tier); }
    using ModuleUI::init;
    bool init(int tier);

private:
    void addTag(int tier);
    void _refreshInfo();
    void showPictures();
    void showButton(int status);
    void showRewards(const char* name, const std::string& rewards);
    void buyOrClaim();

    std::map<int, Button*> m_tags;
    ButtonWithLabel* m_buyBtn = nullptr;
    int m_tier = 1;
};

}  // namespace Orvanta
