// The pictures of hints: rooms in the state that the hint speaks of.
#include <set>

#include "../puzzles/Boards.h"
#include "../puzzles/Relief.h"
#include "RoomPictures.h"
#include "Situation.h"
#include "kvoCustomCode/Puzzles/Sliding.h"
#include "main/interface/Hints.h"
#include "main/interface/Objectives.h"
#include "main/views/Rooms.h"
#include "main/views/Twins.h"

using scenery::View;

namespace {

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

// What decides the picture besides the puzzle's own sources.
std::string inputsOf(const HintBoard& board) {
    std::string inputs;
    for (int number : {static_cast<int>(board.puzzle), board.number, board.page, board.pages})
        inputs += std::to_string(number) + ' ';
    if (board.puzzle != HintBoard::fuses) return inputs;
    for (const Fuse& fuse : slidingLayout(board.number))
        for (int number : {static_cast<int>(fuse.isUpright), fuse.length, fuse.row, fuse.column})
            inputs += std::to_string(number) + ' ';
    return inputs;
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
        const View view = viewOf(*room, Situation(state));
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
                    jobs.push_back(pictureJob("tarnvel/hints/" + hint.HintImage, "pictures/puzzles",
                                              inputsOf(board), [board] { return picture(board); }));
                continue;
            }
            const RoomData* twin = findRoom(censoredTwin(hint.view));
            add(hint.HintImage, twin ? twin : findRoom(hint.view), hint.state);
            if (!hint.uncensoredImage.empty())
                add(hint.uncensoredImage, findRoom(hint.uncensoredView), {});
        }
    }
}
