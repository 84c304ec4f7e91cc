/*
 * Fills the record and the configuration with the belongings of an advanced player, on top of what
 * SampleGame sets up, for benchmarks that need large amounts of data. Both are reached through
 * their singletons, so an instance has to live as long as the measurement that uses it. Its
 * destructor takes down the town, the waiting display and the silent transport.
 */
#pragma once

#include "SampleGame.h"
#include "config/ConfigDataManager.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/director/Director.h"
#include "engine/io/AsyncLoader.h"
#include "engine/net/HttpClient.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"
#include "server/transport/WebServerWaitUI.h"
#include "town/hub/MainTownScene.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

// Of 100 characters, 500 kinds of items, and so many pieces of equipment.
class VeteransGame : public SampleGame {
public:
    explicit VeteransGame(int pieces = 1000) {
        // No server answers.
        HttpClient::instance().setTransport([](const HttpRequest&, const auto&) {});
        GameRecord& record = *GameRecord::getInstance();
        record.m_teamLevel = 60;
        record.m_saveCopper = 5000000;
        record.setSC_CurSkillPoint(10);
        setGuideDramaDone();
        for (int id = 1; id <= 100; ++id) addCharacter(id);
        for (int id = 0; id < pieces; ++id) addEquip(id);
        // These 400 kinds and the 100 kinds of fragments from addCharacter make up the 500.
        for (int kind = 0; kind < 400; ++kind)
            record.firstAttr_ownItemMap["Item_" + std::to_string(kind)] = 9;
    }

    // Runs before the destructor of SampleGame, so the town goes while the base's setup still
    // stands.
    ~VeteransGame() {
        MainTownScene::releaseSelf();
        WebServerWaitUI::destroy();
        HttpClient::instance().setTransport(nullptr);
    }

private:
    static void addCharacter(int id) {
        ConfigDataManager& config = *ConfigDataManager::getInstance();
        CharacterData& character = GameRecord::getInstance()->m_characterDataMap[id];
        character.m_saveInstanceId = id;
        // Character 1 keeps the info id it already has; the others get one of their own, such as
        // "Hero_37".
        if (id > 1) character.m_infoId = "Hero_" + std::to_string(id);
        // A copy, so that the new job and the new id leave the entry of ASSA_1 as it is.
        CharacterEntInfo info = *config.getCharacterEntInfoById("ASSA_1");
        for (const std::string& skill : info.SkillList) character.m_saveSkillMap.emplace_back(skill, 10);
        if (id > 1) info.CharacterType = static_cast<JobType>(id % 10);
        config.addCharacterEntInfo(character.m_infoId, info);

        FragmentDataInfo fragment;
        fragment.type = ItemType::PlayRole;
        config.addFragmentInfo("Fragment_" + character.m_infoId, fragment);
        GameRecord::getInstance()->firstAttr_ownFragmentMap["Fragment_" + character.m_infoId] = id;
    }

    // The first 400 are worn; every job has its own weapons.
    static void addEquip(int id) {
        constexpr const char* kParts[] = {"Hat", "Body", "Weapon", "Acc"};
        const int part = id % 4;
        // Four ids in a row dress one character: 4 to 7 are the hat, body, weapon and acc of
        // character 2. The part's number is also its CharacterEquipType below.
        const int wearer = id / 4 + 1;
        GameRecord& record = *GameRecord::getInstance();
        EquipData& equip = record.m_equipDataMap[id];
        equip.m_saveInstanceId = id;
        // Pieces 200 apart share a kind, and agree on its part and job: 2 and 202 are both
        // weapons, for wearers 1 and 51, which both give job 1. Their sets differ, and the last
        // piece added decides: with 1,000 pieces, Piece_0 ends in Set_44, from id 800.
        equip.m_infoId = "Piece_" + std::to_string(id % 200);
        equip.m_atk = equip.m_baseAtk = id * 37 % 1000;
        EquipBaseDataInfo& info = ConfigDataManager::getInstance()->m_equipInfoMap[equip.m_infoId];
        info.ApartName = kParts[part];
        info.equipSetId = "Set_" + std::to_string(id % 108);
        info.CharacterType = {part == 2 ? wearer % 10 : -1};
        // So ids 4 to 399 are worn, by characters 2 to 100. Pieces 0 to 3 would fall to character
        // 1 and stay loose, like those from 400 on.
        if (wearer > 100 || wearer == 1) return;
        equip.m_equipCharInstanceId = wearer;
        record.m_characterDataMap[wearer].m_saveEquipInstanceIdMap[static_cast<CharacterEquipType>(part)] =
            id;
    }
};

}  // namespace Orvanta
