// The camera item: takes a picture of the view without its interface, and offers to share it.
#pragma once

#include <string>
#include <vector>

#include "main/core/SharedSwitch.h"
#include "platform/stage/Stage.h"

class Camera {
  public:
    void performInitialSetup();  // call it again when the language changes
    void cameraTakePictures();
    bool cameraArePicturesInProgress() const { return view_ != 0; }
    void raiseFrame();  // above a redraw, while a picture is being taken

  private:
    struct ShareLocation {
        std::string key;  // "share", "mail", "discard", or a social service
        int messageID;
    };

    void takePicture();
    void promptClientIFAndWhereTheyWantToSavePictures();
    void share(const std::string& key);
    void setFrameOpacity(double opacity);

    SharedSwitch::Hold hidden_;  // keeps the interface hidden
    int view_ = 0;               // the view that is being photographed; 0: idle
    std::string file_;
    stage::Object pictureTemplate_, pictureTextMain_, pictureTextSub_;
    std::vector<ShareLocation> shareLocations_;
};
