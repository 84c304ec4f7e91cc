#pragma once

#include "core/base/Singleton.h"
#include "record/types/IDataIO.h"

namespace Orvanta {

// A section of the save that holds nothing any more.
class StatisticsData : public Singleton<StatisticsData>, public IDataIO {
public:
    void loadFromeRecord(IStreamIO&, int, int) override {}
    void saveToRecord(IStreamIO&) override {}
};

}  // namespace Orvanta
