#pragma once

#include "engine/ui/Widget.h"

namespace Orvanta {

struct PvpLogData;

// One past fight of the arena, as a row.
class PvpLogItemNode : public Widget {
public:
    static PvpLogItemNode* create(const PvpLogData& fight) { return createObject<PvpLogItemNode>(fight); }
    using Widget::init;
    bool init(const PvpLogData& fight);
};

}  // namespace Orvanta
