#pragma once

#include <string>

#include "features/activities/titles/CriteriaCfg.h"

namespace Orvanta {

// The rule of one type of title: a number that must reach the title's target, or a test of what that names.
struct Criteria {
    // The dummy for a type without a rule.
    static const Criteria& forType(CriteriaType type);
    // Never achieved.
    static const Criteria& GetDummy();

    bool IsCountType() const { return count != nullptr; }
    // -1 unless it counts.
    int GetProgressCount() const { return count ? count() : -1; }
    bool IsAcheived(const CriteriaCfg& title) const;
    std::string GetProgressDesc(const CriteriaCfg& title) const;

    int (*count)() = nullptr;
    bool (*test)(const std::string& target) = nullptr;
    // Gets the usual text, "3/10" or "0/1", and answers its own.
    std::string (*describe)(const CriteriaCfg& title, const std::string& usual) = nullptr;
};

}  // namespace Orvanta
