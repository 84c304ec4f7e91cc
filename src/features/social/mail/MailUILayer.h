#pragma once

#include <string>
#include <vector>

#include "core/windows/ModuleUI.h"

namespace engine {
class ListView;
}

namespace Orvanta {

class ButtonWithLabel;
class MailNode;
struct MailData;

// The player's mails: a list, the chosen one beside it, and buttons that claim and delete. What was read and
// deleted goes to the server whenever the window ends.
class MailUILayer : public ModuleUI {
public:
    static MailUILayer* create() { return createObject<MailUILayer>(); }
    bool init() override;
    void onExit() override;

    // The new ones first; opens the first.
    void refreshList();
    void _getAllMail();
    void _deleteAllMail();

    const std::string& getChosen() const { return m_chosen; }
    void choose(const std::string& id);

private:
    void fetchMails();
    MailNode* _createItemNodeByData(const std::string& id);
    std::vector<MailNode*> getRows() const;
    void _refreshGetBtn(const MailData& mail);
    void claimOne(const std::string& id);
    void creditLateMails();
    void deleteOne(const std::string& id);
    void askToDeleteAll();

    std::string m_chosen;
    ListView* m_list = nullptr;
    ButtonWithLabel* m_getOneBtn = nullptr;
    Node* m_content = nullptr;
    Node* m_emptyTip = nullptr;
};

}  // namespace Orvanta
