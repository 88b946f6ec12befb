// Shows one item of the news package over the game: a picture with a title, which leads to a store
// or a web page. It comes when the splash page closes, no more often than the server allows, and
// each time it is the next item. Off as shipped.
#pragma once

#include <optional>

#include "main/core/Cover.h"
#include "platform/data/Xml.h"

class News {
  public:
    News();  // fills the entries of the shell

  private:
    void newsShowIfEnoughTimeHasPassed();
    void newsShowNow();  // no matter when the last one was shown
    bool doWeHaveNewsToShow() const;
    // Shows the item whose turn it is, or the next one that can be shown.
    bool renderNews();
    static void addTexts(stage::Object sheet, const data::XmlElement& item, double pixel);
    void stopNews();
    void handleTapEventImage(const data::XmlElement& item);

    Cover cover_;
};
