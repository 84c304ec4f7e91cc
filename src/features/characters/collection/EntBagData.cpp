#include "features/characters/collection/EntBagData.h"

#include "config/ConfigDataManager.h"
#include "record/GameRecord.h"

namespace Orvanta {

EntBagInfoViewData EntBagData::getInfoViewData() const {
    NOT_BUILT("EntBagData::getInfoViewData: all but the fragments");
    const std::string id = "Fragment_" + m_infoId;
    const FragmentDataInfo* fragment = ConfigDataManager::getInstance()->getFragmentInfoByName(id);
    return {.m_fragmentOwned = GameRecord::getInstance()->getItemInfoItemCount(id),
            .m_fragmentNeeded = fragment ? fragment->requiredCount : 0,
            .m_hasFragmentInfo = fragment != nullptr,
            .m_fragmentId = id};
}

}  // namespace Orvanta
