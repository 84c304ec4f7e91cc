#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/base/Singleton.h"
#include "player/notices/IGlobalObserver.h"
#include "town/notices/NoticeKeys.h"
#include "town/notices/NoticeOnceData.h"
#include "town/notices/NoticeRegistry.h"

namespace Orvanta {

// The red dots that tell where something waits for the player. Each `update` works out those of one feature.
class NoticeManager : public Singleton<NoticeManager>,
                      public IGlobalObserver,
                      public NoticeRegistry,
                      public NoticeKeys {
public:
    NoticeManager();
    ~NoticeManager() override;

    // All that needs no open window, once for each login.
    void updateImp();
    void resetLoginState() { m_inited = false; }
    // The manager itself stays: it is the first to hear of changes in the record.
    void forgetPlayer();

    void OBS_gameInited() override { updateImp(); }
    void OBS_recordReloaded() override;
    void OBS_RecordMoneyChanged() override;
    void OBS_characterLevelChanged() override;
    void OBS_talentPointChanged() override { updateTalentNotice(); }
    void OBS_materialChanged(const std::string& itemId) override;
    void OBS_equipCreated(const EquipData* equip) override;
    void OBS_policyChartCreated(const PolicyChartData* chart) override;

    // What is new, until the player has seen it. Without arguments: all that was registered.
    void registerEquipNode(int charInstanceId, const EquipData* equip, Node* node, const Vec2& anchor);
    void hadShowEquip(int charInstanceId, const EquipData* equip);
    void hadShowEquip();
    void registerPolicyNode(int chartInstanceId, Node* node, const Vec2& anchor);
    void hadShowPolicy(int chartInstanceId);
    void hadShowPolicy();
    void hadShowBagEquip(int part);
    void hadShowActivityTrailer(const std::string& name);

    // Characters and what they wear.
    void updateCharUINotice();
    void updateCharInfoNotice() { updateCharUINotice(); }
    void updateCharUICharTabNotice();
    void updateSkillNotice();
    void updateCharUpgradeNotice();
    void updateCharRarityNotice();
    void updateEquipNotice();
    void updateEquipRefinceNotice();
    void updateBagEquipNotice();
    void updateBagUINotice();
    // What the character would best wear that it does not wear yet, by part; null for none.
    static std::array<const EquipData*, 4> calcNewMaxPower4Equip(const CharacterData& character);
    // The kinds of fragments that can be joined.
    void updateBagFragment(int count);
    void updateEntHandbook();
    void updateFragment(const std::string& id, int count);
    // Whether the fragments suffice to recruit this character.
    bool isCharCanZM(const std::string& characterId) const;
    void updateDhammaNotice();
    // While many materials change.
    void pauseDhammaNotice(bool pause) { m_dhammaPaused = pause; }
    void updateTalentNotice();
    void updatePolicyNotice();
    void updatePolicyUINotice();

    // Missions and activities.
    void updateDMNotice();
    void hadClaimDM(const std::string&) { updateDMNotice(); }
    void completeDM(const std::string&) { updateDMNotice(); }
    void updateAchNotice();
    void hadClaimAch(int) { updateAchNotice(); }
    void completeAch(int) { updateAchNotice(); }
    void updateActivity();
    void updateActivity(const std::string& name);
    void completeActivity(const std::string& name);
    void hadClaimActivity(const std::string& name);

    // The other features.
    void updateMail();
    // Seconds to the next free draws.
    void updateFreeGacha(int normalWait, int rareWait);
    void updateTravel();
    void updateGuildNotice();
    void updatePet();
    void updateFriendNotice();
    void updateFirstCash();
    void updateTitleNotice();

    // Not seen yet: equipment, formation charts, and for each part whether the bag has new equipment.
    std::vector<NoticeOnceData> m_newEquip;
    std::vector<NoticeOnceData> m_newPolicy;
    std::map<int, int> m_newBagEquip;

private:
    struct Rules;

    void registerUnseen(std::vector<NoticeOnceData>& unseen, int instanceId, const std::string& key,
                        Node* node, const Vec2& anchor);
    void dropRegistered(std::vector<NoticeOnceData>& unseen);

    std::unique_ptr<Rules> m_rules;
    bool m_inited = false;
    bool m_dhammaPaused = false;
};

}  // namespace Orvanta
