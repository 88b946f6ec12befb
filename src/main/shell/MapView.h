// One view of the house can be a map: an icon leads there from everywhere, and a button back. No
// view of this game is one yet.
#pragma once

#include "main/core/SharedSwitch.h"
#include "platform/stage/Stage.h"

class MapView {
  public:
    void goToMapView();
    void injectMapUI();  // into each redraw, above the view
    // For the map's own rules: on to a place, which the caller draws.
    void mapGoToView(int view);

    bool inUse = true;  // whether the icon is offered

  private:
    void createMapIcon();

    stage::Object icon_, exitButton_;
    SharedSwitch::Hold hidden_;
};
