/*
 * Makes log text from JSON in three steps: copies the tree with secrets hidden and long texts cut,
 * prints the copy, and cuts the whole. The original body is left unchanged.
 */
#include "Quorvel.Kestrun/rest/LogText.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Text.h"

#include <algorithm>

namespace Quorvel::Kestrun {

namespace {

constexpr std::size_t longestValue = 200; // for each text in a body, because some are whole saves
constexpr std::size_t longestBody = 2000;

// Whether a member of a request or response opens an account or identifies a person.
bool IsSecret(std::string_view member) {
    constexpr std::string_view names[] = {"jwt",      "authToken", "accountToken", "accountID", "PID",
                                          "playerId", "player_id", "deviceID",     "email",     "token"};
    return std::ranges::any_of(names,
                               [&](std::string_view name) { return Kiln::EqualsInAnyCase(member, name); });
}

// A text of 250 bytes with a limit of 200 becomes its first 200 bytes and "... (250 bytes)", so
// the result is a little longer than the limit.
std::string Cut(std::string_view text, std::size_t longest) {
    if (text.size() <= longest) return std::string(text);
    return std::string(text.substr(0, longest)) + "... (" + std::to_string(text.size()) + " bytes)";
}

Kiln::Json Shown(const Kiln::Json& json) {
    using Kind = Kiln::Json::Kind;
    if (json.Is(Kind::String)) return Cut(json.Text(), longestValue);
    if (!json.Is(Kind::Array) && !json.Is(Kind::Object)) return json;
    Kiln::Json shown(json.GetKind());
    for (const auto& item : json.Items())
        shown.Add(Shown(item));
    // A secret member is hidden whole, even if it holds an object or array. Null stays visible, so
    // the log shows that the value was absent.
    for (const auto& [name, value] : json.Members())
        shown.Add(name, IsSecret(name) && !value.Is(Kind::Null) ? LogText::Hidden : Shown(value));
    return shown;
}

} // namespace

std::string LogText::Of(const Kiln::Json& body) { return Cut(Shown(body).Print(), longestBody); }

std::string LogText::OfBody(std::string_view body) {
    try {
        return body.empty() ? "" : Of(Kiln::Json::Parse(body));
    } catch (const Kiln::FormatError&) {
        // The constructor of KestrunApiException calls this method, so a parse error that got out
        // would replace the real error.
        return Cut(body, longestValue);
    }
}

std::string LogText::OfId(std::string_view id) { return std::string(id.empty() ? "" : Hidden); }

} // namespace Quorvel::Kestrun
