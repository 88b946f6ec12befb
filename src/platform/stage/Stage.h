// Puts new objects on the stage, on top of everything that is there.
//
// A picture that is missing or broken gives an empty handle.
#pragma once

#include <string>
#include <vector>

#include "platform/stage/Object.h"

namespace stage {

Object root();
Object overlay();  // lies above the root, for dialogs; captures leave it out
Object group();

// A picture at its own size (a pixel is a unit) or at the given one.
Object image(const std::string& path, storage::Directory = storage::resources);
Object image(const std::string& path, double width, double height,
             storage::Directory = storage::resources);

// In the background, decodes files that are likely to be shown next. They replace those of the last
// call that are still waiting.
struct ImageFile {
    std::string path;
    storage::Directory directory = storage::resources;
};
void prepareImages(const std::vector<ImageFile>& files);
// Prepares one more way of drawing, such as a filter, so that no scene stutters when it first needs
// it. Does nothing once all are ready.
void warmUpNextShader();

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

// Shapes have their center at (x, y).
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
// Makes the letters smaller until the wrapped text is no larger than this, or down to about size 8.
void shrinkToFit(Object text, double width, double height = 1e9);

// A group that is drawn into a picture of its own, and drawn again only after redraw(). Its
// children are placed relative to its top left corner; whatever reaches beyond its size is cut off.
Object snapshot(double width, double height);

// Pictures of the tree as it is right now. That of the screen shows the content area.
Object captureScreen();
Object capture(const Object& object);
bool saveScreen(const std::string& path, storage::Directory directory);  // as JPEG
bool save(const Object& object, const std::string& path, storage::Directory directory);

// Decoded pictures are kept for the next use; this forgets those of a directory whose files change.
void forgetPictures(storage::Directory directory);

}  // namespace stage
