#pragma once

#include "features/equipment/handbook/HandbookSet.h"

namespace Orvanta {

class EntityObject;
class OrvantaRichLabel;

// The figure that tries on the sets of the handbook.
class HandbookModel {
public:
    void bind(Node* layout);
    // The job's first character; nobody when it has none.
    void showJob(JobType job);
    // Parts for which the set has no piece keep their look.
    void wear(const HandbookSet& set);

private:
    void putOn(const EquipBaseDataInfo& piece);
    void standBy();

    Node* m_holder = nullptr;
    OrvantaRichLabel* m_titleLabel = nullptr;
    EntityObject* m_charEntity = nullptr;
    JobType m_job = JobType::Sword;
};

}  // namespace Orvanta
