// A sheet to draw on, with the strokes and textures that the interface is made of.
#pragma once

#include <cairo.h>

#include <functional>
#include <source_location>
#include <string>

#include "../Picture.h"

struct Ink {
    double red, green, blue, alpha = 1;
};
inline Ink grey(double value, double alpha = 1) { return {value, value, value * 0.97, alpha}; }
inline Ink rust(double alpha = 1) { return {0.45, 0.16, 0.09, alpha}; }
inline Ink paper(double alpha = 1) { return {0.80, 0.76, 0.66, alpha}; }

class Canvas {
  public:
    Canvas(int width, int height);
    ~Canvas();
    Canvas(const Canvas&) = delete;

    const double width, height;
    cairo_t* pen;  // for what the functions below can't do

    void color(const Ink& ink);
    void fill(const Ink& ink);
    void stroke(const Ink& ink, double lineWidth);
    // A gradient from top to bottom.
    void fillShaded(const Ink& top, const Ink& bottom);

    void roundedBox(double x, double y, double boxWidth, double boxHeight, double radius);
    void circle(double x, double y, double radius);
    void polygon(std::initializer_list<std::pair<double, double>> points);
    void line(double x1, double y1, double x2, double y2, const Ink& ink, double wide);
    void text(const std::string& line, double x, double y, double size, const Ink& ink);
    // A cut from a nail or a knife, thin at both ends.
    void gash(double x1, double y1, double x2, double y2, double wide, const Ink& ink);

    // Wear on what has been drawn: fine grain, scratches, and cloudy stains of the given size. The
    // same seed always gives the same wear.
    void grain(double strength, unsigned seed);
    void scratches(int count, const Ink& ink, unsigned seed);
    void stains(double size, const Ink& ink, unsigned seed);
    void vignette(double strength);

    // Sets each pixel by itself, for surfaces that are easier to calculate than to draw.
    void paint(const std::function<Ink(double x, double y)>& inkAt);

    Picture picture();

  private:
    cairo_surface_t* surface_;
};

// A job that draws on a canvas, and runs again when something in the caller's folder changes.
Job drawing(const std::string& path, int width, int height, std::function<void(Canvas&)> draw,
            const std::source_location& caller = std::source_location::current());
