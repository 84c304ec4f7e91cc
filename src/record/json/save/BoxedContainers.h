#pragma once

#include <list>
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace Orvanta {

struct RoleHistoryStageData;
struct SevenDayTargetData;
struct SkillAdvanceSingleData;

// A list or map inside another container travels as an object with one member: its name by type.
template <class T>
inline constexpr const char* kBoxKey = nullptr;
template <>
inline constexpr const char* kBoxKey<std::vector<int>> = "roleIdList";
template <>
inline constexpr const char* kBoxKey<std::vector<SevenDayTargetData>> = "targetDataList";
template <>
inline constexpr const char* kBoxKey<std::vector<RoleHistoryStageData>> = "storyList";
template <>
inline constexpr const char* kBoxKey<std::map<int, SkillAdvanceSingleData>> = "levelDataMap";
template <>
inline constexpr const char* kBoxKey<std::vector<std::pair<std::string, int>>> = "skillMap";
template <>
inline constexpr const char* kBoxKey<std::map<int, int>> = "policyContentMap";
template <>
inline constexpr const char* kBoxKey<std::list<std::string>> = "PolicyActiveList";

template <class T>
concept Boxed = (kBoxKey<T> != nullptr);

}  // namespace Orvanta
