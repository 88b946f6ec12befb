// The view that the player is in, and the one before it.
#pragma once

class Views {
  public:
    void viewSet(int view);  // the current view becomes the last one
    int viewGet() const;
    int viewGetLast() const;
    void viewSetLast(int view);
};
