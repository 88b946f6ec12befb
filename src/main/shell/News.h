// One item of the news package over the game: a picture with a title, which leads to a store or a
// page. It comes when the splash page closes, no more often than the server says, and each time the
// next one. Off as shipped.
#pragma once

#include <optional>

#include "main/core/Cover.h"
#include "platform/data/Xml.h"

class News {
  public:
    News();  // fills newsShowIfEnoughTimeHasPassed of the shell

    bool newsShowIfEnoughTimeHasPassed();
    bool newsShowNow();  // whatever the time

  private:
    // Shows the item at this place, from 1, or the next one that can be shown.
    bool renderNews(int place);
    static void addTexts(stage::Object sheet, const data::XmlElement& item, double pixel);
    void handleTapEventImage(const data::XmlElement& item);

    Cover cover_;
};
