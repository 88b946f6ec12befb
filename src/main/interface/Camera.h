// The camera item: takes a picture of the view without its interface, and offers to share it.
#pragma once

#include <string>
#include <vector>

#include "main/core/SharedSwitch.h"
#include "platform/stage/Stage.h"

class Camera {
  public:
    void performInitialSetup();  // again after a change of the language
    void cameraTakePictures();
    bool cameraArePicturesInProgress() const { return view_ != 0; }
    void raiseFrame();  // above a redraw while a picture is taken

  private:
    struct ShareLocation {
        std::string key;  // "share", "mail", "discard", or a social service
        int messageID;
    };

    void takePicture();
    void promptClientIFAndWhereTheyWantToSavePictures();
    void share(const std::string& key);
    void setFrameOpacity(double opacity);

    SharedSwitch::Hold hidden_;  // the interface
    int view_ = 0;               // that is being taken; 0: idle
    std::string file_;
    stage::Object pictureTemplate_, pictureTextMain_, pictureTextSub_;
    std::vector<ShareLocation> shareLocations_;
};
