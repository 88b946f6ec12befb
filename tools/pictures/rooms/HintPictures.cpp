// The pictures of hints: rooms in the state that the hint speaks of.
#include <map>
#include <set>
#include <stdexcept>

#include "RoomPictures.h"
#include "main/interface/Hints.h"
#include "main/interface/Objectives.h"
#include "main/views/Rooms.h"
#include "main/views/Twins.h"

using scenery::View;

namespace {

// A new game in which nothing has happened but these facts, joined by &&.
class Situation {
  public:
    explicit Situation(const std::optional<rule::Condition>& facts) {
        if (facts) add(facts->node);
    }

    bool holds(int condition) const {
        const rule::Node& it = rule::node(condition);
        switch (it.kind) {
            case rule::Kind::both:
                return holds(it.left) && holds(it.right);
            case rule::Kind::either:
                return holds(it.left) || holds(it.right);
            case rule::Kind::negation:
                return !holds(it.left);
            case rule::Kind::isSet:
                return flags_.contains(it.flag);
            case rule::Kind::found:
                return items_.contains(it.items.front());
            case rule::Kind::equal:
                return number(it.flag) == it.number;
            case rule::Kind::unequal:
                return number(it.flag) != it.number;
            case rule::Kind::less:
                return number(it.flag) < it.number;
            case rule::Kind::more:
                return number(it.flag) > it.number;
            case rule::Kind::atMost:
                return number(it.flag) <= it.number;
            case rule::Kind::atLeast:
                return number(it.flag) >= it.number;
            default:
                return false;  // what only a running game knows
        }
    }

  private:
    void add(int fact) {
        const rule::Node& it = rule::node(fact);
        switch (it.kind) {
            case rule::Kind::both:
                add(it.left);
                add(it.right);
                break;
            case rule::Kind::isSet:
                flags_.insert(it.flag);
                break;
            case rule::Kind::found:
                items_.insert(it.items.front());
                break;
            case rule::Kind::equal:
                numbers_[it.flag] = it.number;
                break;
            default:
                throw std::logic_error("a hint's state is made of flags, finds and numbers");
        }
    }
    double number(FlagId flag) const {
        const auto known = numbers_.find(flag);
        return known == numbers_.end() ? 0 : known->second;
    }

    std::set<FlagId> flags_;
    std::set<ItemId> items_;
    std::map<FlagId, double> numbers_;
};

}  // namespace

void addHintPictures(Jobs& jobs, bool arePackaged) {
    std::set<std::string> drawn;  // several objectives share a hint
    auto add = [&](const std::string& image, const RoomData* room,
                   const std::optional<rule::Condition>& state) {
        if (room->isPackaged != arePackaged || !drawn.insert(image).second) return;
        const Situation situation(state);
        const View view = viewOf(*room, [&](const RoomData::Overlay& overlay) {
            return situation.holds(overlay.condition.node);
        });
        jobs.push_back(pictureJob(
            "tarnvel/hints/" + image, "pictures/camera", inputsOf(view),
            [view] { return reduced(photograph(view)); }, [view] { return fingerprintOf(view); }));
    };
    for (const Objective& objective : objectiveTable()) {
        for (int id : objective.hints) {
            const Hint& hint = hintWithID(id);
            const RoomData* twin = findRoom(censoredTwin(hint.view));
            add(hint.HintImage, twin ? twin : findRoom(hint.view), hint.state);
            if (!hint.uncensoredImage.empty())
                add(hint.uncensoredImage, findRoom(hint.uncensoredView), {});
        }
    }
}
