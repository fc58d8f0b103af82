#pragma once

#include <optional>

#include "engine/device/Http.h"
#include "engine/scene/Routine.h"

// A web request in two steps for coroutines. Each step takes a minute at most:
//     WebAsync web({.Method = "POST", .Url = url});
//     co_await web.Write(bytes);
//     co_await web.GetResponse();
//     if (web.errorState.empty()) ... web.webResponse->Body() ...
class WebAsync {
public:
    static constexpr double TIMEOUT = 60;  // seconds

    explicit WebAsync(Http::Message request) : m_message(std::move(request)) {
        m_message.AnswerTimeout = long(2 * TIMEOUT);  // GetResponse gives up first, and tells the user
    }

    Routine Write(std::string data);  // sends the request with this body
    Routine GetResponse();

    std::optional<Http::Request> webResponse;
    std::string errorState;    // the failed step, "write" or "response"; empty on success
    std::string errorMessage;  // the reason for the failure

private:
    Routine Wait(const char* step, bool forAnswer);

    Http::Message m_message;
};
