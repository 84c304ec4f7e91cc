#pragma once

#include <map>
#include <string>
#include <vector>

namespace Orvanta {

struct ItemDataInfo;

// The materials in the slots of the forge. They are out of the player's stock while they lie there.
class ForgeMaterials {
public:
    // Gives back what the slots held.
    void setType(const std::string& typeName);
    // The kind of material that each slot takes.
    const std::vector<std::string>& getKinds() const { return m_kinds; }

    // What the slot held goes back. False for an unknown slot, or for what is no material of the stock.
    bool put(int slot, const std::string& materialId);
    void giveBack();
    // The forge has used them.
    void consume();

    bool isFull() const { return !m_kinds.empty() && m_putMaterials.size() == m_kinds.size(); }
    // Null for an empty slot.
    const ItemDataInfo* get(int slot) const;
    // In the order of the slots.
    std::vector<const ItemDataInfo*> getAll() const;
    int getRaritySum() const;

    static bool ownsKind(const std::string& kind);
    // That of a slot counts, and one unit of the stock answers for all empty slots of its kind.
    bool ownsEveryKind() const;
    // For the quick fill: the rarest of the stock, but for the first forge the last by id. Empty when there
    // is none, or when the slot holds as rare a one.
    std::string pickFor(int slot) const;

    // A stock that the server has sent anew has the slots' materials in it already.
    bool isStockReplaced() const;

private:
    static const ItemDataInfo* findBest(const std::string& kind);

    std::vector<std::string> m_kinds;
    std::map<int, const ItemDataInfo*> m_putMaterials;
};

bool isFirstForge();

}  // namespace Orvanta
