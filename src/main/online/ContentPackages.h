// The packages that the news pop-up and the carousel of other games show: zip files with an index
// and pictures, published by the studio's server.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "platform/data/Xml.h"
#include "platform/net/Http.h"
#include "platform/time/Scope.h"

class ContentPackages {
  public:
    enum Kind { news, carousel };

    ~ContentPackages();

    // Switches to this package once it has arrived in full. Until then, the one before stays.
    void use(Kind kind, const std::string& id, const std::string& key);
    // Uses the carousel that comes with the game, until the server names another.
    void useDefaultCarousel();
    // Passes on the key of the package's file, or the reason why there is none.
    void download(Kind kind, const std::string& id,
                  std::function<void(const std::string& key, const std::string& problem)> done);

    const std::string& id(Kind kind) const { return ids_[kind]; }  // "" for none
    // The index of the package in use; each of the root's children is an item.
    std::optional<data::XmlElement> index(Kind kind) const;
    static std::string pathOf(const std::string& id, const std::string& file);

    double newsSecondsInBetween = 30;

  private:
    void clearRemains();
    void removeOldOnes() const;
    void fetch(Kind kind, const std::string& id, const std::string& key);
    void unpack(const std::string& zip, storage::Directory directory, const std::string& id,
                std::function<void(const std::string& problem)> done);

    std::string ids_[2];
    net::Transfer transfers_[2];
    std::string coming_[2];  // id and key of what is being fetched
    int unpackings_ = 0;
    bool areRemainsCleared_ = false;
    Scope later_;
    std::shared_ptr<const bool> alive_ = std::make_shared<const bool>(true);
};
