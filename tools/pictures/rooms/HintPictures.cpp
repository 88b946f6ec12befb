// The pictures of hints: rooms in the state that the hint speaks of.
#include <map>
#include <set>
#include <stdexcept>

#include "../puzzles/Boards.h"
#include "../puzzles/Relief.h"
#include "RoomPictures.h"
#include "kvoCustomCode/Puzzles/Sliding.h"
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

constexpr int pageWidth = 512, pageHeight = 288;

// Six stands of an electric box in two rows, from left to right: the way from the last page's, or
// the closed box's, to the solution.
Picture fusesOnTheWay(const HintBoard& board) {
    constexpr int columns = 3, stands = 2 * columns, gap = 4;
    constexpr double width = pageWidth / columns - gap, height = pageHeight / 2 - gap;
    Fuses fuses = slidingLayout(board.number);
    const std::vector<FuseMove> moves = fewestMoves(fuses);
    Picture page(pageWidth, pageHeight);
    for (size_t at = 3; at < page.pixels.size(); at += 4) page.pixels[at] = 255;
    size_t done = 0;
    for (int stand = 1; stand <= board.page * stands; ++stand) {
        for (; done < moves.size() * stand / (board.pages * stands); ++done)
            fuses[moves[done].fuse].setPlace(moves[done].to);
        const int place = stand - 1 - (board.page - 1) * stands;
        if (place < 0) continue;
        std::vector<scenery::puzzles::FusePlace> places;
        for (const Fuse& fuse : fuses)
            places.push_back({fuse.isUpright, fuse.length, fuse.row, fuse.column});
        const Picture cells = scenery::puzzles::fuseBox(places);
        scenery::lay(page, cells, pageWidth * (place % columns + 0.5) / columns,
                     pageHeight * (place / columns + 0.5) / 2, 0,
                     std::min(width / cells.width, height / cells.height));
    }
    return page;
}

Picture picture(const HintBoard& board) {
    return board.puzzle == HintBoard::gears ? reduced(*scenery::puzzles::gearWall(board.number))
                                            : fusesOnTheWay(board);
}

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
            if (hint.board.puzzle != HintBoard::none) {
                const HintBoard& board = hint.board;
                if (!arePackaged && drawn.insert(hint.HintImage).second)
                    jobs.push_back(
                        pictureJob("tarnvel/hints/" + hint.HintImage, "pictures/puzzles",
                                   std::to_string(board.puzzle * 1000 + board.number * 100 +
                                                  board.page * 10 + board.pages),
                                   [board] { return picture(board); }));
                continue;
            }
            const RoomData* twin = findRoom(censoredTwin(hint.view));
            add(hint.HintImage, twin ? twin : findRoom(hint.view), hint.state);
            if (!hint.uncensoredImage.empty())
                add(hint.uncensoredImage, findRoom(hint.uncensoredView), {});
        }
    }
}
