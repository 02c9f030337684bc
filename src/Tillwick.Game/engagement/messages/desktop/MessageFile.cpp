/*
 * Keeps the pending messages and the last shown notice as JSON in one file. Write and FromJson
 * share the key names and the unit of time, ticks, so they must change together. Each save
 * replaces the whole content.
 */
#include "Tillwick.Game/engagement/messages/desktop/MessageFile.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Core/data/JSONExtracting.h"

#include <algorithm>
#include <filesystem>

namespace Quorvel::Tillwick {

using Kiln::Json;

static std::string PathIn(const std::string& dataFolder) { return dataFolder + "/messages.json"; }

static MessageFile FromJson(const Json& json) {
    using namespace JSONExtracting;
    const auto text = [](const Json& from, const char* name) {
        return asString(from, name, toError<std::string>(from, name));
    };
    const auto number = [](const Json& from, const char* name) {
        return asLong(from, name, toError<std::int64_t>(from, name));
    };
    MessageFile file;
    const auto pending = asJSONObject(json, "Pending", Json::Kind::Array);
    // A message without a picture still loads, with an empty path.
    for (const auto& message : pending.Items())
        file.pending.push_back({Kiln::DateTime(number(message, "At")), text(message, "Text"),
                                asString(message, "Picture", [] { return std::string(); })});
    if (const auto* shown = json.Find("Shown"))
        file.shown = {text(*shown, "Bus"), text(*shown, "Desktop"), number(*shown, "Id")};
    return file;
}

MessageFile MessageFile::Read(const std::string& dataFolder) {
    MessageFile file;
    if (std::filesystem::exists(PathIn(dataFolder)))
        Kiln::RunSafely("reading the messages",
                        [&] { file = FromJson(Json::Parse(Kiln::ReadFile(PathIn(dataFolder)))); });
    return file;
}

void MessageFile::Write(const std::string& dataFolder) const {
    // A shown notice alone is enough to keep the file, because closing it later takes the stored
    // names and number.
    if (pending.empty() && !shown) {
        std::filesystem::remove(PathIn(dataFolder));
        return;
    }
    Json messages(Json::Kind::Array);
    for (const auto& [at, text, picture] : pending)
        messages.Add(Json::Object({{"At", at.Ticks()}, {"Text", text}, {"Picture", picture}}));
    auto json = Json::Object({{"Pending", messages}});
    if (shown)
        json.Add("Shown",
                 Json::Object({{"Bus", shown->bus}, {"Desktop", shown->desktop}, {"Id", shown->id}}));
    Kiln::WriteFileQuickly(PathIn(dataFolder), json.Print());
}

const MessageFile::Pending* MessageFile::NewestDue(Kiln::DateTime now) const {
    // Finds the first message after now and steps back by one. With messages at 10, 20 and 30 and
    // now at 20, that is the one at 20. The pointer is valid only until pending changes.
    const auto next = std::ranges::upper_bound(pending, now, {}, &Pending::at);
    return next == pending.begin() ? nullptr : &*std::prev(next);
}

} // namespace Quorvel::Tillwick
