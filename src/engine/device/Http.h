#pragma once

#include <istream>
#include <map>
#include <memory>
#include <string>
#include <string_view>

// HTTPS requests, run by a worker thread and polled by coroutines:
//     auto request = Http::Send({.Method = "POST", .Url = url, .Headers = {{"Accept", "text/plain"}}, .Body = bytes});
//     co_await Until{[&] { return request.Done(); }};
// Certificate and host name are always checked, and redirects are not followed.
namespace Http {

// For tests: a root certificate (PEM) that is trusted in addition to those of the system.
inline std::string ExtraRoot;
// Timeout in seconds. A request fails if hardly anything of its body can be sent within this time, or if the complete
// answer takes longer. Tests change the value.
inline long Timeout = 60;

struct Message {
    std::string Method = "GET";
    std::string Url;
    std::map<std::string, std::string> Headers = {};
    std::string Body = {};
    std::shared_ptr<std::istream> File = {};  // large body, read while it is sent; replaces Body
    long AnswerTimeout = Http::Timeout;       // timeout in seconds for the complete answer
    bool Plain = false;                       // sends by HTTP: only for data that need no protection
};

// Request::Error() if the server's certificate is rejected.
inline constexpr const char* BAD_CERTIFICATE = "The certificate of the server is not valid.";

// A handle to a request; copies refer to the same request. Destroying the last copy cancels the request.
class Request {
public:
    double Progress() const;  // share of the body that has been sent, from 0 to 1
    bool Done() const;

    // The three texts are empty until Done().
    const std::string& Error() const;   // a status from 400 on, such as "404 Not Found", or why there is no answer
    const std::string& Header() const;  // begins with the status line, such as "HTTP/1.1 200 OK"
    const std::string& Body() const;

    struct Transfer;
    explicit Request(std::shared_ptr<const Transfer> transfer) : m_transfer(std::move(transfer)) {}

private:
    std::shared_ptr<const Transfer> m_transfer;
};

Request Send(Message message);

// Percent-encodes a text for a URL, except for letters, digits, "-._~" and the characters in `alsoPlain`.
std::string Escaped(std::string_view text, const char* alsoPlain = nullptr);

std::string Base64(std::string_view bytes);

}
