#pragma once

#include <memory>

#include "battle/world/guide/GuideHelper.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"
#include "features/equipment/forge/ForgeRules.h"
#include "features/items/IUIGeneral.h"

namespace engine {
class Armature;
class Widget;
}  // namespace engine

namespace Orvanta {

class CuihuoLayer;
class ForgeBench;
enum class ForgeStage : int;

// The forge: it takes what the player has chosen at its bench through quench and server to the new piece.
class EquipCreateLayer : public ModuleUI,
                         public Singleton<EquipCreateLayer>,
                         public IUIGeneral,
                         public GuideHelper {
public:
    // Another one, beside the kept window.
    static EquipCreateLayer* create() { return autoreleased(new EquipCreateLayer); }
    EquipCreateLayer();
    ~EquipCreateLayer() override;
    bool init() override;

    // As if its selector had been tapped.
    void navTo(ApperaceType type);
    // Whose smith stands in the middle at the next opening; -1 is the leader's.
    void setNavToCharInst(int charInstanceId) { m_navToCharInst = charInstanceId; }
    int getNavToCharInst() const { return m_navToCharInst; }
    // For the play-test driver: forges without a player for as long as it can.
    void autoTest(bool isRepeated);

    void onEnter() override;
    void onExit() override;
    void onReShow() override;
    void followRecord();
    void update(float) override;
    void registerNeedToGuideNode() override;

private:
    void listenToSelectors();
    void onCloseBtnClicked();
    void onForgeBtnClick();
    bool canPayForForge() const;
    void payForForge();
    void showCopperShortage();
    void openQuench();

    void _doForgeLogic(int heat);
    void onForgeStarted(const std::string& code, ForgeStage stage);
    // The offline game's.
    void _startForge();
    void _changeForgeStage(ForgeStage stage);
    void _getTheResult();
    void countPiece();
    void playQuenchResult();
    void endQuenchResult();
    void _showResultUI();

    // Null when the layout is missing.
    std::unique_ptr<ForgeBench> m_bench;
    Armature* m_furnace = nullptr;
    Widget* m_closeButton = nullptr;
    int m_navToCharInst = -1;

    // Of the forge that is under way.
    RefPtr<CuihuoLayer> m_cuihuoLayer;
    RefPtr<Armature> m_quenchResult;
    int m_heat = 0;
    std::string m_smithName;
    int m_forgedEquipId = -1;

    bool m_isAutoTesting = false;
    int m_autoTestIdx = 0;
};

}  // namespace Orvanta
