#include "town/notices/MainSceneNoticeManager.h"

#include "core/base/FindRecord.h"
#include "record/PlayerScoped.h"
#include "record/StringDefine.h"
#include "town/notices/RedDot.h"

namespace Orvanta {
namespace {

const PlayerScoped forget([] { MainSceneNoticeManager::deleteInstance(); });

constexpr char kDotName[] = "TopRightNoticeSpr";

}  // namespace

void MainSceneNoticeManager::attach(const std::string& key, Node* node, const Vec2& anchor) {
    NoticeContent& content = m_contents.try_emplace(key, NoticeContent{.anchor = anchor}).first->second;
    content.node = node;
    if (content.count >= 1) setNoticeVisible(node, true, content.anchor);
}

void MainSceneNoticeManager::detach(const std::string& key) {
    if (NoticeContent* content = findRecord(m_contents, key)) *content = {.anchor = content->anchor};
}

void MainSceneNoticeManager::detachMenuKeys() {
    using namespace StringDefine;
    for (const char* key :
         {NOTICE_FORGE_UI, NOTICE_POLICY_UI, NOTICE_CHAR_UI, NOTICE_ACH_UI, NOTICE_SIGNIN_UI})
        detach(key);
}

bool MainSceneNoticeManager::getHasNotice(const std::string& key) const {
    const NoticeContent* content = findRecord(m_contents, key);
    return content && content->count >= 1;
}

void MainSceneNoticeManager::addNotice(const std::string& key) {
    NoticeContent& content = m_contents[key];
    ++content.count;
    setNoticeVisible(content.node, true, content.anchor);
}

void MainSceneNoticeManager::minusNotice(const std::string& key) {
    if (!getHasNotice(key)) return;
    NoticeContent& content = m_contents[key];
    if (--content.count == 0) setNoticeVisible(content.node, false, content.anchor);
}

void MainSceneNoticeManager::setNoticeVisible(Node* node, bool isVisible, const Vec2& anchor) {
    if (!node) return;
    Node* dot = node->getChildByName(kDotName);
    if (!dot && isVisible) dot = addRedDot(*node, kDotName, anchor, {});
    if (!dot) return;
    dot->setVisible(isVisible);
    dot->setAllGlobalZOrder(node->getGlobalZOrder());
}

}  // namespace Orvanta
