#include "main/shell/News.h"

#include <algorithm>
#include <ctime>
#include <random>

#include "config/Settings.h"
#include "config/Switches.h"
#include "config/Version.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/online/Online.h"
#include "main/shell/Promotion.h"
#include "main/shell/Shell.h"
#include "platform/Application.h"
#include "platform/stage/Screen.h"
#include "platform/widgets/Dialogs.h"

namespace {

constexpr double shown = 0.9;  // of the screen
constexpr double boxWidth = 1024 * shown, boxHeight = 576 * shown;
constexpr double slideIn = 200;

// Items that promote this very game are skipped.
bool isForThisGame(const data::XmlElement& item) {
    return std::any_of(item.children.begin(), item.children.end(), [](const auto& child) {
        return child.name == "shortcode" && child.value == gameGetShortcode();
    });
}

double number(const data::XmlElement& element, const char* name) {
    const auto found = element.attributes.find(name);
    return found == element.attributes.end() ? 0 : std::atof(found->second.c_str());
}

}  // namespace

News::News() {
    tarnvel.shell->newsShowIfEnoughTimeHasPassed = [this] { newsShowIfEnoughTimeHasPassed(); };
    tarnvel.shell->newsShowNow = [this] { newsShowNow(); };
    tarnvel.shell->doWeHaveNewsToShow = [this] { return doWeHaveNewsToShow(); };
}

bool News::doWeHaveNewsToShow() const {
    const ContentPackages& packages = tarnvel.online->packages;
    if (packages.id(ContentPackages::news).empty()) {
        printToConsole("NEWS: NEWSLIST_ID==nil or NEWSLIST_ID==0, can't show!");
        return false;
    }
    if (cover_.isThere()) {
        printToConsole("NEWS: news displayed on screen, can't show!");
        return false;
    }
    printToConsole("NEWS: News can show!");
    const auto index = packages.index(ContentPackages::news);
    return index && !std::all_of(index->children.begin(), index->children.end(), isForThisGame);
}

void News::newsShowIfEnoughTimeHasPassed() {
    if (!tarnvel.switches->useNews) return;
    if (!doWeHaveNewsToShow()) {
        return application::log("NEWS: I don't have news even though it is time!");
    }
    const auto now = static_cast<double>(std::time(nullptr));
    const double missing = tarnvel.flags->number(flag::_newsLastDisplayDate) +
                           tarnvel.online->packages.newsSecondsInBetween - now;
    if (missing > 0) {
        return application::log("NEWS: not enough time has passed; " + tostringsafe(missing) +
                                " seconds are still required.");
    }
    if (!renderNews()) return;
    tarnvel.flags->set(flag::_newsLastDisplayDate, now);
    tarnvel.db->gameSave();
}

void News::newsShowNow() {
    if (!tarnvel.switches->useNews) return;
    if (!doWeHaveNewsToShow()) return application::log("NEWS: I don't have news to force up!");
    application::log("NEWS: Force news now @ index " +
                     tostringsafe(tarnvel.flags->number(flag::_newsNextIndex)) + ' ');
    renderNews();
}

bool News::renderNews() {
    int place = static_cast<int>(tarnvel.flags->number(flag::_newsNextIndex));
    const ContentPackages& packages = tarnvel.online->packages;
    const auto index = packages.index(ContentPackages::news);
    const int count = index ? static_cast<int>(index->children.size()) : 0;
    if (count == 0) return false;
    if (place < 1 || place > count)
        place = std::uniform_int_distribution(1, count)(General::nonStoryDice());
    for (int tried = 0; tried < count; ++tried, place = place % count + 1) {
        const data::XmlElement& item = index->children[static_cast<size_t>(place) - 1];
        const std::string file = promotion::valueOf(item, "img");
        if (isForThisGame(item)) continue;
        if (file.empty()) {
            application::log("NEWS: INVALID news article: no image! not displaying anything then!");
            continue;
        }
        const std::string path = ContentPackages::pathOf(packages.id(ContentPackages::news), file);
        stage::Object picture = stage::image(path, storage::caches);
        if (!picture || !cover_.open()) {
            picture.remove();
            continue;
        }
        const double pixel = boxWidth / picture.width();
        picture.remove();

        constexpr double width = screen::contentWidth, height = screen::contentHeight;
        stage::Object dark = stage::rectangle(width / 2, height / 2, width, height, stage::black);
        dark.setOpacity(stage::Object::touchOnlyOpacity);
        dark.addTouchListener([](const TouchEvent& event) {
            if (event.phase == TouchPhase::began) {
                application::log("NEWS: the boarder was tapped, doing nothing!");
            }
            return true;
        });
        cover_.layer.insert(dark);
        cover_.time.to(dark, {.opacity = 0.8, .time = slideIn});
        stage::Object sheet = stage::group();
        const stage::Bounds visible = screen::visible();  // can be smaller than the content
        const double fit = std::min(visible.width() / width, visible.height() / height);
        sheet.setScale(fit);
        sheet.setPosition(-width, (1 - fit) * height / 2);
        cover_.layer.insert(sheet);
        cover_.time.to(sheet, {.x = (1 - fit) * width / 2, .time = slideIn});

        const stage::Object frame = stage::roundedRectangle(width / 2, height / 2, boxWidth + 9,
                                                            boxHeight + 9, 9, {0.8, 0.8, 0.8});
        picture = stage::image(path, boxWidth, boxHeight, storage::caches);
        picture.setPosition(width / 2, height / 2);
        picture.addTouchListener([this, item](const TouchEvent& event) {
            if (event.phase == TouchPhase::began) handleTapEventImage(item);
            return true;
        });
        for (const stage::Object& each : {frame, picture}) sheet.insert(each);
        addTexts(sheet, item, pixel);
        stage::Object cross = stage::image("tarnvel/news.close.button.png", 72, 72);
        cross.setPosition((width + boxWidth) / 2, (height - boxHeight) / 2);
        cross.addTouchListener([this](const TouchEvent& event) {
            if (event.phase != TouchPhase::began) return true;
            application::log("NEWS: the X for closed was tapped");
            stopNews();
            return true;
        });
        sheet.insert(cross);
        tarnvel.flags->set(flag::_newsNextIndex, place % count + 1);
        tarnvel.db->gameSave();
        return true;
    }
    return false;
}

void News::addTexts(stage::Object sheet, const data::XmlElement& item, double pixel) {
    const std::pair<const char*, const char*> kinds[] = {{"title", "titlestyle"},
                                                         {"description", "descripstyle"}};
    for (const auto& [name, styleName] : kinds) {
        const std::string text = promotion::textOf(item, name);
        const auto style = std::find_if(  // the last one counts
            item.children.rbegin(), item.children.rend(),
            [&](const data::XmlElement& child) { return child.name == styleName; });
        if (style == item.children.rend() || text.empty()) continue;
        const double width = number(*style, "width"), height = number(*style, "height");
        stage::Object label =
            stage::text({.text = text,
                         .x = screen::contentWidth / 2 + number(*style, "x") * pixel,
                         .y = screen::contentHeight / 2 + number(*style, "y") * pixel,
                         .width = width > 0 ? width * pixel : boxWidth,
                         .size = std::max(number(*style, "fontsize"), 8.0) * pixel,
                         .align = stage::Align::left,
                         .color = {number(*style, "red") / 255, number(*style, "green") / 255,
                                   number(*style, "blue") / 255}});
        // Moves the text to the top of its box.
        if (height > 0) label.setY(label.y() + (label.height() - height * pixel) / 2);
        sheet.insert(label);
    }
}

// If a list or an item is open beneath the news, it stays as it is.
void News::stopNews() {
    cover_.drop();
    if (!tarnvel.frame->isViewCovered()) tarnvel.frame->redrawSilently();
}

void News::handleTapEventImage(const data::XmlElement& item) {
    application::log("NEWS: Tapped! Loading ");
    const std::string id = promotion::storeId(item);
    const std::string page = promotion::valueOf(item, "webLink");
    const bool isSurvey = page.find(settings::studioDomain + "/survey") != std::string::npos;
    stopNews();
    if (!id.empty()) {
        const std::string reported =
            promotion::reportId(promotion::valueOf(item, "shortcode"), item);
        const std::string details = reported.empty() ? "nil" : reported;
        tarnvel.reports->noteInSimulator(
            "Market links don't open on simulator, but will on device. You tried for " + details);
        tarnvel.online->sendEvent("kestwold_news_touched", {{"details", details}});
        promotion::openStore(id);
    } else if (isSurvey) {
        tarnvel.online->sendEventAlways("kestwold_survey_opened");
        dialogs::system().openUrl(page + "?lang=" + tarnvel.texts->language);
    } else if (!page.empty()) {
        tarnvel.online->sendEvent("kestwold_called_home");
        dialogs::system().openUrl(page);
    } else {
        promotion::sayNotAvailable();
    }
}
