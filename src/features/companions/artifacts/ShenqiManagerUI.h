#pragma once

#include <array>
#include <functional>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "features/companions/PageArrows.h"
#include "features/companions/StatLabels.h"

namespace engine {
class Armature;
class Widget;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;
struct ShenqiData;

// The artifacts, one at a time with its growth and slots, beside what all of them add.
class ShenqiManagerUI : public ModuleUI, public GuideHelper {
public:
    // The ring of steps stands at its place, or plays up to it, or plays all its round.
    enum class Growth { still, step, level };

    static ShenqiManagerUI* create() { return createObject<ShenqiManagerUI>(); }

    bool init() override;
    // The player may have bought copper.
    void onReShow() override;
    void registerNeedToGuideNode() override;

    // `grown` runs when a growth has been played to its end.
    void refreshShenqiData(const ShenqiData& artifact, Growth growth = Growth::still,
                           const std::function<void()>& grown = nullptr);
    void refreshCommonData();
    // After the record has changed.
    void showAnew() { showArtifact(m_index); }

private:
    // What a step has brought.
    struct Upgrade {
        int index;
        bool hasRisen;
        bool opensSlot;
        bool unlocksNext;
    };

    // Null when the list has none.
    const ShenqiData* findArtifact() const;
    void addLevelLabel();

    void _initShenqiInfo();
    void _showBeforeShenqi() { showArtifact(m_index - 1); }
    void _showNextShenqi() { showArtifact(m_index + 1); }
    void showArtifact(int index);
    void showGrowth(int step, Growth growth, const std::function<void()>& grown);
    void showCosts(const ShenqiData& artifact);
    void showSlots(const ShenqiData& artifact);
    void _refreshBtnShow();

    void turnPage(int step);
    void levelUp();
    void offerRaid();
    void onUpgraded(Upgrade upgrade, const ShenqiData& artifact);
    void announce(const Upgrade& upgrade);
    void openRefining(int slot);
    void close();

    int m_index = -1;
    PageArrows m_arrows;
    StatLabels m_summary;
    StatLabels m_shownTotals;
    std::array<Widget*, 3> m_slotButtons{};
    Armature* m_growth = nullptr;
    Label* m_levelLabel = nullptr;
    Node* m_levelNode = nullptr;
    Node* m_costNode = nullptr;
    Node* m_lockNode = nullptr;
    Node* m_nameNode = nullptr;
    Node* m_iconNode = nullptr;
    Node* m_closeBtn = nullptr;
    ButtonWithLabel* m_levelUpBtn = nullptr;
};

}  // namespace Orvanta
