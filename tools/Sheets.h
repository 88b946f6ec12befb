// Puts many pictures on a few sheets, so that they can be looked at together.
#pragma once

#include <algorithm>
#include <filesystem>
#include <iostream>
#include <string>

#include "pictures/interface/Canvas.h"

// Frames a rectangle of a picture and writes a name into it.
inline void outline(Canvas& canvas, double x1, double y1, double x2, double y2, const Ink& ink,
                    const std::string& name) {
    // The box is inset by half the line's width of 4, so that the frame stays inside the
    // rectangle.
    canvas.roundedBox(x1 + 2, y1 + 2, x2 - x1 - 4, y2 - y1 - 4, 0);
    canvas.stroke(ink, 4);
    canvas.text(name, x1 + 14 + 8 * static_cast<double>(name.size()), y1 + 22, 28, ink);
}

// Fills one sheet row by row and saves it when its last cell is taken. The destructor saves a
// sheet that is only partly filled, so the last file appears when the object goes out of scope.
class Sheets {
  public:
    // `width` and `height` are those of a single picture.
    Sheets(const std::string& folder, int width, int height, int columns, int rows)
        : folder_(folder), width_(width), height_(height), columns_(columns), rows_(rows) {
        std::filesystem::create_directories(folder);
    }
    ~Sheets() {
        if (count_ > 0) finish();
    }
    // A copy would save the unfinished sheet a second time, from its own destructor.
    Sheets(const Sheets&) = delete;

    void add(const Picture& picture, const std::string& caption) {
        // `count_` is the next free cell. With 3 columns of 512 by 288, cell 4 is in column 1 and
        // row 1, at 518, 294.
        const int left = count_ % columns_ * (width_ + gap),
                  top = count_ / columns_ * (height_ + gap);
        layOver(sheet_, picture, left, top);
        Canvas label(width_, 30);
        if (!caption.empty())
            label.roundedBox(0, 0, 16 + 10.5 * static_cast<double>(caption.size()), 26, 0);
        label.fill({0, 0, 0, 0.7});
        label.text(caption, 8 + 5.25 * static_cast<double>(caption.size()), 13, 18, {1, 1, 1});
        layOver(sheet_, label.picture(), left, top);
        if (++count_ == columns_ * rows_) finish();
    }
    // Rounds up to a full row: with 3 columns, 4 becomes 6, while 3 stays 3.
    void startRow() {
        count_ = (count_ + columns_ - 1) / columns_ * columns_;
        // Leaving the last row can fill the sheet. Without this the next picture would land below
        // its edge.
        if (count_ == columns_ * rows_) finish();
    }

  private:
    void finish() {
        const std::string file = folder_ + "/sheet" + std::to_string(++number_) + ".png";
        const int used = (count_ + columns_ - 1) / columns_ * (height_ + gap);
        // The cut has the sheet's full width, so its pixels are simply the first ones of the
        // sheet.
        Picture cut(sheet_.width, used);
        std::copy_n(sheet_.pixels.begin(), cut.pixels.size(), cut.pixels.begin());
        save(cut, file);
        std::cout << file << "\n";
        sheet_ = Picture(sheet_.width, sheet_.height);
        count_ = 0;
    }

    static constexpr int gap = 6;
    const std::string folder_;
    const int width_, height_, columns_, rows_;
    // Computed from the members above, so it has to be declared after them.
    Picture sheet_{columns_ * (width_ + gap), rows_*(height_ + gap)};
    int count_ = 0, number_ = 0;
};
