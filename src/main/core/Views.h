// Where the player stands, and where he came from.
#pragma once

class Views {
  public:
    void viewSet(int view);  // the present view becomes the last one
    int viewGet() const;
    int viewGetLast() const;
    void viewSetLast(int view);
};
