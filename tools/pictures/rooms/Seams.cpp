/*
 * Measures how visibly two pictures of 1280 by 720 pixels differ, and where. seamsBetween()
 * compares them twice: averaged on a coarse grid, for patches that stand out from their
 * surroundings, and pixel by pixel, for details that averaging would dilute. Both results become
 * one strength per sample of the grid; groupsOf() then joins marked samples that lie close
 * together, and the sum over a group decides whether it is reported. seenIn() builds a picture to
 * compare from a room's files in the build folder, which must exist by then.
 */
#include "Seams.h"

#include <algorithm>
#include <array>
#include <functional>

#include "ProjectFolder.h"

namespace {

// Has to divide both 1280 and 720, because smallDifferences() divides pixel positions by it and a
// remainder would lead past the grid. A distance of 8, for example, would give 160 by 90 samples.
constexpr int apart = betweenSamples;
constexpr int across = 1280 / apart, down = 720 / apart;

// How much brighter one picture is than the other, for each color. Differences in color alone count
// half, because files store color less exactly than brightness.
using Differences = std::vector<std::array<float, 3>>;
Differences differencesOf(const Picture& one, const Picture& other) {
    Differences differences(static_cast<size_t>(across) * down);
    for (int y = 0; y < down; ++y) {
        for (int x = 0; x < across; ++x) {
            auto& own = differences[static_cast<size_t>(y) * across + x];
            for (size_t part = 0; part < 3; ++part)
                own[part] = static_cast<float>(one.at(x, y)[part] - other.at(x, y)[part]);
            // A difference of (30, 0, 0) has a light of 10 and becomes (20, 5, 5), while (12, 12,
            // 12) stays as it is.
            const float light = (own[0] + own[1] + own[2]) / 3;
            for (float& part : own) part = (part + light) / 2;
        }
    }
    return differences;
}

// Keeps only what stands out from its surroundings.
std::vector<float> sharpDifferences(const Differences& differences) {
    constexpr int reach = 6;
    // Each is the sum of everything above and to the left.
    std::vector<std::array<float, 3>> sums(static_cast<size_t>(across + 1) * (down + 1));
    // The extra row and column stay zero, so that sums at the upper and left edges need no special
    // case.
    const auto sumAt = [&](int x, int y) -> std::array<float, 3>& {
        return sums[static_cast<size_t>(y) * (across + 1) + x];
    };
    const auto at = [&](int x, int y) -> const std::array<float, 3>& {
        return differences[static_cast<size_t>(y) * across + x];
    };
    for (int y = 0; y < down; ++y) {
        for (int x = 0; x < across; ++x) {
            for (size_t part = 0; part < 3; ++part)
                sumAt(x + 1, y + 1)[part] = at(x, y)[part] + sumAt(x, y + 1)[part] +
                                            sumAt(x + 1, y)[part] - sumAt(x, y)[part];
        }
    }
    std::vector<float> sharp(differences.size());
    for (int y = 0; y < down; ++y) {
        for (int x = 0; x < across; ++x) {
            // x2 and y2 are exclusive. At the edges the square is cut off, so the count varies:
            // 169 samples inside, but only 49 in a corner.
            const int x1 = std::max(0, x - reach), x2 = std::min(across, x + reach + 1),
                      y1 = std::max(0, y - reach), y2 = std::min(down, y + reach + 1);
            const auto count = static_cast<float>((x2 - x1) * (y2 - y1));
            float& most = sharp[static_cast<size_t>(y) * across + x];
            for (size_t part = 0; part < 3; ++part) {
                const float around = (sumAt(x2, y2)[part] - sumAt(x1, y2)[part] -
                                      sumAt(x2, y1)[part] + sumAt(x1, y1)[part]) /
                                     count;
                // An even change of brightness over a wide area equals its own average and so
                // yields nothing; the color that stands out most decides.
                most = std::max(most, std::abs(at(x, y)[part] - around));
            }
        }
    }
    // A single sample is only a spark of light.
    std::vector<float> wide = sharp;
    // Reads from `sharp` and writes to `wide`, so that the result doesn't depend on the order. A
    // lone 40 among neighbors of 3 drops to 3, but 40 next to 30 leaves 30 in both places.
    for (int y = 0; y < down; ++y) {
        for (int x = 0; x < across; ++x) {
            float next = 0;
            for (const auto& [i, j] : {std::pair{x - 1, y}, {x + 1, y}, {x, y - 1}, {x, y + 1}}) {
                if (i >= 0 && i < across && j >= 0 && j < down)
                    next = std::max(next, sharp[static_cast<size_t>(j) * across + i]);
            }
            float& own = wide[static_cast<size_t>(y) * across + x];
            own = std::min(own, next);
        }
    }
    return wide;
}

int lightOf(const uint8_t* pixel) { return (pixel[0] + 2 * pixel[1] + pixel[2]) / 4; }

// How much brighter or darker a pixel is than everything around it in the other picture.
int beyondOther(const Picture& one, const Picture& other, int x, int y) {
    // Looks at the 3 by 3 pixels around the place, so an edge that is shifted by one pixel doesn't
    // count. If the other picture has 100 to 140 there, 150 gives 10, and 120 gives -20, as it is
    // within the range.
    int least = 255, most = 0;
    for (int j = std::max(0, y - 1); j < std::min(720, y + 2); ++j) {
        for (int i = std::max(0, x - 1); i < std::min(1280, x + 2); ++i) {
            const int light = lightOf(other.at(i, j));
            least = std::min(least, light);
            most = std::max(most, light);
        }
    }
    const int own = lightOf(one.at(x, y));
    return std::max(least - own, own - most);
}

}  // namespace

Picture seenIn(const RoomData& room, const Choice& isShown) {
    const std::string resources = projectFolder + std::string("/build/resources/");
    Picture picture = load(resources + pictureOf(room).path());
    // The order of the overlays matters, as later ones are laid over earlier ones.
    for (const RoomData::Overlay& overlay : room.overlays) {
        if (!isShown(overlay)) continue;
        const scenery::Region region = regionOf(overlay);
        layOver(picture, load(resources + pictureOf(room, overlay).path()), region.x, region.y);
    }
    return picture;
}

Picture reducedToSamples(const Picture& picture) {
    Picture samples(across, down);
    for (int y = 0; y < down; ++y) {
        for (int x = 0; x < across; ++x) {
            for (int part = 0; part < 4; ++part) {
                int sum = 0;
                // Walks through a square of pixels row by row: the remainder is the column, the
                // quotient the row.
                for (int i = 0; i < apart * apart; ++i)
                    sum += picture.at(x * apart + i % apart, y * apart + i / apart)[part];
                samples.at(x, y)[part] = static_cast<uint8_t>(sum / (apart * apart));
            }
        }
    }
    return samples;
}

std::vector<float> smallDifferences(const Picture& one, const Picture& other) {
    constexpr int noticed = 32;  // of 255
    std::vector<float> small(static_cast<size_t>(across) * down);
    for (int y = 0; y < 720; ++y) {
        for (int x = 0; x < 1280; ++x) {
            // Only saves time: the range in beyondOther() includes the pixel itself, so its result
            // can't exceed this difference.
            if (std::abs(lightOf(one.at(x, y)) - lightOf(other.at(x, y))) < noticed) continue;
            // Both directions are needed. Where only the other picture has a thin line, this one's
            // plain pixel is still within the range around it, and only the reverse comparison
            // notices.
            const int beyond =
                std::max(beyondOther(one, other, x, y), beyondOther(other, one, x, y));
            if (beyond >= noticed)
                small[static_cast<size_t>(y / apart) * across + static_cast<size_t>(x / apart)] +=
                    static_cast<float>(beyond - noticed / 2);
        }
    }
    return small;
}

// Takes the marks by value because it clears them as it goes. With `near` 1, samples must touch,
// if only at a corner.
std::vector<Group> groupsOf(std::vector<bool> isMarked, int near) {
    std::vector<Group> groups;
    for (int start = 0; start < across * down; ++start) {
        if (!isMarked[static_cast<size_t>(start)]) continue;
        // Clearing the mark as soon as a sample is taken keeps it from being added twice.
        isMarked[static_cast<size_t>(start)] = false;
        std::vector<int> samples = {start};
        int x1 = across, y1 = down, x2 = 0, y2 = 0;
        // The list grows during the loop, so it is walked by index; iterators would become
        // invalid.
        for (size_t each = 0; each < samples.size(); ++each) {
            const int x = samples[each] % across, y = samples[each] / across;
            x1 = std::min(x1, x);
            y1 = std::min(y1, y);
            x2 = std::max(x2, x + 1);
            y2 = std::max(y2, y + 1);
            for (int j = std::max(0, y - near); j < std::min(down, y + near + 1); ++j) {
                for (int i = std::max(0, x - near); i < std::min(across, x + near + 1); ++i) {
                    const int next = j * across + i;
                    if (!isMarked[static_cast<size_t>(next)]) continue;
                    isMarked[static_cast<size_t>(next)] = false;
                    samples.push_back(next);
                }
            }
        }
        // From samples to pixels: at a distance of 8, columns 10 to 12 give x = 80 and a width of
        // 24.
        groups.push_back(
            {std::move(samples), {x1 * apart, y1 * apart, (x2 - x1) * apart, (y2 - y1) * apart}});
    }
    return groups;
}

std::vector<Seam> seamsBetween(const Picture& seen, const Picture& whole, double least) {
    constexpr float noticed = 8;  // of 255
    constexpr int near = 3;       // samples this close together are one seam
    const std::vector<float> small = smallDifferences(seen, whole),
                             sharp = sharpDifferences(
                                 differencesOf(reducedToSamples(seen), reducedToSamples(whole)));
    std::vector<float> strengths(sharp.size());
    std::vector<bool> isNoticed(sharp.size());
    for (size_t i = 0; i < sharp.size(); ++i) {
        // Half the threshold is subtracted, so a sample that just reaches it counts a little: 8
        // gives 0.04, and 58 gives 0.54.
        if (sharp[i] >= noticed) strengths[i] = (sharp[i] - noticed / 2) / 100;
        strengths[i] += small[i] / 300;
        // Small differences need no further threshold here, since smallDifferences() has already
        // left out the faint ones.
        isNoticed[i] = strengths[i] > 0;
    }
    std::vector<Seam> seams;
    for (const Group& group : groupsOf(isNoticed, near)) {
        double strength = 0;
        for (const int sample : group.samples) strength += strengths[static_cast<size_t>(sample)];
        // The sum decides, so a long faint seam can matter as much as a short strong one.
        if (strength >= least) seams.push_back({group.place, strength});
    }
    std::ranges::sort(seams, std::greater(), &Seam::strength);
    return seams;
}
