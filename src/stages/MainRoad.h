#pragma once

#include <string>

namespace Orvanta {

struct SectionInfo;
struct StageInfo;

inline constexpr char kDemoStage[] = "demoStage";
inline constexpr int kMaxStars = 3;

// The number in "stage12"; 0 for a name without one.
int numberOfStage(const std::string& stageName);
// The name in a record id of either difficulty.
std::string stageOfRecordId(const std::string& recordId);

// The file of a chapter's stage, as the chosen difficulty has it.
const StageInfo& chapterStage(const std::string& stageName);
// Looking up an unknown stage gives one without maps.
bool hasFile(const StageInfo& stage);
bool isCoinStage(const StageInfo& stage);
// The team's level is too low for it.
bool isHeldByLevel(const StageInfo& stage);

// The player's way through the chapters, on the chosen difficulty.
bool isHardChosen();
int starsOfStage(const std::string& stageName);
// Null when there is none of this index.
const SectionInfo* findChapter(int chapter);
int newestChapter();
bool isChapterOpen(int chapter);

}  // namespace Orvanta
