// Six books of the atrium that must be pulled within eighteen seconds of the first.
#pragma once

#include "main/core/Flag.h"
#include "platform/sound/Sound.h"
#include "platform/time/Timer.h"

class BooksPuzzle {
  public:
    static const BoolFlag books[6];

    ~BooksPuzzle();

    void pullBook(BoolFlag book);

    // An unfinished attempt isn't saved, so the books that it left pulled out go back in.
    void afterLoad();  // right away: not every room that shows a book asks
    bool shouldBooksReset() const;
    void resetPulledBooks();

    void endSilently();  // when the game restarts

  private:
    void start();
    void count();
    void win();
    void fail();
    void stop();

    Timer bookTimer_;
    double bookTimeStart_ = 0;
    int bookPullCount_ = 0;
    sound::Sound ticking_;
};
