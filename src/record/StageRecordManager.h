#pragma once

#include <array>
#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "core/base/Singleton.h"
#include "record/types/IDataIO.h"
#include "record/types/Property.h"
#include "record/types/SectionDifficulty.h"
#include "record/types/StageRecordInfo.h"

namespace Orvanta {

// How far the player came in the chapters and stages of the main story.
// A stage has one record on each difficulty, under its record id.
class StageRecordManager : public Singleton<StageRecordManager>, public IDataIO {
public:
    StageRecordManager();
    ~StageRecordManager() override;

    void loadFromeRecord(IStreamIO& stream, int major, int minor) override;
    void saveToRecord(IStreamIO& stream) override;

    std::string getRecordId(const std::string& stageName) const;
    std::string getRecordIdWithDif(const std::string& stageName, SectionDifficulty difficulty) const;
    StageRecordInfo* getStageRecodeInfoByStageId(const std::string& stageName);
    StageRecordInfo* getStageRecodeInfoByStageIdWithDif(const std::string& stageName,
                                                        SectionDifficulty difficulty);

    void unlockStage(const std::string& stageName);
    void unlockStageWithDif(const std::string& stageName, SectionDifficulty difficulty);
    void unlockSection(int sectionIdx);
    // Those that every player may enter.
    void unlockFirstStages();
    // The first chapters and stages, for the debug mode.
    void unlockForTesters();
    // The chapter window has shown the unlock.
    void removeSectionFirstStageUnlockStatus(const std::string& stageName);
    void unlockDoor(const std::string& stageName, const std::string& door);
    void addStageRecordInfo(const StageRecordInfo& info);

    bool checkStageIsUnlock(const std::string& stageName) const;
    bool checkStageIsUnlockWithDif(const std::string& stageName, SectionDifficulty difficulty) const;
    bool checkStageIsPassWithDif(const std::string& stageName, SectionDifficulty difficulty) const;

    void setCurSectionIdx(int sectionIdx);
    // A negative chapter is the current one.
    std::vector<std::string> getNextStageName(const std::string& stageName, int sectionIdx) const;
    bool hasStageInCurSection(const std::string& stageName) const;
    bool checkStageIsMainRoad(const std::string& stageName, int sectionIdx) const;
    // The chapter that a win at the end of this one unlocks, or -1.
    int checkHasUnlockNextSection(int sectionIdx = -1) const;

    std::array<int, 6> getSectionRewardStatus(int sectionIdx);
    void setSectionRewardStatus(int sectionIdx, const std::array<int, 6>& status);
    std::array<int, 2> getSectionTotalRewardStatus(int sectionIdx);
    void setSectionTotalRewardStatus(int sectionIdx, const std::array<int, 2>& status);

    // The file that describes the stage as the player meets it now.
    std::string getStageInfoFileName(const std::string& stageName, bool useDifficulty) const;

    PROPERTY(int, TmpIsUnlockNextSection, 0)
    PROPERTY(int, MaxUnlockSectionIdx, 0)
    PROPERTY(int, MaxHardUnlockSectionIdx, 0)
    PROPERTY(std::string, CurStageName, {})
    // Record ids of the stages that the last wins unlocked.
    PROPERTY(std::vector<std::string>, UnlockStageName, {})
    PROPERTY(int, UnlockSectionIdx, -1)
    int m_curSectionIdx = 0;
    std::unordered_map<std::string, StageRecordInfo> m_stageRecordInfos;
    std::map<std::string, bool> m_sectionFirstStageUnlockMarks;
    // By chapter: its six chests, and its whole reward on both difficulties.
    std::map<int, std::array<int, 6>> m_rewardGetStatusMap;
    std::map<int, std::array<int, 2>> m_sectionTotalRewardStatusMap;
    PROPERTY(int, MaxUnlockStageIdx, 0)  // the highest stage that was won
    PROPERTY(int, ContinuesWinCount, 0)

    SectionDifficulty getCurSectionDif() const { return m_CurSectionDif; }
    // What the last wins unlocked on the other difficulty stays so, but isn't shown any more.
    void setCurSectionDif(SectionDifficulty difficulty);
    SectionDifficulty m_CurSectionDif = SectionDifficulty::Normal;

private:
    int sectionOrCurrent(int sectionIdx) const;
};

}  // namespace Orvanta
