#pragma once

#include <vector>

namespace engine {
class Node;
}

namespace Orvanta {

struct MoneyHitsData;

// Says that no shake is left today, and leads to the charge shop.
void showUpVipLevel();
// What each of up to ten shakes has brought. Any tap closes it.
void showMoneyHits(const std::vector<MoneyHitsData>& hits);
Node* createCopperHitLabel(const MoneyHitsData& hit);

}  // namespace Orvanta
