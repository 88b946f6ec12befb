// What a tap says, room by room, for who writes remarks:
//
//     list-remarks "dining room" 4151      areas by the name of beginArea(), views
//
//     4106 the loose board
//         0,1280,0,720    9450  The board beside the door is loose.
//
// A place is x from, to, y from, to; the first one that a tap meets answers. Then follow the lines
// that several places say, with their number.
#include <fstream>
#include <iostream>
#include <map>
#include <set>
#include <sstream>

#include "NamedRooms.h"
#include "ProjectFolder.h"
#include "main/core/TextFile.h"
#include "main/views/RuleVisitor.h"
#include "main/views/Twins.h"

namespace {

class Lister {
  public:
    void list(const RoomData& room) {
        view_ = room.id;
        std::cout << "\n" << room.id << ' ' << room.title << '\n';
        for (const RoomData::Way& way : room.arrows) listActions("an arrow", way.actions);
        for (const RoomData::Spot& spot : room.spots) {
            std::ostringstream place;
            place << spot.place.x1 << ',' << spot.place.x2 << ',' << spot.place.y1 << ','
                  << spot.place.y2;
            listActions(place.str(), spot.actions);
        }
        listActions("on arriving", room.atRedraw);
    }
    void listRepeated() const {
        std::cout << "\nSaid at several places:\n";
        for (const auto& [text, times] : said_) {
            if (times > 2) std::cout << times << " times  " << text << '\n';
        }
    }

  private:
    void listActions(const std::string& place, int actions) {
        visit(actions, [&](const rule::Node& node) {
            if (node.kind != rule::Kind::message && node.kind != rule::Kind::remark) return;
            TextId id{node.message, view_};
            if (!texts_.contains(id)) id.view = 0;
            const std::string line = id.written() + "  " + texts_[id];
            std::cout << "    " << place
                      << std::string(place.size() < 20 ? 20 - place.size() : 1, ' ') << line
                      << '\n';
            ++said_[line];
        });
    }

    static std::map<TextId, std::string> english() {
        std::ostringstream file;
        file << std::ifstream(projectFolder + std::string("/texts/en.txt")).rdbuf();
        return readTexts(file.str());
    }

    std::map<TextId, std::string> texts_ = english();
    std::map<std::string, int> said_;
    int view_ = 0;
};

}  // namespace

int main(int count, char** arguments) {
    std::set<int> views;  // a twin says what its original says
    for (const RoomData* room : roomsNamed({arguments + 1, arguments + count}))
        views.insert(originalOf(room->id));
    Lister lister;
    for (const int view : views) lister.list(*findRoom(view));
    lister.listRepeated();
}
