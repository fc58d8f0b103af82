#include "data/WebAsync.h"

#include "core/Messages.h"
#include "engine/base/Clock.h"

Routine WebAsync::Write(std::string data) {
    m_message.Body = std::move(data);
    webResponse = Http::Send(m_message);
    co_await Wait("write", false);
}

Routine WebAsync::GetResponse() {
    if (!errorState.empty()) co_return;
    if (!webResponse) webResponse = Http::Send(m_message);
    co_await Wait("response", true);
}

Routine WebAsync::Wait(const char* step, bool forAnswer) {
    const double end = Clock::Now() + TIMEOUT;
    const auto finished = [&] { return webResponse->Done() || (!forAnswer && webResponse->Progress() >= 1); };
    co_await Until{[&] { return finished() || Clock::Now() >= end; }};
    if (finished()) {
        // If the server has already responded in the step "write", GetResponse reports an error status.
        if (forAnswer || webResponse->Header().empty()) errorMessage = webResponse->Error();
    } else {
        webResponse.reset();
        errorMessage = "Request abgebrochen";
        Tell({"Der Server hat nicht geantwortet. Versuchen Sie es später noch einmal.",
              "The server did not answer. Please try again later."},
             {"Fehler", "Error"});
    }
    if (!errorMessage.empty()) errorState = step;
}
