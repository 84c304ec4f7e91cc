/*
 * Looks a type up in a fixed table and returns its word, or an empty string for a type that isn't
 * listed, so that callers never get null.
 */
#include "features/items/ItemKinds.h"

#include "core/base/FindRecord.h"

namespace Orvanta {

const char* getItemTypeString(ItemType type) {
    static const std::map<ItemType, const char*> kWords{
        {ItemType::Currency, "Currency"},
        {ItemType::Consumables, "Consumables"},
        {ItemType::Material, "Material"},
        {ItemType::Equip, "Equip"},
        {ItemType::Fragment, "Fragment"},
        {ItemType::PlayRole, "PlayRole"},
        {ItemType::PolicyRole, "PolicyRole"},
        {ItemType::AidRole, "AidRole"},
        {ItemType::BuffItem, "BuffItem"},
        {ItemType::Policy, "Policy"},
        {ItemType::PetGem, "PetGem"},
        {ItemType::Extra, "Extra"},
        {ItemType::All, "All"},
    };
    // The map's values are themselves pointers, hence the pointer to a pointer. Null means that
    // the type isn't listed.
    const char* const* word = findRecord(kWords, type);
    return word ? *word : "";
}

}  // namespace Orvanta
