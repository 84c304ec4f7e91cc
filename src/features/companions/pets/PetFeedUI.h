#pragma once

#include <functional>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "features/companions/StatLabels.h"

namespace engine {
class Armature;
class LoadingBar;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;
struct PetData;

// Feeds one pet, once or ten times, and shows how it grows.
class PetFeedUI : public ModuleUI, public GuideHelper {
public:
    // The index is of the record's list; null when that has no such pet.
    static PetFeedUI* create(int petIndex) { return createObject<PetFeedUI>(petIndex); }

    using ModuleUI::init;
    bool init(int petIndex);
    void registerNeedToGuideNode() override;

    // After a new pet was presented and this window has closed.
    std::function<void()> showNextPetCallback;
    // After a level that presents no new pet.
    std::function<void()> levelUpCallback;
    std::function<void()> closedCallback;

private:
    struct Meal {
        bool isSingle() const { return times == 1; }

        int times;
        int cost;
    };

    // Null when a reply has taken it away.
    const PetData* findPet() const;
    ChildBinding feedButton(const char* name, const char* textKey, Meal meal);

    void feed(Meal meal);
    void refuse(Meal meal);
    void onFed(Meal meal, bool isOk);
    void showResult();
    bool _checkNextPetUnlock();
    void close();

    void _refreshPropByData(const PetData& pet, bool isAnimated);
    void playLevelUp();
    void showGrownStats();

    int m_petIndex = 0;
    int m_shownLevel = 0;
    // The pet's own values as last shown: what exceeds them gets an arrow.
    BaseAdds m_shownOwnStats{};
    StatLabels m_stats;
    Node* m_statsNode = nullptr;
    Node* m_petIcon = nullptr;
    Node* m_closeBtn = nullptr;
    Node* m_feedOneBtn = nullptr;
    LoadingBar* m_expBar = nullptr;
    Armature* m_light = nullptr;
    Armature* m_frameEffect = nullptr;
};

}  // namespace Orvanta
