// One view can be a map: an icon leads there from everywhere, a button back. This game has none.
#pragma once

#include "main/core/SharedSwitch.h"
#include "platform/stage/Stage.h"

class MapView {
  public:
    void goToMapView();
    void injectMapUI();  // called by each redraw; puts the icon or the button above the view
    // For the map's own rules: leaves the map for a place. The caller redraws.
    void mapGoToView(int view);

    bool inUse = true;  // whether the icon is offered

  private:
    void createMapIcon();

    stage::Object icon_, exitButton_;
    SharedSwitch::Hold hidden_;
};
