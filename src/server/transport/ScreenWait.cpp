#include "server/transport/ScreenWait.h"

#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {

class ScreenWait::Hold {
public:
    Hold() { WebServerWaitUI::getUI()->showForUI(); }
    // An alert, or the next login, may have ended all waits meanwhile.
    ~Hold() {
        if (m_round == WebServerWaitUI::getRound()) WebServerWaitUI::getUI()->hideForUI();
    }
    Hold(const Hold&) = delete;
    Hold& operator=(const Hold&) = delete;

private:
    int m_round = WebServerWaitUI::getRound();
};

ScreenWait::ScreenWait() : m_hold(std::make_shared<Hold>()) {}

}  // namespace Orvanta
