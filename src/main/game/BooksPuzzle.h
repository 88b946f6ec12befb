// Six books of the atrium that must be pulled within eighteen seconds of the first.
#pragma once

#include "main/core/FlagList.h"
#include "platform/sound/Sound.h"
#include "platform/time/Timer.h"

class BooksPuzzle {
  public:
    static constexpr BoolFlag books[] = {
        flag::farLeftBookPulled,    flag::farRightBookPulled,      flag::leftStairBookPulled,
        flag::rightStairBookPulled, flag::upstairsRightBookPulled, flag::upstairsLeftBookPulled};

    ~BooksPuzzle();

    void pullBook(BoolFlag book);

    // Books that were left out by an attempt which is over go back in. To be called after the saved
    // game was loaded: an attempt isn't saved.
    void putBack();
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
