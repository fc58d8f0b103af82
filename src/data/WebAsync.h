#pragma once

#include <optional>

#include "engine/device/Http.h"
#include "engine/scene/Routine.h"

// A web request in two steps that a routine waits for, each for a minute at most:
//     WebAsync web({.Method = "POST", .Url = url});
//     co_await web.Write(bytes);
//     co_await web.GetResponse();
//     if (web.errorState.empty()) ... web.webResponse->Body() ...
class WebAsync {
public:
    static constexpr double TIMEOUT = 60;  // seconds

    explicit WebAsync(Http::Message request) : m_message(std::move(request)) {}

    Routine Write(std::string data);  // sends it as the body
    Routine GetResponse();

    std::optional<Http::Request> webResponse;
    std::string errorState;    // the step that has failed: "write" or "response"
    std::string errorMessage;  // why

private:
    Routine Wait(const char* step, bool forAnswer);

    Http::Message m_message;
};
