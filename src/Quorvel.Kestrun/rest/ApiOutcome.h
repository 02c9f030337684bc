#pragma once

#include "Kiln/json/JsonTable.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/rest/ApiRequest.h"
#include "Quorvel.Kestrun/rest/KestrunApiException.h"

#include <string>

// How the answers to a REST client's requests become its records. Include this in source files only.
namespace Quorvel::Kestrun {

// The record of an answer. Its status is never part of the body.
template <class Response>
concept IAPIResponse = requires(Response response) { response.ResponseStatus = HttpStatus::OK; };

// The record with nothing but the status.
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

// The record that the JSON text describes; a new one for an empty text.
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
// What the body of an error tells, if it can be read.
template <class Response> Response ReadErrorBody(const KestrunApiException& error) {
    try {
        return ResponseDeserializer::DeserializeResponseAndSetStatus<Response>(error.Body, error.StatusCode);
    } catch (const Kiln::Error&) {
        return StatusOnly<Response>(error);
    }
}

// The end of every call. An error that the backend answered is a record too; any other one is logged after
// this text and fails the task.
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
