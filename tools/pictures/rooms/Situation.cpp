/*
 * Turns a condition into a state of the game in which it holds. The constructor lets make() change
 * flags, items, results and digits until the condition is met, then addWhatCameBefore() adds the
 * facts that must precede them, and holds() checks that the condition has survived. All three
 * share the same members, and a flag missing from flags_ still has its start value.
 */
#include "Situation.h"

#include <algorithm>

#include "Precedence.h"

using rule::Kind;

Situation::Situation(const std::optional<rule::Condition>& facts) {
    if (!facts) return;
    // If either of two facts is enough, the first may contradict the rest. Then the second is
    // tried.
    for (const bool takesSecond : {false, true}) {
        *this = Situation();
        takesSecond_ = takesSecond;
        make(facts->node, true);
        addWhatCameBefore();
        // The facts just added may have raised a flag or supplied an item that the condition rules
        // out, so it is checked again. A condition that needs what only a running game knows fails
        // here both times.
        if (holds(*facts)) return;
    }
    *this = Situation();
    make(facts->node, true);
    canBePlayed_ = false;
}

void Situation::addWhatCameBefore() {
    Facts before;
    const auto add = [&](const Fact& fact) {
        const Facts& earlier = factsBefore(fact);
        before.insert(earlier.begin(), earlier.end());
    };
    for (const auto& [flag, value] : flags_) {
        // A flag at 3 brings in what came before 1, 2 and 3. Flags at 0 or below bring in nothing.
        for (int i = 1; i <= value; ++i) add({Fact::flag, static_cast<int>(flag), i});
    }
    for (const ItemId item : items_) add({Fact::item, static_cast<int>(item)});
    // The facts are collected first and applied here, so those added now aren't looked up in turn.
    for (const Fact& fact : before) {
        if (fact.kind == Fact::item) {
            items_.insert(static_cast<ItemId>(fact.id));
        } else {
            double& value = flags_[static_cast<FlagId>(fact.id)];
            // An earlier fact may raise a number but not lower it: a flag at 3 stays there if 2
            // was required before.
            value = std::max<double>(value, fact.atLeast);
        }
    }
}

void Situation::make(int condition, bool isTrue) {
    if (holds(condition) == isTrue) return;
    const rule::Node& it = rule::node(condition);
    switch (it.kind) {
        case Kind::both:
        case Kind::either: {
            // One side is enough to make "either" true or "both" false. Otherwise both sides have
            // to change.
            const bool isOneEnough = (it.kind == Kind::either) == isTrue;
            const bool isSecondFirst = isOneEnough && takesSecond_;
            make(isSecondFirst ? it.right : it.left, isTrue);
            if (holds(condition) != isTrue) make(isSecondFirst ? it.left : it.right, isTrue);
            break;
        }
        case Kind::negation:
            make(it.left, !isTrue);
            break;
        case Kind::isSet:
            // A 0 is stored rather than the entry erased, because holds() would fall back on the
            // start value, which may be set.
            flags_[it.flag] = isTrue;
            break;
        case Kind::found:
            isTrue ? void(items_.insert(it.items.front())) : void(items_.erase(it.items.front()));
            break;
        case Kind::result:
            isTrue ? results_.push_back(it.result) : void(std::erase(results_, it.result));
            break;
        case Kind::digitsTyped:
            digits_ = isTrue ? it.id : 0;
            break;
        case Kind::equal:
        case Kind::atLeast:
        case Kind::atMost:
            // The number itself fulfils these three, and its neighbour breaks them: "at least 3"
            // becomes 3 or 2, "at most 3" becomes 3 or 4.
            flags_[it.flag] = isTrue ? it.number : it.number + (it.kind == Kind::atLeast ? -1 : 1);
            break;
        case Kind::unequal:
        case Kind::less:
        case Kind::more:
            // Here the number itself breaks the condition: "less than 3" becomes 2 or 3, "more
            // than 3" becomes 4 or 3.
            flags_[it.flag] = isTrue ? it.number + (it.kind == Kind::less ? -1 : 1) : it.number;
            break;
        case Kind::textIs:
        case Kind::holding:
        case Kind::noMessagePending:
        case Kind::languageIs:
        case Kind::censored:
        case Kind::developer:
        case Kind::question:
            break;  // what only a running game knows
            ALL_ACTIONS(RULE_CASE)
            break;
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
        case Kind::isSet: {
            const auto known = flags_.find(it.flag);
            const FlagValue& start = Flags::info(it.flag).start;
            return known != flags_.end() ? known->second != 0
                                         : start != FlagValue() && start != FlagValue(false);
        }
        case Kind::found:
            return items_.contains(it.items.front());
        case Kind::result:
            return std::ranges::count(results_, it.result) > 0;
        case Kind::digitsTyped:
            // Progress counts: a stored 3 also meets the conditions for 1 and 2.
            return digits_ >= it.id;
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
        case Kind::textIs:
        case Kind::holding:
        case Kind::noMessagePending:
        case Kind::languageIs:
        case Kind::censored:
        case Kind::developer:
        case Kind::question:
            return false;  // what only a running game knows
            ALL_ACTIONS(RULE_CASE)
            break;
    }
    return false;
}

double Situation::number(FlagId flag) const {
    const auto known = flags_.find(flag);
    if (known != flags_.end()) return known->second;
    // A start value of another type than double counts as 0.
    const double* start = std::get_if<double>(&Flags::info(flag).start);
    return start ? *start : 0;
}
