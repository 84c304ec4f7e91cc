#include "testing/server/LeanReplies.h"

#include "testing/server/ServerTables.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

// The member that stands for all others, and for the elements of a list.
constexpr char kAny[] = "*";
// Names the rule that has the rest.
constexpr char kLike[] = "like";

const Value* findMember(const ValueMap& map, const std::string& name) {
    const auto member = map.find(name);
    return member == map.end() ? nullptr : &member->second;
}

// A rule is the value that goes without saying, or a map for the members that are needed. Without a value
// there is none.
class LeanTable {
public:
    const Value* find(const std::string& name) const { return findMember(m_rules.asMap(), name); }

    ValueMap getMembers(const Value& rule) const {
        const Value* base = findMember(rule.asMap(), kLike);
        if (!base) return rule.asMap();
        Value members = getMembers(*find(base->asString()));
        merge(members, rule);
        eraseMember(members, kLike);
        return members.asMap();
    }

    Value cutMap(const Value& map, const ValueMap& rules) const {
        ValueMap needed;
        for (const auto& [name, value] : map.asMap()) {
            const Value* rule = findMember(rules, name);
            if (!rule) rule = findMember(rules, kAny);
            const bool isSaid = rule && (rule->isNone() || getUnsaid(*rule, map) != value);
            if (isSaid) needed[name] = cut(value, *rule);
        }
        return needed;
    }

private:
    // "=rank" is what that member says.
    static Value getUnsaid(const Value& rule, const Value& map) {
        const std::string text = rule.kind() == Value::Kind::text ? rule.asString() : "";
        const Value* other = text.starts_with('=') ? findMember(map.asMap(), text.substr(1)) : nullptr;
        return other ? *other : rule;
    }

    Value cut(const Value& value, const Value& rule) const {
        const ValueMap rules = getMembers(rule);
        if (rules.empty()) return value;
        if (value.kind() == Value::Kind::map) return cutMap(value, rules);
        ValueList list = value.asList();
        for (Value& element : list) element = cut(element, rules.at(kAny));
        return value.kind() == Value::Kind::list ? Value(list) : value;
    }

    const Value m_rules = ServerTables::readJson("stand-in/lean.json");
};

}  // namespace

Value leanReply(const std::string& function, const Value& reply) {
    const LeanTable table;
    const Value* rule = table.find(function);
    if (!rule || reply.kind() != Value::Kind::map) return reply;
    Value rules = table.getMembers(*table.find("any answer"));
    merge(rules, table.getMembers(*rule));
    return table.cutMap(reply, rules.asMap());
}

}  // namespace Orvanta
