#pragma once

#include <string>

#include "engine/base/RefPtr.h"

namespace Orvanta {

class EntityObject;

// A boss as its window shows it. One that the tables lack shows nothing.
class BossFigure {
public:
    BossFigure();
    ~BossFigure();

    // As a child of the place, as large as fits a square of this side.
    void show(const std::string& npcId, Node& place, float side);
    void setBeaten(bool isBeaten);

private:
    RefPtr<EntityObject> m_entity;
    bool m_isBeaten = false;
};

}  // namespace Orvanta
