#pragma once

#include "Kiln/json/JsonTable.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/rest/ApiRequest.h"
#include "Quorvel.Kestrun/rest/KestrunApiException.h"

#include <string>

// Turns the responses to REST requests into records. Include this in source files only.
namespace Quorvel::Kestrun {

// A record made from a response. The status is never part of the body.
template <class Response>
concept IAPIResponse = requires(Response response) { response.ResponseStatus = HttpStatus::OK; };

// Returns a record with only the status set.
template <IAPIResponse Response> Response StatusOnly(int status) {
    Response response;
    response.ResponseStatus = status;
    return response;
}
template <class Response> Response StatusOnly(const APIResponse& answer) {
    return StatusOnly<Response>(answer.ResponseStatus);
}
template <class Response> Response StatusOnly(const KestrunApiException& error) {
    return StatusOnly<Response>(error.StatusCode);
}

// Reads a record from the JSON text of a body. An empty text gives an empty record.
struct ResponseDeserializer {
    template <IAPIResponse Response>
    static Response DeserializeResponseAndSetStatus(const std::string& body, int status) {
        const auto json = body.empty() ? Kiln::Json() : Kiln::Json::Parse(body);
        Response response = json.Is(Kiln::Json::Kind::Null) ? Response() : Kiln::FromJson<Response>(json);
        response.ResponseStatus = status;
        return response;
    }
};
template <class Response> Response ReadBody(const APIResponse& answer) {
    return ResponseDeserializer::DeserializeResponseAndSetStatus<Response>(answer.Response,
                                                                           answer.ResponseStatus);
}
// Reads the body of an error. If that fails, the record has only the status.
template <class Response> Response ReadErrorBody(const KestrunApiException& error) {
    try {
        return ResponseDeserializer::DeserializeResponseAndSetStatus<Response>(error.Body, error.StatusCode);
    } catch (const Kiln::Error&) {
        return StatusOnly<Response>(error);
    }
}

// Waits for a call and reads its response. A KestrunApiException becomes a record too; any other error is
// logged after failureText and fails the task.
template <class Response>
Kiln::Task<Response> ReadOutcome(Kiln::Task<APIResponse> call, std::string failureText,
                                 Response (*read)(const APIResponse&) = ReadBody<Response>,
                                 Response (*readError)(const KestrunApiException&) = StatusOnly<Response>,
                                 void (*log)(std::string) = LoggerService::Log) {
    try {
        try {
            co_return read(co_await call);
        } catch (const KestrunApiException& error) {
            co_return readError(error);
        }
    } catch (const std::exception& error) {
        log(failureText + error.what());
        throw;
    }
}

} // namespace Quorvel::Kestrun
