#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "battle/world/files/AddEntityParam.h"
#include "battle/world/model/Camps.h"
#include "battle/world/model/Road.h"
#include "battle/world/model/TeamEffects.h"
#include "battle/world/model/scenery/Scenery.h"
#include "engine/base/Ref.h"

namespace Orvanta {

class FZObject;
class InOutHintUI;
class InOutTopHint;
class TriggerManager;
class WeatherAndDayNightManager;
struct FZParam;
struct OfflineOppEntData;
struct TreasurePutInfo;
struct WeatherParam;

// The core of every world: it builds a map from its record and lets entities into it. Its bases hold the
// road, the scenery and the camps.
class BaseWorld : public Ref, public Road, public Scenery, public Camps {
public:
    using Signs = std::map<std::string, RefPtr<FZObject>>;
    using Treasures = std::map<int, RefPtr<EnvObject>>;
    using DoorHints = std::map<std::string, RefPtr<InOutHintUI>>;

    BaseWorld();
    ~BaseWorld() override;
    virtual bool init() { return false; }
    // Weather, triggers, scenery, and one entity of the spawn queue.
    virtual void update(float dt);
    virtual void onEnter();
    virtual void onExit();
    virtual EntityObject* getPlayer() const { return nullptr; }
    virtual void adjustCamHeight();
    // Where a place of the map lies beside the player.
    float getXOfPlace(float place) const;

    bool initByWorldInfo(const WorldConfigInfo* info);
    // Keeps scenery, road, scales and doors.
    bool initOnlyByLogic(const WorldConfigInfo* info);
    // Scenery, road, weather and scales of another map under the same entities.
    void replaceEnv(const WorldConfigInfo& info);
    void addFZObject(const FZParam* param);
    void addTreasureObj(const TreasurePutInfo* put);

    const std::string& getMapId() const { return m_mapId; }
    void setMapId(const std::string& mapId);
    // The id of the map's script; empty without one.
    const std::string& getWorldTriggerFile() const { return m_worldTriggerFile; }

    // Null, with a line in the log, for an unknown NPC. The entity is not yet in the world.
    EntityObject* createEntityByParam(const AddEntityParam& param);
    EntityObject* createArenaPvpEntity(const OfflineOppEntData* data, float x);
    EntityObject* createTeammateEntity(const OfflineOppEntData* data);
    EntityObject* addEntityByEntityParam(const AddEntityParam& param);
    void _createMapEntity(const WorldConfigInfo* info);
    // One queued entity comes in each frame.
    void addEntityParamToCache(const AddEntityParam& param) { m_spawnQueue.push_back(param); }
    void addSummonEntityParamToCache(const std::string& summoner, const AddEntityParam& param);
    bool hasQueuedEntities() const { return !m_spawnQueue.empty(); }
    // Into the camp that it belongs to, also out of another world.
    void addNpc(EntityObject* entity, float globalZOrderOffset);
    void addFriend(EntityObject* entity);
    // For good.
    void removeEntity(EntityObject& entity);
    // The effects of the signs and of the world, which lie on the player's team.
    void attachTeamEffects(EntityObject& entity);

    // Never null.
    WeatherAndDayNightManager* getWeatherManager() const;
    void changeWeatherByParam(const WeatherParam* param);
    void changeWeatherById(const std::string& id);
    void changeDayNightByParam(const WeatherParam* param);
    void changeDayNightById(const std::string& id);
    void onFlash(float darkHideTime, float flashDelayTime);

    Signs& getFZObjects() { return m_fzObjects; }
    Treasures& getTreasureObjs() { return m_treasureObjs; }
    TeamEffects& getTeamEffects() { return m_teamEffects; }
    const DoorHints& getDoorHints() const { return m_doorHints; }
    // Null until the map has an id.
    InOutTopHint* getTopHint() const;
    virtual std::vector<float> getDoorPosXVec() const;
    void _setDoorHint();

    float getMapScale() const { return m_mapScale; }
    void setMapScale(float scale);
    float getRoleScale() const { return m_roleScale; }
    void setRoleScale(float scale);
    float getBaseSkillScale() const { return m_baseSkillScale; }
    bool getIsTallScreen() const { return m_isTallScreen; }

    bool getIsPause() const { return m_isPause; }
    void setIsPause(bool isPause) { m_isPause = isPause; }
    bool getIsPauseLogic() const { return m_isPauseLogic; }
    void setIsPauseLogic(bool isPause) { m_isPauseLogic = isPause; }
    // A burst skill holds the world.
    bool getIsPauseExceptTime() const { return m_isPauseExceptTime; }
    void setIsPauseExceptTime(bool isPause) { m_isPauseExceptTime = isPause; }

    // The span that the player is shut in.
    bool getIsMapLimitState() const { return m_isMapLimitState; }
    void setIsMapLimitState(bool isLimited) { m_isMapLimitState = isLimited; }
    float getMinLimitPosa() const { return m_minLimitPosa; }
    void setMinLimitPosa(float x) { m_minLimitPosa = x; }
    float getMaxLimitPosa() const { return m_maxLimitPosa; }
    void setMaxLimitPosa(float x) { m_maxLimitPosa = x; }
    float getMinLimitLogicPos() const { return m_minLimitPosa + kWalkMargin; }
    float getMaxLimitLogicPos() const { return m_maxLimitPosa - kWalkMargin; }
    float getMiddleOfLimit() const { return (m_minLimitPosa + m_maxLimitPosa) / 2; }
    // Between two places: as far as the road goes, and on a ring where they lie beside the player.
    void setLimitSpan(float min, float max);
    // Seconds before a limit counts its enemies, before it opens, and before the doors open.
    float getLimitEnterDealy() const { return m_limitEnterDealy; }
    void setLimitEnterDealy(float seconds) { m_limitEnterDealy = seconds; }
    float getLimitExitDelay() const { return m_limitExitDelay; }
    void setLimitExitDelay(float seconds) { m_limitExitDelay = seconds; }
    float getDoorLimitDelayTime() const { return m_doorLimitDelayTime; }
    void setDoorLimitDelayTime(float seconds) { m_doorLimitDelayTime = seconds; }
    float getCameraMoveSpeed() const { return m_cameraMoveSpeed; }
    void setCameraMoveSpeed(float speed) { m_cameraMoveSpeed = speed; }

protected:
    // For a map that is still to be built; its doors come with it.
    void storeMapId(const std::string& mapId) { m_mapId = mapId; }
    void putOnRoadLayer(EntityObject& entity);

private:
    void addSigns(const WorldConfigInfo& info);
    void addStageTreasures();
    void addTriggers(const WorldConfigInfo& info);

    RefPtr<TriggerManager> m_triggerManager;
    RefPtr<WeatherAndDayNightManager> m_weatherManager;
    std::string m_mapId;
    std::string m_worldTriggerFile;
    DoorHints m_doorHints;
    RefPtr<InOutTopHint> m_topHint;
    Signs m_fzObjects;
    Treasures m_treasureObjs;
    TeamEffects m_teamEffects;
    std::deque<AddEntityParam> m_spawnQueue;

    float m_mapScale = 1;
    float m_roleScale = 1;
    float m_baseSkillScale = 1;
    bool m_isTallScreen = false;

    bool m_isPause = false;
    bool m_isPauseLogic = false;
    bool m_isPauseExceptTime = false;

    bool m_isMapLimitState = false;
    float m_minLimitPosa = 0;
    float m_maxLimitPosa = 0;
    float m_limitEnterDealy = 5;
    float m_limitExitDelay = 1;
    float m_doorLimitDelayTime = 1;
    float m_cameraMoveSpeed = 0;
};

}  // namespace Orvanta
