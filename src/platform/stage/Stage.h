// Puts new objects on the stage, on top of everything that is there.
//
// A picture that is missing or broken gives an empty handle.
#pragma once

#include <string>
#include <vector>

#include "platform/stage/Object.h"

namespace stage {

Object root();
Object overlay();  // lies above the root, for dialogs; no capture holds it
Object group();

// A picture at its own size (a pixel is a unit) or at the given one.
Object image(const std::string& path, storage::Directory = storage::resources);
Object image(const std::string& path, double width, double height,
             storage::Directory = storage::resources);

// Files that are likely to be shown next are decoded in the background, instead of those of the
// last call that are still waiting.
struct ImageFile {
    std::string path;
    storage::Directory directory = storage::resources;
};
void prepareImages(const std::vector<ImageFile>& files);
// Makes one more way to draw ready, as with a filter, so that no scene stops short at its first
// one. Once all are, it does nothing.
void prepareNextLook();

// One picture that holds several frames.
struct SheetFrame {
    double x, y, width, height;  // in the picture's pixels
};
struct Sheet {
    std::string path;
    std::vector<SheetFrame> frames;
    storage::Directory directory = storage::resources;
};
Object sheetImage(const Sheet& sheet, int frame);

// Shapes lie with their centre at (x, y).
Object rectangle(double x, double y, double width, double height, const Color& fill = white);
Object fullScreen(const Color& fill = white);  // a rectangle over the whole content
Object roundedRectangle(double x, double y, double width, double height, double radius,
                        const Color& fill = white);
Object circle(double x, double y, double radius, const Color& fill = white);
// Its x and y are those of the first point.
Object line(const std::vector<Point>& points, double width = 1, const Color& color = white);

enum class Align { left, centre, right };

struct TextSpec {
    std::string text = {};
    double x = 0, y = 0;
    double width = 0;       // wraps at it; 0: as wide as the text
    std::string font = {};  // a packaged file or a system font's name; empty: the system font
    double size = 16;
    Align align = Align::centre;
    Color color = white;
};
Object text(const TextSpec& spec);
// Makes the letters smaller until the text, as it is wrapped, is no larger than this.
void shrinkToFit(Object text, double width, double height = 1e9);

// A group that is drawn into a picture of its own, and drawn anew only after redraw(). Its children
// count from its top left corner; what reaches beyond its size is cut off.
Object snapshot(double width, double height);

// Pictures of the tree as it stands at the call. The screen's holds the content area.
Object captureScreen();
Object capture(const Object& object);
bool saveScreen(const std::string& path, storage::Directory directory);  // as JPEG
bool save(const Object& object, const std::string& path, storage::Directory directory);

// Decoded pictures are kept for the next use; this forgets those of a directory whose files change.
void forgetPictures(storage::Directory directory);

}  // namespace stage
