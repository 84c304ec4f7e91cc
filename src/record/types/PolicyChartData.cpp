#include "record/types/PolicyChartData.h"

#include "record/types/RecordStream.h"

namespace Orvanta {

namespace {

auto streamed(auto& chart) {
    return std::tie(chart.m_infoId, chart.m_saveInstanceId, chart.m_saveLevel);
}

}  // namespace

void PolicyChartData::loadFromeRecord(IStreamIO& stream, int, int) {
    loadFields(stream, streamed(*this));
}

void PolicyChartData::saveToRecord(IStreamIO& stream) {
    saveFields(stream, streamed(*this));
}

}  // namespace Orvanta
