#include "Quorvel.Kestrun/api/community/MailboxApi.h"

#include "Kiln/base/Text.h"
#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

using Kiln::JsonTable;

namespace {

template <class T> JsonTable<T> ItemFields() {
    return JsonTable<T>()
        .Field("id", &T::Id)
        .Field("subject", &T::Subject)
        .Field("locale", &T::Locale)
        .Field("validFrom", &T::ValidFrom)
        .Field("validUntil", &T::ValidUntil)
        .Field("isRead", &T::IsRead)
        .Field("isClaimed", &T::IsClaimed)
        .Field("customTags", &T::CustomTags);
}

void AddLocale(ApiRequest& request, std::string locale) {
    if (!Kiln::Trim(locale).empty()) request.AddQueryParameter("locale", std::move(locale));
}

} // namespace

const JsonTable<MailboxListItemResponse>& MailboxListItemResponse::JsonFields() {
    static const auto table = ItemFields<MailboxListItemResponse>();
    return table;
}

const JsonTable<MailboxListResponse>& MailboxListResponse::JsonFields() {
    static const auto table =
        JsonTable<MailboxListResponse>().Field("messages", &MailboxListResponse::Messages);
    return table;
}

const JsonTable<MailboxContentResponse>& MailboxContentResponse::JsonFields() {
    static const auto table = JsonTable<MailboxContentResponse>()
                                  .Field("localizedContent", &MailboxContentResponse::LocalizedContent)
                                  .Field("jsonContent", &MailboxContentResponse::JsonContent);
    return table;
}

const JsonTable<MailboxDetailsResponse>& MailboxDetailsResponse::JsonFields() {
    static const auto table =
        ItemFields<MailboxDetailsResponse>().Field("content", &MailboxDetailsResponse::Content);
    return table;
}

Kiln::Task<MailboxListResponse> MailboxApi::ListMessages(std::string game, std::string locale) {
    GetApiRequest request("/mailbox/messages");
    request.AddQueryParameter("game", std::move(game));
    AddLocale(request, std::move(locale));
    return ReadOutcome<MailboxListResponse>(_apiService.ExecuteRequest(request, OneAttempt),
                                            "Exception at ListMessages: ", ReadBody, ReadErrorBody);
}

Kiln::Task<MailboxDetailsResponse> MailboxApi::GetMessage(std::string messageId, std::string locale) {
    GetApiRequest request("/mailbox/messages/{0}", {messageId});
    AddLocale(request, std::move(locale));
    return ReadOutcome<MailboxDetailsResponse>(_apiService.ExecuteRequest(request, OneAttempt),
                                               "Exception at GetMessage: ", ReadBody, ReadErrorBody);
}

Kiln::Task<MailboxDetailsResponse> MailboxApi::GetMessageAndMarkAsRead(std::string messageId,
                                                                       std::string locale) {
    PutApiRequest request("/mailbox/messages/{0}/read", {messageId});
    AddLocale(request, std::move(locale));
    return ReadOutcome<MailboxDetailsResponse>(_apiService.ExecuteRequest(request, OneAttempt),
                                               "Exception at GetMessageAndMarkAsRead: ", ReadBody,
                                               ReadErrorBody);
}

Kiln::Task<MailboxClaimResponse> MailboxApi::ClaimMessage(std::string messageId) {
    return ReadOutcome<MailboxClaimResponse>(
        _apiService.ExecuteRequest(PutApiRequest("/mailbox/messages/{0}/claim", {messageId}), OneAttempt),
        "Exception at ClaimMessage: ", StatusOnly);
}

} // namespace Quorvel::Kestrun
