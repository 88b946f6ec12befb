#include "Situation.h"

#include <stdexcept>

using rule::Kind;

Situation::Situation(const std::optional<rule::Condition>& facts) {
    if (facts) add(facts->node);
}

void Situation::add(int fact) {
    const rule::Node& it = rule::node(fact);
    switch (it.kind) {
        case Kind::both:
            add(it.left);
            add(it.right);
            break;
        case Kind::isSet:
            flags_.insert(it.flag);
            break;
        case Kind::found:
            items_.insert(it.items.front());
            break;
        case Kind::equal:
            numbers_[it.flag] = it.number;
            break;
        default:
            throw std::logic_error("a situation is made of flags, finds and numbers");
    }
}

bool Situation::holds(int condition) const {
    const rule::Node& it = rule::node(condition);
    switch (it.kind) {
        case Kind::both:
            return holds(it.left) && holds(it.right);
        case Kind::either:
            return holds(it.left) || holds(it.right);
        case Kind::negation:
            return !holds(it.left);
        case Kind::isSet:
            return flags_.contains(it.flag);
        case Kind::found:
            return items_.contains(it.items.front());
        case Kind::equal:
            return number(it.flag) == it.number;
        case Kind::unequal:
            return number(it.flag) != it.number;
        case Kind::less:
            return number(it.flag) < it.number;
        case Kind::more:
            return number(it.flag) > it.number;
        case Kind::atMost:
            return number(it.flag) <= it.number;
        case Kind::atLeast:
            return number(it.flag) >= it.number;
        default:
            return false;  // what only a running game knows
    }
}

double Situation::number(FlagId flag) const {
    const auto known = numbers_.find(flag);
    return known == numbers_.end() ? 0 : known->second;
}
