#pragma once

#include "core/SingletonExplicitCreate.h"
#include "stages/StageType.h"

namespace Orvanta {

// The stage session: the stage that the player is in, from its entry to the next one.
class StageGlobalInfoManager : public SingletonExplicitCreate<StageGlobalInfoManager> {
public:
    StageType getStageType() const { return m_stageType; }

protected:
    StageType m_stageType = StageType::Normal;
};

}  // namespace Orvanta
