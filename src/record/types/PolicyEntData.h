#pragma once

#include <map>
#include <string>

#include "record/types/IDataIO.h"
#include "record/types/LogicColorType.h"

namespace Orvanta {

// A piece that is placed in a character's formation.
class PolicyEntData : public IDataIO {
public:
    void loadFromeRecord(IStreamIO& stream, int major, int minor) override;
    void saveToRecord(IStreamIO& stream) override;

    int getVisualBattlePoint() const;
    // The colour of one side: its own, or that of the character it belongs to.
    int getColorByIndex(int index) const;

    std::string m_infoId;
    int m_saveInstanceId = -1;
    int m_saveRelatedInstanceId = -1;
    int m_saveLevel = 0;
    int m_starLevel = 1;
    std::map<int, LogicColorType> m_saveColorMap;
};

}  // namespace Orvanta
