#include "engine/device/Http.h"

#include <glib.h>
#include <signal.h>
#include <strings.h>

#include <atomic>
#include <chrono>
#include <mutex>
#include <sstream>
#include <thread>
#include <vector>

#include "engine/device/Curl.h"
#include "engine/device/Network.h"
#include "engine/device/PendingOperation.h"

using Transfer = Http::Request::Transfer;
using Time = std::chrono::steady_clock;

// A message and its answer, filled in by the worker thread. The main thread reads the texts only once `Done` is set.
struct Http::Request::Transfer {
    explicit Transfer(Message sent) : Outgoing(std::move(sent)) {
        if (!Outgoing.File) Outgoing.File = std::make_shared<std::istringstream>(std::move(Outgoing.Body));
        Size = std::size_t(Outgoing.File->seekg(0, std::ios::end).tellg());
        Outgoing.File->seekg(0);
        End = Time::now() + (Size == 0 ? std::chrono::seconds(Outgoing.AnswerTimeout) : SendTimeout);
    }

    Message Outgoing;
    std::size_t Size;
    std::string Root = ExtraRoot;
    std::chrono::seconds SendTimeout{Http::Timeout};

    std::atomic<double> Progress = 0;
    std::atomic<bool> Done = false, Dropped = false;
    std::string Status, Header, Body, Error;
    PendingOperation Pending;

    // Used by the worker thread only.
    CURL* Easy = nullptr;
    curl_slist* Headers = nullptr;
    std::size_t Sent = 0;  // bytes sent when `End` was last postponed
    Time::time_point End;  // when the request times out
};

namespace {

constexpr std::size_t LONGEST_ANSWER = 16'000'000;  // bytes
constexpr std::size_t LEAST_SENT = 6000;            // bytes that must be sent to postpone the timeout

// Code and reason phrase, such as "404 Not Found". Servers may omit the phrase, but callers look for "200 OK".
std::string Status(const std::string& code, const std::string& reason) {
    constexpr const char* USUAL[][2] = {{"200", "OK"},           {"400", "Bad Request"},
                                        {"401", "Unauthorized"}, {"403", "Forbidden"},
                                        {"404", "Not Found"},    {"500", "Internal Server Error"},
                                        {"502", "Bad Gateway"},  {"503", "Service Unavailable"}};
    for (const auto& [known, usual] : USUAL)
        if (code == known && (reason.empty() || code == "200")) return code + " " + usual;
    return reason.empty() ? code : code + " " + reason;
}

// The error message for a failed transfer. It has no digits, as callers search error messages for status codes.
std::string Explain(CURLcode result) {
    switch (result) {
        case CURLE_URL_MALFORMAT: return "The address of the server is not valid.";
        case CURLE_UNSUPPORTED_PROTOCOL: return "The server does not speak HTTPS.";
        case CURLE_COULDNT_RESOLVE_PROXY:
        case CURLE_COULDNT_RESOLVE_HOST: return "The server was not found.";
        case CURLE_COULDNT_CONNECT: return "The server cannot be reached.";
        case CURLE_ABORTED_BY_CALLBACK:
        case CURLE_OPERATION_TIMEDOUT: return "The server does not answer.";
        case CURLE_WRITE_ERROR: return "The server sends without end.";
        case CURLE_PEER_FAILED_VERIFICATION: return Http::BAD_CERTIFICATE;
        case CURLE_SSL_CONNECT_ERROR: return "There is no secure connection to the server.";
        default: return "The connection to the server was lost.";
    }
}

std::size_t TakeHeader(char* data, std::size_t, std::size_t size, void* user) {
    Transfer& transfer = *static_cast<Transfer*>(user);
    std::string line(data, size);
    if (line.starts_with("HTTP/")) {  // the status line, maybe after an interim one such as "100 Continue"
        line.erase(line.find_last_not_of("\r\n ") + 1);
        const auto code = line.find(' ') + 1, end = std::min(line.find(' ', code), line.size());
        transfer.Status = Status(line.substr(code, end - code), line.substr(std::min(end + 1, line.size())));
        transfer.Header.clear();
        line = "HTTP/1.1 " + transfer.Status + "\r\n";
    }
    transfer.Header += line;
    return transfer.Header.size() > LONGEST_ANSWER ? 0 : size;
}

std::size_t TakeBody(char* data, std::size_t, std::size_t size, void* user) {
    std::string& body = static_cast<Transfer*>(user)->Body;
    body.append(data, size);
    return body.size() > LONGEST_ANSWER ? 0 : size;
}

std::size_t GiveBody(char* data, std::size_t, std::size_t size, void* user) {
    std::istream& body = *static_cast<Transfer*>(user)->Outgoing.File;
    body.read(data, std::streamsize(size));
    return body.bad() ? CURL_READFUNC_ABORT : std::size_t(body.gcount());
}

// Tells curl to abort a request that was dropped or has timed out. The timeout is postponed as long as the body is
// being sent, and once more when it is complete; from then on, the whole answer must arrive in time.
int TakeProgress(void* user, curl_off_t, curl_off_t, curl_off_t, curl_off_t uploaded) {
    Transfer& transfer = *static_cast<Transfer*>(user);
    const std::size_t sent = uploaded, all = transfer.Size;
    const bool complete = sent == all;
    if (complete ? transfer.Sent < all : sent >= transfer.Sent + LEAST_SENT) {
        transfer.Sent = sent;
        transfer.End =
            Time::now() + (complete ? std::chrono::seconds(transfer.Outgoing.AnswerTimeout) : transfer.SendTimeout);
    }
    if (all > 0) transfer.Progress = double(sent) / double(all);
    return transfer.Dropped || Time::now() > transfer.End;
}

void Prepare(Transfer& transfer) {
    const Http::Message& message = transfer.Outgoing;
    transfer.Headers = Curl::slist_append(nullptr, "Expect:");  // removes curl's own "Expect: 100-continue"
    for (const auto& [name, value] : message.Headers)
        if (strcasecmp(name.c_str(), "Content-Length") != 0)  // curl sets it itself
            transfer.Headers =  // curl ignores "name:", and sends "name;" as an empty header
                Curl::slist_append(transfer.Headers, (name + (value.empty() ? ";" : ": " + value)).c_str());

    CURL* easy = transfer.Easy = Curl::easy_init();
    const auto set = [easy](CURLoption option, auto value) { Curl::easy_setopt(easy, option, value); };
    set(CURLOPT_URL, message.Url.c_str());
    set(CURLOPT_PROTOCOLS_STR, message.Plain ? "http" : "https");
    set(CURLOPT_HTTP_VERSION, long(CURL_HTTP_VERSION_1_1));
    set(CURLOPT_HTTPHEADER, transfer.Headers);
    if (message.Method != "GET") {
        set(CURLOPT_POST, 1L);
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(transfer.Size));
        set(CURLOPT_READFUNCTION, &GiveBody);
        set(CURLOPT_READDATA, &transfer);
        set(CURLOPT_CUSTOMREQUEST, message.Method.c_str());
    }
    if (const std::string proxy = Network::ProxyFor(message.Url); !proxy.empty())
        set(CURLOPT_PROXY, proxy.c_str());  // otherwise, curl takes that of the environment
    if (!transfer.Root.empty()) {
        curl_blob root{transfer.Root.data(), transfer.Root.size(), CURL_BLOB_NOCOPY};
        set(CURLOPT_CAINFO_BLOB, &root);
    }
    set(CURLOPT_CONNECTTIMEOUT, 15L);
    set(CURLOPT_FORBID_REUSE, 1L);   // if the server had closed the old connection, the body would have to be resent
    set(CURLOPT_TCP_KEEPALIVE, 1L);  // routers drop idle connections
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);  // cancelling a request does not wait for a DNS lookup
    set(CURLOPT_SUPPRESS_CONNECT_HEADERS, 1L);
    set(CURLOPT_HEADERFUNCTION, &TakeHeader);
    set(CURLOPT_HEADERDATA, &transfer);
    set(CURLOPT_WRITEFUNCTION, &TakeBody);
    set(CURLOPT_WRITEDATA, &transfer);
    set(CURLOPT_XFERINFOFUNCTION, &TakeProgress);
    set(CURLOPT_XFERINFODATA, &transfer);
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_PRIVATE, &transfer);
}

void Finish(Transfer& transfer, CURLcode result) {
    curl_off_t sent = 0;
    Curl::easy_getinfo(transfer.Easy, CURLINFO_SIZE_UPLOAD_T, &sent);
    if (transfer.Status >= "400")
        transfer.Error = transfer.Status;
    else if (result != CURLE_OK)
        transfer.Error = Explain(result);
    else if (std::size_t(sent) < transfer.Size)  // a server may answer before it has received everything
        transfer.Error = Explain(CURLE_SEND_ERROR);
    else
        transfer.Progress = 1;
    transfer.Outgoing.File.reset();  // may be a large temporary file, whose disk space is freed
    transfer.Pending.End();
    transfer.Done = true;
}

// The thread that runs all requests. At the end of the process it cancels the unfinished ones.
class Worker {
public:
    Worker() {
        Curl::global_init(CURL_GLOBAL_DEFAULT);
        m_multi = Curl::multi_init();
        m_thread = std::thread([this] { Run(); });
    }
    ~Worker() {
        m_ends = true;
        Curl::multi_wakeup(m_multi);
        m_thread.join();
        Curl::multi_cleanup(m_multi);
    }

    void Add(std::shared_ptr<Transfer> transfer) {
        {
            const std::lock_guard lock(m_mutex);
            m_new.push_back(std::move(transfer));
        }
        Curl::multi_wakeup(m_multi);
    }

private:
    void Run() {
        // SIGPIPE would end the process when a server closes its connection.
        sigset_t pipe;
        sigemptyset(&pipe);
        sigaddset(&pipe, SIGPIPE);
        pthread_sigmask(SIG_BLOCK, &pipe, nullptr);

        while (!m_ends) {
            Begin();
            int running = 0, left = 0;
            Curl::multi_perform(m_multi, &running);
            while (const CURLMsg* message = Curl::multi_info_read(m_multi, &left)) {
                Transfer* transfer = nullptr;
                Curl::easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
                Finish(*transfer, message->data.result);
            }
            End([](const Transfer& transfer) { return transfer.Done || transfer.Dropped; });
            Curl::multi_poll(m_multi, nullptr, 0, m_running.empty() ? 60'000 : 100, nullptr);
        }
        End([](const Transfer&) { return true; });
    }

    void Begin() {
        std::vector<std::shared_ptr<Transfer>> added;
        {
            const std::lock_guard lock(m_mutex);
            added.swap(m_new);
        }
        for (auto& transfer : added) {
            Prepare(*transfer);  // may wait for the proxy, but Add() must not
            Curl::multi_add_handle(m_multi, transfer->Easy);
            m_running.push_back(std::move(transfer));
        }
    }

    template <class Which>
    void End(Which which) {
        std::erase_if(m_running, [&](const std::shared_ptr<Transfer>& transfer) {
            if (!which(*transfer)) return false;
            Curl::multi_remove_handle(m_multi, transfer->Easy);
            Curl::easy_cleanup(transfer->Easy);
            Curl::slist_free_all(transfer->Headers);
            return true;
        });
    }

    CURLM* m_multi;
    std::atomic<bool> m_ends = false;
    std::mutex m_mutex;
    std::vector<std::shared_ptr<Transfer>> m_new;
    std::vector<std::shared_ptr<Transfer>> m_running;  // used by the worker thread only
    std::thread m_thread;
};

const std::string NOTHING;

}

Http::Request Http::Send(Message message) {
    static Worker worker;
    while (g_main_context_iteration(nullptr, false)) {  // updates the proxy settings of the desktop
    }
    auto transfer = std::make_shared<Transfer>(std::move(message));
    worker.Add(transfer);
    // Destroying the last copy of the Request only marks the transfer as dropped. The worker then cancels and frees it.
    return Request(std::shared_ptr<const Transfer>(transfer.get(), [transfer](auto*) { transfer->Dropped = true; }));
}

double Http::Request::Progress() const { return m_transfer->Progress; }
bool Http::Request::Done() const { return m_transfer->Done; }
const std::string& Http::Request::Error() const { return Done() ? m_transfer->Error : NOTHING; }
const std::string& Http::Request::Header() const { return Done() ? m_transfer->Header : NOTHING; }
const std::string& Http::Request::Body() const { return Done() ? m_transfer->Body : NOTHING; }

std::string Http::Escaped(std::string_view text, const char* alsoPlain) {
    const auto* const bytes = reinterpret_cast<const guint8*>(text.data());
    const std::unique_ptr<char, void (*)(void*)> escaped(g_uri_escape_bytes(bytes, text.size(), alsoPlain), g_free);
    return escaped.get();
}

std::string Http::Base64(std::string_view bytes) {
    const auto* const data = reinterpret_cast<const guchar*>(bytes.data());
    const std::unique_ptr<char, void (*)(void*)> encoded(g_base64_encode(data, bytes.size()), g_free);
    return encoded.get();
}
