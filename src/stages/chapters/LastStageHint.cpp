#include "stages/chapters/LastStageHint.h"

#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "record/StageRecordManager.h"
#include "stages/MainRoad.h"
#include "stages/stagesInOrder.h"

namespace Orvanta {

namespace {

bool isUnlocked(const std::string& stageName) {
    return StageRecordManager::getInstance()->checkStageIsUnlock(stageName);
}

// -1 when the player may enter them all.
int firstBlockedNumber() {
    int blocked = -1;
    for (int chapter = 0; findChapter(chapter); ++chapter) {
        for (const auto& [name, stage] : findChapter(chapter)->stages) {
            if (blocked >= 0 && numberOfStage(name) >= blocked) continue;
            if (!isUnlocked(name) || isHeldByLevel(chapterStage(name))) blocked = numberOfStage(name);
        }
    }
    return blocked;
}

}  // namespace

LastStageHint::Target LastStageHint::findLastOpenStage() {
    const int blocked = firstBlockedNumber();
    Target target;
    bool hasOpenStage = true;
    for (int chapter = 0; hasOpenStage && findChapter(chapter); ++chapter) {
        hasOpenStage = false;
        for (const StageListInfo* stage : stagesInOrder(*findChapter(chapter))) {
            if (!isUnlocked(stage->name)) continue;
            hasOpenStage = true;
            const int number = numberOfStage(stage->name);
            if (!target.stage || (number > numberOfStage(target.stage->name) && number < blocked))
                target = {stage, chapter};
        }
    }
    return target;
}

bool LastStageHint::init(int tappedNumber, const Lead& lead) {
    const Target target = findLastOpenStage();
    if (!target.stage) return false;
    Button* fightButton = nullptr;
    Label* stageLabel = nullptr;
    OrvantaRichLabel* tipLabel = nullptr;
    const auto goThere = [this, lead, chapter = target.chapter] {
        if (close()) lead(chapter);
    };
    if (!initWithLayout(
            "UI/StageChoose/GotoLastStageHintLayer.csb",
            {bind("fight-btn", fightButton), bind("stage-label", stageLabel), bind("tip-richlabel", tipLabel),
             onTap("closeBtn", [this] { close(); }), onTap("fight-btn", goThere)}))
        return false;

    fightButton->loadTextureNormal(target.stage->icon);
    stageLabel->setString(localized(target.stage->uiName));
    const int open = numberOfStage(target.stage->name);
    if (open < tappedNumber - 1) tipLabel->setString(localized("id_xytg_%d_%d", open, tappedNumber - 1));
    return true;
}

bool LastStageHint::close() {
    if (!isOnTop()) return false;
    closeWindowAtOnce();
    return true;
}

}  // namespace Orvanta
