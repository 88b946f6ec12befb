// One item of the news package over the game: a picture with a title, which leads to a store or a
// page. It comes when the splash page closes, no more often than the server says, and each time the
// next one. Off as shipped.
#pragma once

#include <optional>

#include "main/core/Cover.h"
#include "platform/data/Xml.h"

class News {
  public:
    News();  // fills the entries of the shell

  private:
    void newsShowIfEnoughTimeHasPassed();
    void newsShowNow();  // whatever the time
    bool doWeHaveNewsToShow() const;
    // Shows the item whose turn it is, or the next one that can be shown.
    bool renderNews();
    static void addTexts(stage::Object sheet, const data::XmlElement& item, double pixel);
    void stopNews();
    void handleTapEventImage(const data::XmlElement& item);

    Cover cover_;
};
