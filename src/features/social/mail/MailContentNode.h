#pragma once

#include "engine/scene/Node.h"

namespace Orvanta {

struct MailData;

// A mail, opened: its text, and the attachments that are still to be claimed.
class MailContentNode : public Node {
public:
    static MailContentNode* create(const MailData& mail) { return createObject<MailContentNode>(mail); }
    using Node::init;
    bool init(const MailData& mail);
};

}  // namespace Orvanta
