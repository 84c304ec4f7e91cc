#pragma once

#include <map>
#include <string>

#include "record/types/IDataIO.h"
#include "record/types/LogicColorType.h"

namespace Orvanta {

// An aid that a character calls into battle.
class AidEntData : public IDataIO {
public:
    void loadFromeRecord(IStreamIO& stream, int major, int minor) override;
    void saveToRecord(IStreamIO& stream) override;

    std::string m_infoId;
    int m_saveInstanceId = -1;
    int m_saveRelatedInstanceId = -1;
    std::string m_saveSkillId;
    int m_saveSkillLevel = 1;
    int m_starLevel = 1;
    std::map<int, LogicColorType> m_saveColorMap;
};

}  // namespace Orvanta
