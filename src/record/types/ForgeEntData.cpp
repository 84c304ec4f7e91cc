#include "record/types/ForgeEntData.h"

#include "record/types/RecordStream.h"

namespace Orvanta {

namespace {

auto streamed(auto& smith) {
    return std::tie(smith.m_infoId, smith.m_saveInstanceId, smith.m_saveRelatedInstanceId);
}

}  // namespace

void ForgeEntData::loadFromeRecord(IStreamIO& stream, int, int) {
    loadFields(stream, streamed(*this));
}

void ForgeEntData::saveToRecord(IStreamIO& stream) {
    saveFields(stream, streamed(*this));
}

}  // namespace Orvanta
