// The pictures for hints: rooms and puzzles in the state that the hint is about.
#include <set>
#include <span>

#include "../puzzles/Boards.h"
#include "../puzzles/Relief.h"
#include "RoomPictures.h"
#include "Situation.h"
#include "kvoCustomCode/Puzzles/Lightbox.h"
#include "kvoCustomCode/Puzzles/Sliding.h"
#include "main/interface/Hints.h"
#include "main/interface/Objectives.h"
#include "main/views/Rooms.h"
#include "main/views/Twins.h"

using scenery::View;

namespace {

// A page has the proportions 16:9, which the sizes in drawings() rely on.
constexpr int pageWidth = 512, pageHeight = 288;

Picture blackPage() {
    Picture page(pageWidth, pageHeight);
    for (size_t at = 3; at < page.pixels.size(); at += 4) page.pixels[at] = 255;
    return page;
}

// Six positions of a fuse box in two rows, from left to right, on the way to the solution. They go
// on from the page before or, on the first page, from the start. Fuses that have just moved are
// framed.
Picture fusesOnTheWay(const HintBoard& board) {
    // Both divisions are of whole numbers, so a position gets at most 512 / 3 - 4 = 166 by 288 / 2
    // - 4 = 140 pixels.
    constexpr int columns = 3, stands = 2 * columns, gap = 4;
    constexpr double width = pageWidth / columns - gap, height = pageHeight / 2 - gap;
    Fuses fuses = slidingLayout(board.number);
    const std::vector<FuseMove> moves = fewestMoves(fuses);
    Picture page = blackPage();
    size_t done = 0;
    for (int stand = 1; stand <= board.page * stands; ++stand) {
        std::set<size_t> moved;
        // Moves are shared out evenly over the positions of all pages, and `done` runs on so that
        // each is made once. With 20 moves on 2 pages the bounds are 20 * 1 / 12 = 1, then 3, 5, 6
        // and so on up to 20. With fewer moves than positions, some positions frame nothing.
        for (; done < moves.size() * stand / (board.pages * stands); ++done) {
            fuses[moves[done].fuse].setPlace(moves[done].to);
            moved.insert(moves[done].fuse);
        }
        const int place = stand - 1 - (board.page - 1) * stands;
        // Pages count from 1. On page 2 the stands 1 to 6 give -6 to -1: their moves are made but
        // not drawn. Stand 7 gives 0, the upper left position.
        if (place < 0) continue;
        std::vector<scenery::puzzles::FusePlace> places;
        for (size_t i = 0; i < fuses.size(); ++i)
            places.push_back({fuses[i].isUpright, fuses[i].length, fuses[i].row, fuses[i].column,
                              moved.contains(i)});
        const Picture cells = scenery::puzzles::fuseBox(places);
        // Place 4 is in column 1 and row 1, so its middle lies at 512 * 1.5 / 3 = 256 and 288 *
        // 1.5 / 2 = 216. The smaller scale keeps the box within both limits.
        scenery::lay(page, cells, pageWidth * (place % columns + 0.5) / columns,
                     pageHeight * (place / columns + 0.5) / 2, 0,
                     std::min(width / cells.width, height / cells.height));
    }
    return page;
}

// What the picture depends on besides the puzzle's own sources.
std::string inputsOf(const HintBoard& board) {
    std::string inputs;
    // The blanks keep the numbers apart, so that 1 and 12 don't read like 11 and 2.
    for (int number : {static_cast<int>(board.puzzle), board.number, board.page, board.pages})
        inputs += std::to_string(number) + ' ';
    if (board.puzzle != HintBoard::fuses) return inputs;
    // The page and number alone wouldn't tell that a layout has been changed, so the layout is
    // listed fuse by fuse.
    for (const Fuse& fuse : slidingLayout(board.number))
        for (int number : {static_cast<int>(fuse.isUpright), fuse.length, fuse.row, fuse.column})
            inputs += std::to_string(number) + ' ';
    return inputs;
}

// All three boards with the chalk drawings that have to be filled.
Picture drawings() {
    // Boards 1 and 2 lie above each other, 288 * 8 / 9 = 256 wide, which at 16:9 makes each 144
    // high. Board 3 stands beside them, 162 wide and at 9:16 as high as the page. The remaining 94
    // pixels make three gaps of about 31.
    constexpr double wide = pageHeight * 8.0 / 9, narrow = pageHeight * 9.0 / 16;
    constexpr double gap = (pageWidth - wide - narrow) / 3;
    Picture page = blackPage();
    for (int which = 1; which <= 3; ++which) {
        const scenery::puzzles::Board board = scenery::puzzles::toyBlocks(which, false);
        const bool isUpright = which == 3;
        scenery::lay(page, *board, isUpright ? pageWidth - gap - narrow / 2 : gap + wide / 2,
                     pageHeight * (isUpright ? 0.5 : 0.5 * which - 0.25), 0,
                     (isUpright ? narrow : wide) / board->width);
    }
    return page;
}

Picture rings(int turned) {
    Picture page = blackPage();
    const Picture lock = scenery::puzzles::ringLock(turned);
    scenery::lay(page, lock, pageWidth / 2.0, pageHeight / 2.0, 0,
                 static_cast<double>(pageWidth) / lock.width);
    return page;
}

Picture discsOnTheWay(int seated) {
    SeatedDiscs discs;
    // `seated` may be at most the number of seats in the solution. The solution counts discs from
    // 1, SeatedDiscs from 0.
    for (const lightbox::Seat& seat : std::span(lightbox::solution).first(seated))
        discs[static_cast<size_t>(seat.axle)] = {seat.disc - 1, seat.rotation};
    const auto isLit = litWays(discs);
    std::vector<lightbox::Way> lit;
    // litWays answers by position, so its order has to be that of lightbox::ways.
    for (size_t i = 0; i < isLit.size(); ++i)
        if (isLit[i]) lit.push_back(lightbox::ways[i]);
    return scenery::puzzles::lightBox(seated, lit);
}

Picture picture(const HintBoard& board) {
    using namespace scenery::puzzles;
    switch (board.puzzle) {
        case HintBoard::blocks:
            return board.number == 0 ? drawings() : reduced(toyBlocksOnScreen(board.number, true));
        case HintBoard::discs:
            return reduced(discsOnTheWay(board.number));
        case HintBoard::fuses:
            return fusesOnTheWay(board);
        case HintBoard::gears:
            return reduced(*gearWall(board.number));
        case HintBoard::piano:
            return reduced(pianoSongs());
        case HintBoard::rings:
            return rings(board.number);
        case HintBoard::stove:
            return reduced(stoveDials());
        case HintBoard::switches:
            return reduced(switches(board.number != 0));
        case HintBoard::wires:
            return reduced(bombWiring(board.number));
        case HintBoard::none:
            break;
    }
    return {};
}

}  // namespace

void addHintPictures(Jobs& jobs, bool arePackaged) {
    std::set<std::string> drawn;  // several objectives share a hint
    auto add = [&](const std::string& image, const RoomData* room,
                   const std::optional<rule::Condition>& state) {
        // The package is checked first, so that an image which belongs to the other call isn't
        // noted as drawn. Where several hints name the same image, the first one decides its
        // state.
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
                // Puzzle pictures belong only to the call for what isn't packaged. They share
                // `drawn` with the photographs, so an image name gets one job at most.
                if (!arePackaged && drawn.insert(hint.HintImage).second)
                    jobs.push_back(pictureJob("tarnvel/hints/" + hint.HintImage, "pictures/puzzles",
                                              inputsOf(board), [board] { return picture(board); }));
                continue;
            }
            const RoomData* twin = findRoom(censoredTwin(hint.view));
            const RoomData* room = twin ? twin : findRoom(hint.view);
            add(hint.HintImage, room, hint.state);
            // A second picture of the same view reuses the room chosen above, and so the twin if
            // there is one. Any other view is taken as it is, without asking for a twin.
            if (const auto& other = hint.other)
                add(other->image, other->view == hint.view ? room : findRoom(other->view),
                    other->state);
        }
    }
}
