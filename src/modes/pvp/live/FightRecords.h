#pragma once

#include <array>

#include "battle/actors/entity/EntityTypes.h"

namespace Orvanta::Protocols {

// Where a fighter is on the host.
struct StateInfo {
    int playerIndex = 0;
    LogicDir faceDir = LogicDir::Right;
    OperateKeyType keyType = OperateKeyType::None;
    float x = 0;
    float y = 0;

    static void fields(auto& self, auto visit) {
        visit(self.playerIndex, self.faceDir, self.keyType, self.x, self.y);
    }
};

// What has happened to a fighter on the host.
struct FightEventInfo {
    enum class Kind : int { hpChanged = 0, position = 1 };

    Kind kind = Kind::hpChanged;
    int playerIndex = 0;
    float previousHp = 0;
    float newHp = 0;
    float x = 0;
    float y = 0;
    LogicDir faceDir = LogicDir::Right;
    // A position has room for these on the wire; nobody fills or uses them.
    std::array<int, 2> spareInts{};
    std::array<float, 8> spareFloats{};

    static void fields(auto& self, auto visit) {
        visit(self.kind, self.playerIndex);
        if (self.kind == Kind::hpChanged) visit(self.previousHp, self.newHp);
        if (self.kind != Kind::position) return;
        auto& [a, b, c, d, e, f, g, h] = self.spareFloats;
        visit(self.x, self.y, self.faceDir, self.spareInts[0], a, b, self.spareInts[1], c, d, e, f, g, h);
    }
};

}  // namespace Orvanta::Protocols
