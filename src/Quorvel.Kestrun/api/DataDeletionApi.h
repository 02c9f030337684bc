/*
 * Declares the calls that file, look up and withdraw a request to delete a player's data, with the
 * records they return through tasks.
 */
#pragma once

#include "Kiln/tasks/Task.h"

#include <optional>
#include <string>

namespace Kiln {
template <class T> class JsonTable;
}

namespace Quorvel::Kestrun {

class SessionAwareApiService;

struct GetStatusResponse {
    int ResponseStatus = 0;
    std::string DsrId;
    std::string Status;
    std::string CreatedAt;
    std::string Email;

    static const Kiln::JsonTable<GetStatusResponse>& JsonFields();
};

// Creating and cancelling report nothing but a status, so there is no JSON table here.
struct CreateOrCancelDsrResponse {
    int ResponseStatus = 0;
};

// Handles a player's request to delete all data about them: the "data subject request" (DSR).
class DataDeletionApi {
public:
    explicit DataDeletionApi(SessionAwareApiService& apiService) : _apiService(apiService) {}

    Kiln::Task<GetStatusResponse> GetStatus();
    Kiln::Task<CreateOrCancelDsrResponse> CreateDsr(std::string email, std::optional<std::string> locale);
    Kiln::Task<CreateOrCancelDsrResponse> CancelDsr();

private:
    // A reference, so the service must outlive this object.
    SessionAwareApiService& _apiService;
};

} // namespace Quorvel::Kestrun
