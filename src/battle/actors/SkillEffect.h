#pragma once

#include <string>

#include "engine/base/Ref.h"

namespace Orvanta {

struct SkillEffectInfo;

// A buff or debuff on an entity.
class SkillEffect : public Ref {
public:
    static SkillEffect* createSkillEffectById(int id);

    void setIsFromItem(bool isFromItem);
    std::string getDesc() const;

private:
    const SkillEffectInfo* m_info = nullptr;
};

}  // namespace Orvanta
