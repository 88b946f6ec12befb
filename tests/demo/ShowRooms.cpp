// Puts the pictures of many rooms on sheets, to be looked at together:
//
//     show-rooms FOLDER                              the whole house
//     show-rooms FOLDER "dining room" 4151 4160-4169  areas by the name of beginArea(), views
//     show-rooms FOLDER --spots pantry               with the places to tap and the overlays'
//     frames
//
// After each room come its overlays, each as it lies over the room. Pictures that aren't up to date
// are made first, so this is the way to see a room that has just been written.
#include <cstdio>
//
#include <jpeglib.h>

#include <filesystem>
#include <iostream>
#include <vector>

#include "main/views/Rooms.h"
#include "pictures/interface/Canvas.h"
#include "pictures/rooms/RoomPictures.h"

namespace {

// Has to stay a literal joined to PROJECT_DIRECTORY by the compiler, so that macro must expand to
// a string literal. The slash at the end matters because file names are appended as they are.
const std::string resources = PROJECT_DIRECTORY "/build/resources/";

// Decodes a JPEG line by line, from three bytes a pixel to the four of a Picture. The file has to
// decode to three components, as the line buffer and the copying count on that.
Picture load(const std::string& name) {
    // The pointer closes the file on return and on an exception. If fopen() fails it holds null,
    // and then fclose() isn't called.
    const std::unique_ptr<FILE, int (*)(FILE*)> file(std::fopen(name.c_str(), "rb"), std::fclose);
    if (!file) throw std::runtime_error("can't read " + name);
    jpeg_decompress_struct jpeg;
    jpeg_error_mgr errors;
    // The error handler must be in place before the decompressor is created, since creating it can
    // already report an error. The standard handler prints a message and ends the program, which
    // is why the calls below check nothing.
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_decompress(&jpeg);
    jpeg_stdio_src(&jpeg, file.get());
    jpeg_read_header(&jpeg, TRUE);
    // The output size is known only after this call, so the picture and the line buffer are made
    // below it.
    jpeg_start_decompress(&jpeg);
    Picture picture(static_cast<int>(jpeg.output_width), static_cast<int>(jpeg.output_height));
    std::vector<uint8_t> row(static_cast<size_t>(picture.width) * 3);
    for (int y = 0; y < picture.height; ++y) {
        JSAMPROW rows[] = {row.data()};
        // Each call reads the next line. The loop has to read all of them, as
        // jpeg_finish_decompress() treats lines left over as an error.
        jpeg_read_scanlines(&jpeg, rows, 1);
        for (int x = 0; x < picture.width; ++x) {
            uint8_t* pixel = picture.at(x, y);
            std::copy_n(&row[static_cast<size_t>(x) * 3], 3, pixel);
            // JPEG has no transparency. With full opacity, lay() replaces what is below instead of
            // mixing with it.
            pixel[3] = 255;
        }
    }
    jpeg_finish_decompress(&jpeg);
    jpeg_destroy_decompress(&jpeg);
    return picture;
}

// What is clear in `top` leaves `below` as it is.
void lay(Picture& below, const Picture& top, int left, int upper) {
    for (int y = std::max(0, -upper); y < top.height && upper + y < below.height; ++y) {
        for (int x = std::max(0, -left); x < top.width && left + x < below.width; ++x) {
            const uint8_t* from = top.at(x, y);
            uint8_t* to = below.at(left + x, upper + y);
            // Mixes by the opacity of `top`: 200 at opacity 128 over 100 gives (200 * 128 + 100 *
            // 127) / 255 = 150. At opacity 0 the old value comes out unchanged, at 255 the new
            // one.
            for (int part = 0; part < 3; ++part)
                to[part] =
                    static_cast<uint8_t>((from[part] * from[3] + to[part] * (255 - from[3])) / 255);
            // Each pixel that was covered ends up opaque, even where `top` is clear.
            to[3] = 255;
        }
    }
}

void outline(Canvas& canvas, double x1, double y1, double x2, double y2, const Ink& ink,
             const std::string& name) {
    // The box is drawn in by 2 on each side, half the width of the stroke.
    canvas.roundedBox(x1 + 2, y1 + 2, x2 - x1 - 4, y2 - y1 - 4, 0);
    canvas.stroke(ink, 4);
    canvas.text(name, x1 + 14 + 8 * static_cast<double>(name.size()), y1 + 22, 28, ink);
}

// The places to tap in yellow, by their order; overlays in blue, by their slot.
Picture marks(const RoomData& room) {
    // Coordinates of the room are used unscaled, and main() lays the result at 0, 0, so a room's
    // picture has to be of this size for the marks to fit.
    Canvas canvas(1280, 720);
    // Overlays are drawn first, so the yellow places remain visible where the two overlap.
    for (const RoomData::Overlay& overlay : room.overlays) {
        const scenery::Region r = regionOf(overlay);
        outline(canvas, r.x, r.y, r.x + r.width, r.y + r.height, {0.3, 0.7, 1},
                std::to_string(overlay.slot));
    }
    int number = 0;
    for (const RoomData::Spot& spot : room.spots) {
        const Rectangle& r = spot.place;
        outline(canvas, r.x1, r.y1, r.x2, r.y2, {1, 0.85, 0.1}, std::to_string(++number));
    }
    return canvas.picture();
}

class Sheets {
  public:
    explicit Sheets(const std::string& folder) : folder_(folder) {
        std::filesystem::create_directories(folder);
    }
    // The count is 0 if nothing was added or if the last picture just filled a sheet. Without the
    // check an empty sheet would be saved then.
    ~Sheets() {
        if (count_ > 0) finish();
    }

    void add(const Picture& picture, const std::string& caption) {
        // The fifth picture, with count_ = 4, goes to column 1 and row 1: left = 1 * 518, top = 1
        // * 294.
        const int left = count_ % columns * (width + gap), top = count_ / columns * (height + gap);
        lay(sheet_, reduced(picture), left, top);
        Canvas label(width, 30);
        // The box grows with the caption, and the text is placed at the middle of it: half of 16 +
        // 10.5 a letter is 8 + 5.25 a letter, and half of 26 is 13.
        label.roundedBox(0, 0, 16 + 10.5 * static_cast<double>(caption.size()), 26, 0);
        label.fill({0, 0, 0, 0.7});
        label.text(caption, 8 + 5.25 * static_cast<double>(caption.size()), 13, 18, {1, 1, 1});
        lay(sheet_, label.picture(), left, top);
        if (++count_ == columns * rows) finish();
    }

  private:
    // Saves the rows that are in use, then empties the sheet for the next pictures.
    void finish() {
        const std::string file = folder_ + "/sheet" + std::to_string(++number_) + ".png";
        // Rounds up to whole rows: 4 pictures give (4 + 2) / 3 = 2 rows, so 588 pixels; 15 give 5
        // rows.
        const int used = (count_ + columns - 1) / columns * (height + gap);
        Picture cut(sheet_.width, used);
        // Both pictures are equally wide, so the upper rows are just the beginning of the pixels.
        std::copy_n(sheet_.pixels.begin(), cut.pixels.size(), cut.pixels.begin());
        save(cut, file);
        std::cout << file << "\n";
        sheet_ = Picture(sheet_.width, sheet_.height);
        count_ = 0;
    }

    // A cell has the shape of a 1280x720 picture at 0.4 of its size.
    static constexpr int columns = 3, rows = 5, width = 512, height = 288, gap = 6;
    std::string folder_;
    Picture sheet_{columns * (width + gap), rows*(height + gap)};
    int count_ = 0, number_ = 0;
};

// A name can be an area, a view or a range. "4151" reads one number, so first and last are the
// same; "4160-4169" reads two, and both ends belong to the range; "dining room" reads none and is
// compared with the area only.
bool isWanted(const RoomData& room, const std::vector<std::string>& names) {
    for (const std::string& name : names) {
        int first = 0, last = 0;
        const int numbers = std::sscanf(name.c_str(), "%d-%d", &first, &last);
        if (numbers == 1) last = first;
        if (room.area == name || (numbers > 0 && room.id >= first && room.id <= last)) return true;
    }
    // Without names the whole house is wanted; with names, a room that matched none of them isn't.
    return names.empty();
}

}  // namespace

int main(int count, char** arguments) {
    std::vector<std::string> names(arguments + 1, arguments + count);
    // The switch may stand anywhere, even before the folder. It must be gone before the first word
    // is taken as the folder.
    const bool hasMarks = std::erase(names, "--spots") > 0;
    if (names.empty()) {
        std::cerr << "show-rooms FOLDER [--spots] [AREA | VIEW | VIEW-VIEW]...\n";
        return EXIT_FAILURE;
    }
    const std::string folder = names.front();
    names.erase(names.begin());

    std::vector<const RoomData*> rooms;
    Jobs jobs;
    // The list keeps pointers to the rooms, so what allRooms() returns has to outlive it.
    for (const auto& [id, room] : allRooms()) {
        if (!isWanted(room, names)) continue;
        // Mistakes are reported but don't keep the room from being shown.
        for (const std::string& mistake : mistakesIn(room)) std::cerr << mistake << "\n";
        rooms.push_back(&room);
        addRoomPictures(jobs, room);
    }
    // The pictures must exist before load() reads them below. If making them fails, no folder or
    // sheet is created.
    if (!makeAll(jobs, resources, "")) return EXIT_FAILURE;

    Sheets sheets(folder);
    for (const RoomData* room : rooms) {
        const Picture bare = load(resources + fileOf(*room));
        // Takes the picture by value, so the marks are drawn on a copy and don't get into `bare`.
        auto add = [&](Picture picture, const std::string& caption) {
            if (hasMarks) lay(picture, marks(*room), 0, 0);
            sheets.add(picture, caption);
        };
        add(bare, std::to_string(room->id) + " " + room->title);
        for (const RoomData::Overlay& overlay : room->overlays) {
            Picture changed = bare;
            // Lays the overlay itself and those beneath it, in the order of the room's list.
            // Overlays that are neither are left out, so each picture shows what this one adds.
            for (const RoomData::Overlay& other : room->overlays) {
                const scenery::Region region = regionOf(other);
                if (isBeneath(other, overlay) || &other == &overlay)
                    lay(changed, load(resources + fileOf(*room, other)), region.x, region.y);
            }
            add(changed, std::to_string(room->id) + " + " + std::to_string(overlay.picture) + " " +
                             overlay.shows);
        }
    }
}
