#pragma once

#include <concepts>
#include <functional>
#include <vector>

#include "record/json/parsers/Reply.h"

namespace Orvanta {

// One step in applying the server's record: what it reads, and where that goes.
struct RecordStep {
    // {"gold", &GameRecord::m_saveGold}: a member of a manager takes the value; without one it stays.
    template <class Owner, class T>
    RecordStep(const char* name, T Owner::*place)
        : name(name), apply([=](JsonValue& record, JsonAllocator&) {
              ReplyObject(record).read(name, Owner::getInstance()->*place);
          }) {
        if constexpr (requires { typename T::mapped_type; }) {
            replace = [=](const ReplyObject& record) {
                if (!record.object(name)) return;
                T& map = Owner::getInstance()->*place;
                const T whole = record.get<T>(name);
                std::erase_if(map, [&](const auto& entry) { return !whole.contains(entry.first); });
                for (auto& [key, value] : map) value = {};
            };
        }
    }
    // {"growthMoney", &GameRecord::m_GrowthMoney, 0}: without a value it takes the fallback.
    template <class Owner, class T>
    RecordStep(const char* name, T Owner::*place, const std::type_identity_t<T>& fallback)
        : name(name), apply([=](JsonValue& record, JsonAllocator&) {
              ReplyObject(record).read(name, Owner::getInstance()->*place, fallback);
          }) {}
    // {"curItemId", &GameRecord::s_curItemId}: a value of the whole game.
    template <class T>
    requires(!std::is_function_v<T>) RecordStep(const char* name, T* place)
        : RecordStep(name, [=](const ReplyObject& record) { record.read(name, *place); }) {}
    // A function of the record does what is special.
    template <std::invocable<const ReplyObject&> Function>
    RecordStep(const char* name, Function function)
        : name(name), apply([=](JsonValue& record, JsonAllocator&) { function(ReplyObject(record)); }) {}
    template <std::invocable<JsonValue&, JsonAllocator&> Function>
    RecordStep(const char* name, Function function) : name(name), apply(function) {}

    const char* name;
    std::function<void(JsonValue& record, JsonAllocator& allocator)> apply;
    // Prepares a map for the whole record: drops the entries that it has lost, and empties the others in
    // their place. Null for maps that keep what the record lacks.
    std::function<void(const ReplyObject& record)> replace;
};

using RecordSteps = std::vector<RecordStep>;

inline void applySteps(const RecordSteps& steps, JsonValue& record, JsonAllocator& allocator) {
    for (const RecordStep& step : steps) step.apply(record, allocator);
}

inline void replaceMaps(const RecordSteps& steps, const ReplyObject& record) {
    for (const RecordStep& step : steps)
        if (step.replace) step.replace(record);
}

// A map whose entries the game may have before the server: those that the record lacks stay.
template <class Owner, class Map>
RecordStep merging(const char* name, Map Owner::*place) {
    RecordStep step(name, place);
    step.replace = nullptr;
    return step;
}

// For a function that fills a map in its own way.
template <class Owner, class Map, class Function>
RecordStep filling(const char* name, Map Owner::*place, Function fill) {
    RecordStep step(name, place);
    step.apply = RecordStep(name, fill).apply;
    return step;
}

// The steps for the members of an object inside the record, taken only when there is such an object.
inline RecordStep inObject(const char* name, RecordSteps steps) {
    RecordStep step(name, [name, steps](JsonValue& record, JsonAllocator& allocator) {
        const auto member = record.FindMember(name);
        if (member == record.MemberEnd() || !member->value.IsObject()) return;
        applySteps(steps, member->value, allocator);
    });
    step.replace = [name, steps](const ReplyObject& record) {
        if (const ReplyObject object = record.object(name)) replaceMaps(steps, object);
    };
    return step;
}

inline RecordStep inObject(const char* name, void (*take)(const ReplyObject& object)) {
    return {name, [=](const ReplyObject& record) {
                if (const ReplyObject object = record.object(name)) take(object);
            }};
}

// A manager loads its part of the record itself.
template <class Manager>
RecordStep loadedBy(const char* name) {
    return {name, [](JsonValue& record, JsonAllocator& allocator) {
                Manager::getInstance()->loadRecord(record, allocator);
            }};
}

}  // namespace Orvanta
