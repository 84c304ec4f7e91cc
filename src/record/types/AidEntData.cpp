#include "record/types/AidEntData.h"

#include "record/types/RecordStream.h"

namespace Orvanta {

namespace {

auto streamed(auto& aid) {
    return std::tie(aid.m_infoId, aid.m_saveInstanceId, aid.m_saveRelatedInstanceId, aid.m_saveSkillId,
                    aid.m_saveSkillLevel, aid.m_saveColorMap);
}

}  // namespace

void AidEntData::loadFromeRecord(IStreamIO& stream, int, int) {
    loadFields(stream, streamed(*this));
}

void AidEntData::saveToRecord(IStreamIO& stream) {
    saveFields(stream, streamed(*this));
}

}  // namespace Orvanta
