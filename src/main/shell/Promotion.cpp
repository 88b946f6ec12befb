#include "main/shell/Promotion.h"

#include "config/Settings.h"
#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Reports.h"
#include "main/core/Texts.h"
#include "platform/widgets/Dialogs.h"

namespace promotion {

std::string valueOf(const data::XmlElement& item, const std::string& name) {
    std::string value;
    for (const data::XmlElement& child : item.children) {
        if (child.name == name) value = child.value;
    }
    return value;
}

std::string textOf(const data::XmlElement& item, const std::string& name) {
    std::string text;
    for (const data::XmlElement& child : item.children) {
        const auto language = child.attributes.find("lang");
        if (child.name != name || language == child.attributes.end()) continue;
        const bool isOwn = language->second == tarnvel.texts->language;
        if (isOwn || (language->second == "en" && text.empty())) text = child.value;
    }
    return text;
}

std::string storeId(const data::XmlElement& link) {
    const std::string& market = tarnvel.switches->build.market;
    return valueOf(link, market == "apple"     ? "iOSAppId"
                         : market == "windows" ? "windowsAppId"
                                               : "androidAppPackageName");
}

std::string reportId(const std::string& shortcode, const data::XmlElement& link) {
    return shortcode.empty() ? valueOf(link, "androidAppPackageName") : shortcode;
}

void openStore(const std::string& id) {
    if (tarnvel.switches->build.market == "windows") {
        dialogs::system().openUrl("ms-windows-store:navigate?appid=" + id);
    } else if (!dialogs::system().showStore(id)) {
        sayNotAvailable();
    }
}

void sayNotAvailable() {
    auto text = [](int id) { return tarnvel.texts->messageGet(id); };
    tarnvel.reports->showAlert(text(525), text(526), {text(527), text(32), text(131)},
                               [](const dialogs::AlertAnswer& answer) {
                                   if (!answer.clicked || answer.button == 1) return;
                                   dialogs::system().openUrl(answer.button == 2
                                                                 ? settings::studioFacebook
                                                                 : settings::studioTwitter);
                               });
}

}  // namespace promotion
