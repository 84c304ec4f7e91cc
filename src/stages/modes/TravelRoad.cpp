#include "stages/modes/TravelRoad.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"
#include "core/base/FindRecord.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/ScreenHelpers.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

constexpr float kStep = 8;
constexpr float kRunnerScale = 0.6f;
constexpr int kRunners = 3;

}  // namespace

TravelRoad::TravelRoad(Node& layout)
    : m_halves{ChildBinder(&layout).g<Node*>("bg1"), ChildBinder(&layout).g<Node*>("bg2")},
      m_width(m_halves[1]->getPositionX() * getScreenScale()) {
    for (Node* half : m_halves) half->setScale(half->getScale() * getScreenScale());
    m_halves[1]->setPositionX(m_width);
    addRunners(layout);
}

void TravelRoad::scroll() {
    for (Node* half : m_halves) {
        const float x = half->getPositionX() - kStep;
        half->setPositionX(x <= -m_width ? x + 2 * m_width : x);
    }
}

void TravelRoad::addRunners(Node& layout) {
    GameRecord& record = *GameRecord::getInstance();
    std::set<const CharacterData*> shown;
    const auto findMember = [&record](int slot) {
        return findRecord(record.m_characterDataMap, record.getCurRoleId(StageType::Normal, slot));
    };
    for (int slot = 0; slot < kRunners; ++slot) {
        const CharacterData* character = findMember(slot);
        if (shown.contains(character) && slot + 1 < kRunners) character = findMember(slot + 1);
        if (!character || !shown.insert(character).second) continue;
        EntityObject* runner = EntityCreateHelper::createPlayerByRoleData(character, "", true);
        if (!runner) continue;
        runner->playAnimation(runner->getActionInfo().run, true);
        runner->setScale(kRunnerScale);
        ChildBinder(&layout).g<Node*>("charNode" + std::to_string(slot + 1))->addChild(runner);
    }
}

}  // namespace Orvanta
