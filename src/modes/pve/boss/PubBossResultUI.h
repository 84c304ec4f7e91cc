#pragma once

#include "core/windows/ModuleUI.h"
#include "modes/pve/boss/IPubBossObserver.h"

namespace Orvanta {

// Ends a fight against a public boss or a fort: reports its damage, shows the rank, and leads back.
class PubBossResultUI : public ModuleUI, public IPubBossObserver {
public:
    static PubBossResultUI* create(int bossType) { return createObject<PubBossResultUI>(bossType); }
    using ModuleUI::init;
    bool init(int bossType);
    void onEnter() override;
    void onExit() override;
    void OBS_OnHit(int type, bool isOk, const std::string& error) override;

private:
    void showDamage(int line, const char* captionKey, std::int64_t damage);
    void showRank(const std::string& text);
    void _doQuitLogic();

    int m_bossType = 0;
    int m_turnDamage = 0;
    bool m_canQuit = false;
};

}  // namespace Orvanta
