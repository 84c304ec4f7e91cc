#include "battle/world/model/loading/SceneryChange.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/files/WorldConfigInfo.h"
#include "battle/world/files/WorldIO.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/RingScroll.h"
#include "engine/actions/Action.h"
#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "engine/io/AsyncLoader.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Sprite.h"

namespace Orvanta {
namespace {

constexpr float kSnapshotZOrder = 400;
constexpr float kLiftedZOrder = 1499;
constexpr float kFadeSeconds = 1.5f;
constexpr int kFadeTag = 10;

}  // namespace

struct SceneryChange::ParsedMap {
    WorldConfigInfo config;
    bool isReady = false;
};

SceneryChange::SceneryChange(GameWorld& world, RingScroll& ring) : m_world(world), m_ring(ring) {}

SceneryChange::~SceneryChange() {
    if (m_snapshot) m_snapshot->removeFromParent();
}

void SceneryChange::changeEnv(const std::string& mapFile) {
    if (getIsChangingEnv()) return;
    m_world.breakAllSkillObj();
    m_step = Step::parsing;
    m_map = std::make_shared<ParsedMap>();
    AsyncLoader::instance().load(
        [map = m_map, mapFile] {
            WorldIO::parseWorldConfigInfoFromXMLFile(mapFile, map->config);
            return nullptr;
        },
        [map = m_map](const AsyncLoader::Result&) { map->isReady = true; });
}

void SceneryChange::_updateForChangeEnvInfo() {
    switch (m_step) {
        case Step::idle:
            return;
        case Step::parsing:
            if (!m_map->isReady) return;
            m_files.addScenery(m_map->config);
            m_files.load();
            m_step = Step::loading;
            return;
        case Step::loading:
            if (m_files.isLoaded()) m_step = Step::snapshot;
            return;
        case Step::snapshot:
            return takeSnapshot();
        case Step::rebuild:
            return rebuild();
        case Step::fading:
            if (!m_snapshot->getSprite()->getActionByTag(kFadeTag)) finish();
            return;
    }
}

void SceneryChange::takeSnapshot() {
    const Size screen = Director::instance().getWinSize();
    if (!m_snapshot)
        m_snapshot = RenderTexture::create(static_cast<int>(screen.width), static_cast<int>(screen.height));

    // Who waits for an entrance stays hidden afterwards.
    EntitySet shown;
    m_world.forEachEntity([&](EntityObject& entity) {
        if (entity.isVisible()) shown.pushBack(&entity);
        entity.setVisible(false);
    });
    m_snapshot->begin();
    m_snapshot->draw(m_world.getRender());
    m_snapshot->end();
    for (const auto& entity : shown) entity->setVisible(true);

    m_snapshot->getSprite()->setOpacity(255);
    m_snapshot->setAllGlobalZOrder(kSnapshotZOrder);
    m_snapshot->setPosition(screen.width / 2, screen.height / 2);
    if (Node* worldLayer = m_world.getRender()->getParent()) worldLayer->addChild(m_snapshot);
    liftEntities();
    m_step = Step::rebuild;
}

float SceneryChange::toScreen(float x) const {
    return m_world.getRender()->convertLayerPosToWorld(kRoadLayer, {x, 0}).x;
}

float SceneryChange::fromScreen(float x) const {
    return m_world.getRender()->convertWorldPosToLayer(kRoadLayer, {x, 0}).x;
}

void SceneryChange::liftEntities() {
    m_limitOnScreen = {.min = toScreen(m_world.getMinLimitPosa()),
                       .max = toScreen(m_world.getMaxLimitPosa())};
    m_world.forEachEntity([this](EntityObject& entity) {
        entity.setOnSceenPos(toScreen(entity.getPositionX()));
        entity.setOldGlobalZorder(entity.getGlobalZOrder());
        entity.setAllGlobalZOrder(kLiftedZOrder);
    });
}

void SceneryChange::rebuild() {
    m_world.resetCameraPos();
    m_ring.reset();
    m_world.replaceEnv(m_map->config);
    m_map = nullptr;
    putEntitiesBack();
    if (m_snapshot->isRunning())
        m_snapshot->getSprite()->runAction(actions::fadeOut(kFadeSeconds))->setTag(kFadeTag);
    m_step = Step::fading;
}

void SceneryChange::putEntitiesBack() {
    const auto start = static_cast<float>(m_world.getWorldMinLogicPos());
    const auto end = static_cast<float>(m_world.getWorldMaxLogicPos());
    // A ring looks for the limit where the player is.
    if (EntityObject* player = m_world.getPlayer())
        player->setPositionX(fromScreen(player->getOnSceenPos()), false);
    m_world.setLimitSpan(fromScreen(m_limitOnScreen.min), fromScreen(m_limitOnScreen.max));
    m_world.forEachEntity([&](EntityObject& entity) {
        float x = fromScreen(entity.getOnSceenPos());
        // Who holds the limit stays inside, also where the new road begins or ends in the middle of it.
        if (m_world.getIsMapLimitState() && entity.getIsLimitPos() &&
            !m_limitOnScreen.isAtOrBeyond(entity.getOnSceenPos()))
            x = XLimits::ofMap(m_world).clamp(x);
        const bool isPlayer = &entity == m_world.getPlayer();
        const float height = m_world.getLandHeight(isPlayer ? x : std::max(start, std::min(x, end)));
        entity.setCurOnGroundHeight(height);
        entity.setPositionLowLevel(x, height);
    });
}

void SceneryChange::finish() {
    m_snapshot->removeFromParent();
    m_world.forEachEntity([](EntityObject& entity) {
        // One that has come during the change was never lifted.
        if (entity.getGlobalZOrder() == kLiftedZOrder) entity.setAllGlobalZOrder(entity.getOldGlobalZorder());
    });
    m_step = Step::idle;
}

}  // namespace Orvanta
