#pragma once

#include <map>
#include <string>

namespace Orvanta {

struct PetData;

// Changes of one pet's gems, made within one tap: each moves gems between a slot and the player's stock at
// once, and `queue` tells the server later.
class GemEdit {
public:
    // For a pet that the record lacks nothing happens.
    explicit GemEdit(const std::string& petId);

    // An empty id empties the slot. False for a slot that the pet lacks, and for a gem that the player lacks.
    bool put(int slot, const std::string& gemId);
    void queue() const;

private:
    PetData* m_pet = nullptr;
    std::map<int, std::string> m_changes;
};

}  // namespace Orvanta
