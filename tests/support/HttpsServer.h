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

    enum class Fault {
        None,
        Half,        // closes the connection in the middle of the body
        Stalled,     // sends half the body, then nothing more, with the connection open
        Endless,     // sends the body again and again, without an end
        Trickle,     // sends the body every 20 ms, without an end
        Garbage,     // sends only the body: no status line, no headers
        HangUp,      // closes the connection without an answer, and without reading the request's body
        EarlyReply,  // answers after one hundredth of the request's body
    };
    struct Reply {
        std::string Status = "200 OK";
        std::vector<std::string> Headers = {};  // "Name: value"
        std::string Body = {};
        double Wait = 0;  // seconds from the end of the request to the answer
        enum Fault Fault = Fault::None;
    };

    // `name` is the subject alternative name in the certificate. With an empty name, the server speaks plain HTTP.
    explicit HttpsServer(const std::string& name = "IP:127.0.0.1");
    ~HttpsServer();
    HttpsServer(const HttpsServer&) = delete;

    std::string Url(const std::string& path = "") const;
    int Port() const { return m_port; }

    // Queues a reply: each request gets the next one, and when none is left, the last one again.
    void Answer(Reply reply);
    std::vector<Request> Requests();  // all requests received so far

private:
    struct Connection;
    struct Tls;

    void Listen();
    void Serve(int socket);
    void Respond(Connection& client, const Reply& reply);
    Reply NextReply();
    bool Sleep(double seconds);  // false if the server shuts down during the sleep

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
