#pragma once

#include <functional>
#include <string>

#include "engine/ui/Widget.h"

namespace Orvanta {

class ItemBoxWithText;
class OrvantaRichLabel;

// A player who can be pillaged, as a row of the list.
class SoulPillageCharItem : public Widget {
public:
    static SoulPillageCharItem* create() { return createObject<SoulPillageCharItem>(); }

    bool init() override;

    void setPlayerName(const std::string& name);
    void setPower(int power);
    void setIcon(const std::string& icon);

    std::function<void()> m_fightCallback;

private:
    OrvantaRichLabel* m_nameLabel = nullptr;
    OrvantaRichLabel* m_powerLabel = nullptr;
    ItemBoxWithText* m_iconBox = nullptr;
};

}  // namespace Orvanta
