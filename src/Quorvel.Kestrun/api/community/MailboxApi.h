#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/json/Json.h"
#include "Kiln/tasks/Task.h"

#include <optional>
#include <string>
#include <vector>

namespace Kiln {
template <class T> class JsonTable;
}

namespace Quorvel::Kestrun {

class SessionAwareApiService;

// A message in the list, without its content.
struct MailboxListItemResponse {
    std::string Id;
    std::string Subject;
    std::string Locale;
    std::optional<Kiln::DateTime> ValidFrom;
    std::optional<Kiln::DateTime> ValidUntil;
    bool IsRead = false;
    std::optional<bool> IsClaimed; // missing if there is nothing to claim
    std::vector<std::string> CustomTags;

    static const Kiln::JsonTable<MailboxListItemResponse>& JsonFields();
};

struct MailboxListResponse {
    int ResponseStatus = 0;
    std::vector<MailboxListItemResponse> Messages;

    static const Kiln::JsonTable<MailboxListResponse>& JsonFields();
};

struct MailboxContentResponse {
    std::string LocalizedContent;
    Kiln::Json JsonContent;

    static const Kiln::JsonTable<MailboxContentResponse>& JsonFields();
};

// A message with its content.
struct MailboxDetailsResponse : MailboxListItemResponse {
    int ResponseStatus = 0;
    MailboxContentResponse Content;

    static const Kiln::JsonTable<MailboxDetailsResponse>& JsonFields();
};

struct MailboxClaimResponse {
    int ResponseStatus = 0;
};

// Messages to the player. If the locale is blank, the backend chooses one.
class MailboxApi {
public:
    explicit MailboxApi(SessionAwareApiService& apiService) : _apiService(apiService) {}

    Kiln::Task<MailboxListResponse> ListMessages(std::string game, std::string locale);
    Kiln::Task<MailboxDetailsResponse> GetMessage(std::string messageId, std::string locale);
    Kiln::Task<MailboxDetailsResponse> GetMessageAndMarkAsRead(std::string messageId, std::string locale);
    Kiln::Task<MailboxClaimResponse> ClaimMessage(std::string messageId);

private:
    SessionAwareApiService& _apiService;
};

} // namespace Quorvel::Kestrun
