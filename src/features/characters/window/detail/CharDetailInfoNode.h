#pragma once

#include <string>
#include <vector>

#include "core/layout/OVUIProtocol.h"

namespace engine {
class ListView;
class Widget;
}  // namespace engine

namespace Orvanta {

class CharacterData;
class CharDetailInfoItemNode;

// A character's detail sheet: four sections that scroll together, each under its title.
class CharDetailInfoNode : public Node, public OVUIProtocol {
public:
    static CharDetailInfoNode* create() { return createObject<CharDetailInfoNode>(); }
    static Widget* createHeadNode(const std::string& title);
    void initAfterCSBLoaded() override;
    void refreshChar(const CharacterData& character);

private:
    std::vector<CharDetailInfoItemNode*> m_items;
    ListView* m_list = nullptr;
};

}  // namespace Orvanta
