// Tutorial notes: small texts with an arrow that point at things.
#pragma once

#include <string>

enum class NoteArrow { none, up, down, left, right };

class Notes {
 public:
    Notes();
    ~Notes();

    // Offsets from the centre of the screen. A new note replaces the others of its location and shows
    // with the next redraw.
    void notesAdd(double x, double y, int messageID, NoteArrow vertical = NoteArrow::none,
                  NoteArrow horizontal = NoteArrow::none);
    void notesAddToInventory(double x, double y, int messageID, NoteArrow vertical,
                             NoteArrow horizontal);
    void notesAddToChecklist(double x, double y, int messageID, NoteArrow vertical,
                             NoteArrow horizontal);
    void deleteNotes(const std::string& location = "normal");  // "*" for all
    void displayNotes(const std::string& location = "normal");

    bool keepQuiet = false;

 private:
    struct State;
    State* state_;
};
