#pragma once

#include <string>

#include "record/types/IDataIO.h"

namespace Orvanta {

// A chart: the board on which formation pieces are placed.
class PolicyChartData : public IDataIO {
public:
    void loadFromeRecord(IStreamIO& stream, int major, int minor) override;
    void saveToRecord(IStreamIO& stream) override;

    std::string m_infoId;
    int m_saveInstanceId = -1;
    int m_saveLevel = 1;
};

}  // namespace Orvanta
