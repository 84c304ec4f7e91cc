#pragma once

#include "features/equipment/tooltips/PassingTooltip.h"

namespace Orvanta {

enum class ItemBoxFrameType : int;
struct AidEntInfo;
struct CharacterEntInfo;
struct PolicyEntInfo;
struct RewardDataInfo;

// The tooltip of an item or an entity. Null records change nothing.
class IconTooltipUI : public PassingTooltip {
public:
    static IconTooltipUI* getInstance();
    bool init() override;

    void setInfo(const ItemDataInfo* item, bool isDhammaMaterial);
    void setRewardInfo(const RewardDataInfo* reward);
    void setAidInfo(const AidEntInfo* aid);
    void setPolicyEntInfo(const PolicyEntInfo* entity);
    void setCharEntInfo(const CharacterEntInfo* character);
    void showTip(Vec2 world);

private:
    void showEntity(const std::string& avatar, int rarity, ItemBoxFrameType frame, const std::string& nameKey,
                    const std::string& descKey);
    void placeDescription();

    // As the layout has them.
    Size m_baseSize;
    float m_descY = 0;
};

}  // namespace Orvanta
