// The saved game: a database with the flags and items that differ from a new game.
#pragma once

#include <memory>

class Store {
  public:
    Store();
    ~Store();

    void gameLoad();
    // Writes what changed since the last time, all of it or nothing. Never stops play.
    void gameSave();

  private:
    struct Saved;
    std::unique_ptr<Saved> saved_;
};
