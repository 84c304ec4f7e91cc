#pragma once

#include <map>
#include <string>

#include "core/base/Singleton.h"
#include "town/notices/NoticeContent.h"

namespace Orvanta {

// Red dots that count: one shows while more notices were added than taken away.
class MainSceneNoticeManager : public Singleton<MainSceneNoticeManager> {
public:
    // The node isn't kept: detach it before it goes. A known key keeps its anchor.
    void attach(const std::string& key, Node* node, const Vec2& anchor = {1, 1});
    // Drops the key's notices, too.
    void detach(const std::string& key);
    // Those of the main menu's buttons.
    void detachMenuKeys();
    bool getHasNotice(const std::string& key) const;
    void addNotice(const std::string& key);
    void minusNotice(const std::string& key);
    static void setNoticeVisible(Node* node, bool isVisible, const Vec2& anchor);

private:
    std::map<std::string, NoticeContent> m_contents;
};

}  // namespace Orvanta
