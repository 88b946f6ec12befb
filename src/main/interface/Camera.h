// The camera item: takes a picture of the view and offers to share it.
#pragma once

#include "platform/stage/Stage.h"

class Camera {
 public:
    Camera();
    ~Camera();
    void performInitialSetup();
    void cameraTakePictures();
    bool cameraArePicturesInProgress() const;
    void raiseFrame();  // above a redraw while a picture is taken

 private:
    struct State;
    State* state_;
};
