// Presents the studio's other games: their pictures pass by one after another, and a tap shows what
// a game is about and where to get it. Off in the publisher's edition.
#pragma once

#include <optional>
#include <vector>

#include "main/core/Cover.h"
#include "platform/data/Xml.h"

class Carousel {
  public:
    Carousel();  // fills carouselShowNormal and setupCarouselInitial of the shell

    bool carouselShowNormal() { return drawCarousel(false); }
    // Shows a thank-you over the carousel, and restarts the game when the player leaves it. For an
    // edition that ends with the carousel: this one ends with the credits.
    bool carouselShowEnding();

  private:
    struct Game {
        stage::Object icon;
        std::string title, description, shortcode;
        data::XmlElement full, lite;  // its names in the stores
        std::optional<bool> isTrial;  // nothing: its buttons have no labels
    };

    bool drawCarousel(bool hasEnded);
    void addFrame(bool hasEnded);
    void addEnding();
    std::vector<Game> gamesInPackage() const;

    void moveNextGameIcontoCenter();
    void moveGameIconOffScreen(double pause);
    void pointAtIt();

    void showcaseGame(size_t game);
    void addShowcase(const Game& game);
    void step(size_t by);
    void closeShowcase();
    void fadeShowcase();
    void follow(const Game& game, bool isLite);

    Cover cover_;
    Scope conveyor_;
    std::vector<Game> games_;
    size_t next_ = 0;
    stage::Object hand_, ending_;
    stage::Object shade_, showcase_;  // behind a game that is shown large, and around it
    bool isFirst_ = true;
};
