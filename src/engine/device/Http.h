#pragma once

#include <istream>
#include <map>
#include <memory>
#include <string>
#include <string_view>

// HTTPS requests, sent by a worker and polled by routines:
//     auto request = Http::Send({.Method = "POST", .Url = url, .Headers = {{"ClientType", "5"}}, .Body = bytes});
//     co_await Until{[&] { return request.Done(); }};
// Certificate and host name are always checked, and redirects are not followed.
namespace Http {

// For tests: a root certificate (PEM) that counts besides the system's, and the seconds after which a request fails
// when next to nothing could be sent, or the whole answer has not come.
inline std::string ExtraRoot;
inline long Patience = 60;

struct Message {
    std::string Method = "GET";
    std::string Url;
    std::map<std::string, std::string> Headers = {};
    std::string Body = {};
    std::shared_ptr<std::istream> File = {};  // has the body instead, and is read while it is sent
    long Patience = Http::Patience;           // with the answer, for a server that has much to do
    bool Plain = false;                       // by HTTP: only for what anybody may read and change
};

inline constexpr const char* BAD_CERTIFICATE = "The certificate of the server is not valid.";  // see Error

// Copies are the same request. When the last one goes, it is cancelled.
class Request {
public:
    double Progress() const;  // of sending, 0 to 1; 1: the body is sent
    bool Done() const;

    // All empty until it is done.
    const std::string& Error() const;   // none below status 400, then "404 Not Found"; or why there was no answer
    const std::string& Header() const;  // begins with a line like "HTTP/1.1 200 OK"
    const std::string& Body() const;

    struct Transfer;
    explicit Request(std::shared_ptr<const Transfer> transfer) : m_transfer(std::move(transfer)) {}

private:
    std::shared_ptr<const Transfer> m_transfer;
};

Request Send(Message message);

// A text as a part of an address. Letters and digits stand as they are, and so does what `alsoPlain` has.
std::string Escaped(std::string_view text, const char* alsoPlain = nullptr);

}
