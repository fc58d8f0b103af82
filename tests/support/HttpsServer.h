#pragma once

#include <strings.h>

#include <condition_variable>
#include <deque>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A real HTTPS server on the loopback address, with certificates of its own, which Http trusts while the server lives:
//
//     HttpsServer server;
//     server.Answer({.Status = "404 Not Found"});
//     server.Answer({.Body = R"({"encoded": "abc"})", .Wait = 0.2});
//     ... the code under test sends two requests to server.Url() ...
//     EXPECT_EQ(server.Requests().at(1).Headers["ClientType"], "5");
class HttpsServer {
public:
    struct IgnoringCase {
        bool operator()(const std::string& a, const std::string& b) const {
            return strcasecmp(a.c_str(), b.c_str()) < 0;
        }
    };
    struct Request {
        std::string Method, Path, Body;
        std::map<std::string, std::string, IgnoringCase> Headers;
    };

    enum class Way {
        Whole,
        Half,     // hangs up in the middle of the body
        Stalled,  // sends half the body, and then nothing more for ever
        Endless,  // sends the body again and again
        Trickle,  // the same, every 20 ms
        Garbage,  // only the body: no status line, no headers
        HangUp,   // no answer; the request's body is not even read
        Hasty,    // answers when a little of the request's body has come
    };
    struct Reply {
        std::string Status = "200 OK";
        std::vector<std::string> Headers = {};  // "Name: value"
        std::string Body = {};
        double Wait = 0;  // seconds between the whole request and the answer
        enum Way Way = Way::Whole;
    };

    // The name or address for which its certificate is made out; without one it speaks plain HTTP.
    explicit HttpsServer(const std::string& name = "IP:127.0.0.1");
    ~HttpsServer();
    HttpsServer(const HttpsServer&) = delete;

    std::string Url(const std::string& path = "") const;
    int Port() const { return m_port; }

    // Replies are used one a request, in this order; the last one answers all further requests too.
    void Answer(Reply reply);
    std::vector<Request> Requests();  // so far

private:
    struct Connection;
    struct Tls;

    void Listen();
    void Serve(int socket);
    void Respond(Connection& client, const Reply& reply);
    Reply NextReply();
    bool Sleep(double seconds);  // false when the server ends

    std::unique_ptr<Tls> m_tls;
    int m_listener;
    int m_port;
    std::mutex m_mutex;
    std::condition_variable m_ending;
    bool m_ends = false;
    std::deque<Reply> m_replies;
    Reply m_lastReply;
    std::vector<Request> m_requests;
    std::vector<int> m_sockets;
    std::vector<std::thread> m_clients;
    std::thread m_thread;
};
