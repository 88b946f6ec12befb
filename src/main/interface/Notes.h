// Tutorial notes: small cards with a text and an arrow that point at things.
//
// A note is added hidden and shown when its location is next displayed: the view, the inventory
// list or the checklist. Only one exists at a time.
#pragma once

#include <string>

#include "platform/stage/Stage.h"

enum class NoteArrow { none, up, down, left, right };

class Notes {
  public:
    // Offsets from the center of the screen. The arrow sits on the named edge or corner of the
    // card.
    void notesAdd(double x, double y, int messageID, NoteArrow vertical = NoteArrow::none,
                  NoteArrow horizontal = NoteArrow::none) {
        add(x, y, messageID, vertical, horizontal, "normal");
    }
    void notesAddToChecklist(double x, double y, int messageID, NoteArrow vertical) {
        add(x, y, messageID, vertical, NoteArrow::none, "checklist");
    }

    void displayNotes(const std::string& location = "normal");
    void deleteNotes(const std::string& location = "normal");  // the shown ones; "*" for all

    void raise();

    bool keepQuiet = false;  // notes that are added now make no sound

  private:
    struct Note {
        stage::Object background, arrow, text;
        std::string location;
        bool playSound = false;
        bool wasDisplayed = true;
    };
    void add(double x, double y, int messageID, NoteArrow vertical, NoteArrow horizontal,
             const std::string& location);
    void remove();

    Note note_;
};
