#pragma once

#include <string>

#include "core/base/LockClick.h"

namespace engine {
class Label;
}  // namespace engine

namespace Orvanta {

class LoadingCoverScene;
struct CoverLayout;
enum class ServerStatus : int;

// Where the player chooses a server, after the login.
class ServerSelection {
public:
    explicit ServerSelection(LoadingCoverScene& cover);

    void show();
    // After a server that could not be entered.
    void reopen() { m_isOpen = true; }
    // Back to the login.
    void leave();
    int getSelectedId() const { return m_selectedServerId; }

    void _refreshSelNodeLabel(int id, const std::string& name, ServerStatus state);
    void showUserArgeementInServerSelectUI();
    bool needShowUserAgreement() const;
    bool isReadUserAgreement() const;

private:
    void showTestGuideButton();
    void listenToLogout();
    void onStartTapped();
    void enterLater();
    void openServerList();

    LoadingCoverScene& m_cover;
    const CoverLayout& m_layout;
    int m_selectedServerId = -1;
    bool m_isOpen = false;
    bool m_isUserAgreementAccepted = true;
    LockClick m_serverListLock;
    Label* m_serverNumberLabel = nullptr;
    Label* m_serverNameLabel = nullptr;
};

}  // namespace Orvanta
