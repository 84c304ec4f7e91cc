#pragma once

#include "core/layout/OVUIProtocol.h"
#include "features/policy/PolicyLine.h"
#include "record/types/LogicColorType.h"

namespace Orvanta {

class PolicyAtomNode;

// The board of a formation: its pieces by slot, and the lines between them. A line whose two sides have one
// colour is matched, and blinks.
class PolicyMapNode : public Node, public OVUIProtocol {
public:
    static PolicyMapNode* create() { return createObject<PolicyMapNode>(); }
    void initAfterCSBLoaded() override;

    // Instance ids by slot; the other slots are empty.
    void showContent(const std::map<int, int>& content);
    // Shows and counts the matched lines, keeps the player's best total, and tells the host.
    void checkLineMatch();

    const std::vector<PolicyAtomNode*>& getPieces() const { return m_pieces; }
    const std::vector<PolicyLine>& getLines() const { return m_lines; }
    // Null when there is none; the centre's character is never found.
    PolicyAtomNode* getAtomNode(int slot) const;
    PolicyAtomNode* getAtomNodeByInstanceId(int instanceId) const;

    std::function<void(int red, int yellow, int blue, int green)> m_countsCallback;

private:
    LogicColorType findMatch(const PolicyLine& line) const;
    void showLine(const PolicyLine& line, LogicColorType match);

    std::vector<PolicyAtomNode*> m_pieces;
    std::vector<PolicyLine> m_lines;
};

}  // namespace Orvanta
