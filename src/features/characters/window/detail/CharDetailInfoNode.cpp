#include "features/characters/window/detail/CharDetailInfoNode.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/loadWidget.h"
#include "engine/ui/ListView.h"
#include "features/characters/window/detail/CharDetailInfoItemNode.h"

namespace Orvanta {
namespace {

struct Section {
    const char* titleKey;
    const char* layoutFile;
};
constexpr Section kSections[] = {
    {"id_jbsx", "UI/CharUI/CharDetailInfoItemInfoNode.csb"},
    {"id_lz", "UI/CharUI/CharDetailInfoItemLZNode.csb"},
    {"Skill", "UI/CharUI/CharDetailInfoItemSkillNode.csb"},
    {"id_jb", "UI/CharUI/CharDetailInfoItemJBNode.csb"},
};

}  // namespace

Widget* CharDetailInfoNode::createHeadNode(const std::string& title) {
    Widget* head = Widget::create();
    Node* bar = layout_loader::load("UI/CharUI/CharDetailInfoItemHeadNode.csb");
    if (!bar) return head;
    const ChildBinder children(bar);
    head->setContentSize(children.g<Node*>("bg")->getBoundingBox().size);
    children.g<OrvantaRichLabel*>("name-richlabel")->setString(title);
    head->addChild(bar);
    return head;
}

void CharDetailInfoNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(this, {bind("content-listview", m_list)});
    for (const Section& section : kSections) {
        auto* body = loadWidget<CharDetailInfoItemNode>(section.layoutFile);
        if (!body) continue;
        m_items.push_back(body);
        m_list->pushBackCustomItem(createHeadNode(localized(section.titleKey)));
        m_list->pushBackCustomItem(body);
    }
}

void CharDetailInfoNode::refreshChar(const CharacterData& character) {
    for (CharDetailInfoItemNode* item : m_items) item->onRefreshCharInfo(character);
    m_list->requestDoLayout();
    m_list->refreshView();
}

}  // namespace Orvanta
