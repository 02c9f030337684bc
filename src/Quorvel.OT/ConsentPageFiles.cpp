/*
 * Prepares the privacy pages on disk, so that a web view can open them by file address. Write
 * clears the folder, stores the platform's data as scripts, then copies the pages and puts the
 * game's texts, the fonts and the names of the data scripts into them. Data comes before pages,
 * because its file names are known only once it is written.
 */
#include "Quorvel.OT/ConsentPageFiles.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Text.h"
#include "Kiln/canvas/drawing/Fonts.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/http/Url.h"
#include "Kiln/json/Json.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/texts/LanguageConsts.h"
#include "Tillwick.General.Consent/cmp/IOneTrustSdk.h"

#include <filesystem>

namespace Quorvel {

// Only files listed here are copied, so a new page or script must be added.
static constexpr const char* PageFiles[] = {
    "age-gate.html",        "banner.html",   "knockout-3.5.1.js", "onetrust.css",  "preference-center.html",
    "purpose-details.html", "sdk-list.html", "vendors.html",      "ot-utility.js", "customIllustration.html"};

static std::string Folder() { return Kiln::ApplicationFacts::Current().dataPath + "/ONETRUST"; }

static std::string FileAddress(const std::string& path) {
    auto names = Kiln::Split(std::filesystem::absolute(path).string(), '/');
    // Names are escaped one by one, so that the slashes between them stay separators.
    for (auto& name : names)
        name = Kiln::EscapeForUrl(name);
    return "file://" + Kiln::Join(names, "/");
}

// Continues after each match, so inserted text isn't searched again. The old text must not be
// empty, or the search would never advance.
static std::string Replaced(const std::string& content, const std::string& old, const std::string& with) {
    std::string result;
    std::size_t at = 0;
    for (auto found = content.find(old); found != std::string::npos; found = content.find(old, at)) {
        result += content.substr(at, found - at) + with;
        at = found + old.size();
    }
    return result + content.substr(at);
}

static std::string EscapeForHtml(const std::string& text) {
    // The ampersand comes first; otherwise the one in "&lt;" would be escaped again.
    return Replaced(Replaced(text, "&", "&amp;"), "<", "&lt;");
}

static std::string EscapeForJson(const std::string& text) {
    // Printing adds quotes around the text. They are cut off, because the key already stands
    // inside a quoted string.
    const auto quoted = Kiln::Json(text).Print();
    return quoted.substr(1, quoted.size() - 2);
}

std::string ConsentPageFiles::AddressOf(const std::string& page) {
    return FileAddress(Folder() + "/" + page);
}

void ConsentPageFiles::Write(const Tillwick::IOneTrustSdk& platform) const {
    // Must come before the data is written. It also removes data files of earlier calls, whose
    // names differ.
    std::filesystem::remove_all(Folder());
    const auto write = [this](const std::string& kind, const Kiln::Json& data) {
        return std::pair(kind + ".json", WriteData(kind, FillIn(data.Print(), EscapeForJson)));
    };
    const std::pair<std::string, std::string> data[] = {
        write("BannerData", platform.DataForBanner()),
        write("PreferenceCenterData", platform.DataForPreferenceCenter()),
        write("VendorListData", platform.DataForVendorList())};

    const std::string assets = Kiln::ApplicationFacts::Current().assetsPath;
    for (const std::string file : PageFiles) {
        auto content = Kiln::ReadFile(assets + "/ONETRUST/" + file);
        if (file.ends_with(".css")) {
            // The copy lies in another folder, where addresses relative to the assets would lead
            // nowhere.
            content = Replaced(content, "url(../", "url(" + FileAddress(assets) + "/");
            content =
                Replaced(content, "{{fonts}}", Kiln::Join(Kiln::Fonts::Families(assets + "/fonts"), ", "));
            // Korean has spaces at which lines can break, unlike Chinese and Japanese.
            const bool isKorean = Kiln::Fonts::Language.Value() == Tillwick::LanguageConsts::Korean;
            content = Replaced(content, "{{breaks}}", isKorean ? "keep-all" : "normal");
        }
        if (file.ends_with(".html")) {
            content = FillIn(content, EscapeForHtml);
            // Pages mention plain names such as "BannerData.json", but on disk there is only a
            // name like "BannerData_123.json".
            for (const auto& [plain, latest] : data)
                content = Replaced(content, plain, latest);
        }
        Kiln::WriteFileQuickly(Folder() + "/" + file, content);
    }
}

std::string ConsentPageFiles::WriteData(const std::string& kind, const std::string& data) {
    const auto now = Kiln::Engine::Current().clock.LocalNow().Ticks();
    const std::string file = kind + "_" + std::to_string(now) + ".json";
    // The page runs this as a script and finds the data in a global variable.
    Kiln::WriteFileQuickly(Folder() + "/" + file, "var jsonDataFromFile = " + data);
    return file;
}

std::string ConsentPageFiles::FillIn(const std::string& content, const Escaping& escape) const {
    std::string filled;
    std::size_t at = 0;
    for (auto begin = content.find("{{"); begin != std::string::npos; begin = content.find("{{", at)) {
        const auto end = content.find("}}", begin);
        // A "{{" without an end stays in the text as it is.
        if (end == std::string::npos) break;
        const auto key = content.substr(begin + 2, end - begin - 2);
        // In "<b>{{A}}</b>", begin is 3 and end is 6, so the key is "A" and the search goes on at
        // 8.
        filled += content.substr(at, begin - at) + escape(_texts.PlainText(key));
        at = end + 2;
    }
    return filled + content.substr(at);
}

} // namespace Quorvel
