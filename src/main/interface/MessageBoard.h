// The board along the top of the screen: the heroine's face, and her words typed out beside it.
#pragma once

#include <string>
#include <vector>

#include "platform/stage/Stage.h"
#include "platform/time/Timer.h"

class MessageBoard {
  public:
    ~MessageBoard();

    void displayNPCMessageBox();  // shows the pending message and clears it
    void finishTyping();          // before the screen is captured
    void putAway();               // no message: stops typing and puts the board behind the view
    void setVisible(bool isVisible);

    double bubbleHeight() const;  // the up arrow makes room for it

  private:
    // Types one letter per frame, each as an object of its own, and moves a word to the next line
    // when it reaches the edge.
    class Typewriter {
      public:
        void start(const std::string& text, const stage::Object& group, double left, double top,
                   double limit);
        void finish();
        void stop();

      private:
        struct Letter {
            std::string text;
            stage::Object object;
        };
        void typeNext();
        void place(Letter& letter);
        void startLine();
        void breakLine();

        std::vector<Letter> letters_;
        size_t next_ = 0;
        stage::Object group_;
        double left_ = 0, limit_ = 0, x_ = 0, y_ = 0, lineHeight_ = 0;
        Timer timer_;
    };

    std::string face(const std::string& text) const;

    stage::Object npcTextGroup_;
    stage::Object bubbleRepeater_;
    std::string lastMessageShown_;
    bool hasWarned_ = false;  // that it can't type
    Typewriter typewriter_;
};
