/*
 * Announces a completed objective on a card that slides in at the right edge, waits, fades and
 * removes itself. showCompletionCard clears a card that is still there, then starts the slide and
 * the delayed fade of all three parts together in transitions_. Views that open meanwhile call
 * bringPopupToFront after laying their own layers, so that the card stays above them.
 */
#include "main/interface/CompletionCard.h"

#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Texts.h"
#include "platform/data/Utf8.h"

namespace {

std::string messageText(int id) { return tarnvel.texts->messageGet(id); }

}  // namespace

void CompletionCard::showCompletionCard(int descriptionLanguageID) {
    constexpr double beyondEdge = 250, margin = 30;
    constexpr double moveTime = 1100, holdTime = 1500;
    deletePopupUI();
    Display& display = *tarnvel.display;
    background_ = stage::image("tarnvelflexibles/objective.popup.png");
    const double cardWidth = background_.width();
    const double textWidth = cardWidth - beyondEdge - 2 * margin;
    // With the anchor at the left edge, a card 850 wide starts at maxVisibleX + 675 and stops at
    // maxVisibleX - 600. Its last 250 stay beyond the edge, which is why textWidth leaves them
    // out: 850 - 250 - 60 = 540.
    const double start = display.maxVisibleX + cardWidth / 2 + beyondEdge;
    const double end = start - 1.5 * cardWidth;

    const std::string text =
        utf8::replaceAll(messageText(37), "YYYY", messageText(descriptionLanguageID));
    auto addText = [&](const std::string& line, double size, stage::Align align, double y,
                       const stage::Color& color) {
        return stage::text({.text = line,
                            .y = (display.minVisibleY + display.maxVisibleY) / 2 + y,
                            .width = textWidth,
                            .font = display.font,
                            .size = tarnvel.texts->fontGetSizeScale(size),
                            .align = align,
                            .color = color});
    };
    display.displayFloatObject(background_, Vertical::center, Horizontal::left);
    background_.setOpacity(0.95);
    description_ = addText(text, 26, stage::Align::left, 12, {0.46, 0.83, 0.33});
    title_ = addText(messageText(36), 34, stage::Align::right, -63, {0.21, 0.86, 0});
    for (stage::Object* part : {&background_, &title_, &description_}) {
        const bool isCard = part == &background_;
        part->setAnchor(0, 0.5);
        part->setX(start);
        transitions_.to(*part, {.x = isCard ? end : end + margin + 20, .time = moveTime});
        // The slide takes 1100 and the card rests for 1500, so the texts fade from 2600 on. The
        // card follows 100 later and thus ends last, which makes its onComplete the right place to
        // delete all three parts.
        transitions_.to(*part,
                        {.opacity = 0,
                         .time = moveTime,
                         .delay = moveTime + holdTime + (isCard ? 100 : 0),
                         .onComplete = isCard ? std::function<void()>([this] { deletePopupUI(); })
                                              : std::function<void()>()});
    }
}

void CompletionCard::bringPopupToFront() {
    // The background goes first, or it would cover the texts.
    background_.toFront();
    title_.toFront();
    description_.toFront();
}

void CompletionCard::deletePopupUI() {
    // Ends the old transitions before their objects go, so that the onComplete of an earlier card
    // can't delete its successor.
    transitions_.close();
    background_.remove();
    title_.remove();
    description_.remove();
}
