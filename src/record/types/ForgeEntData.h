#pragma once

#include <string>

#include "record/types/IDataIO.h"

namespace Orvanta {

// A smith. Every character brings one.
class ForgeEntData : public IDataIO {
public:
    void loadFromeRecord(IStreamIO& stream, int major, int minor) override;
    void saveToRecord(IStreamIO& stream) override;

    std::string m_infoId;
    int m_saveInstanceId = -1;
    int m_saveRelatedInstanceId = -1;
    bool m_isChar = false;
};

}  // namespace Orvanta
