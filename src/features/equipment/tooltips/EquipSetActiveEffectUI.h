#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

class ItemBoxWithText;
struct EquipBaseDataInfo;

// Announces a set of which more is worn now: its effects, and its pieces with the missing ones in grey.
class EquipSetActiveEffectUI : public ModuleUI {
public:
    // Null for an unknown set.
    static EquipSetActiveEffectUI* create(const std::string& setId, const std::vector<std::string>& wornIds) {
        return createObject<EquipSetActiveEffectUI>(setId, wornIds);
    }
    using ModuleUI::init;
    bool init(const std::string& setId, std::vector<std::string> wornIds);
    void onEnter() override;
    void onExit() override;

private:
    void showPieces(const std::vector<std::string>& ids, std::size_t wornCount);
    void showMissing(ItemBoxWithText& box, const EquipBaseDataInfo& kind);
    void showWhereToGet(const std::string& equipId, const std::string& part);

    float m_formerMaskZOrder = 0;
};

}  // namespace Orvanta
