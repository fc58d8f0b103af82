#include "support/HttpsServer.h"

#include <arpa/inet.h>
#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>
#include <signal.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

#include "engine/device/Http.h"

namespace {

struct Free {
    void operator()(X509* certificate) const { X509_free(certificate); }
    void operator()(EVP_PKEY* key) const { EVP_PKEY_free(key); }
    void operator()(SSL_CTX* context) const { SSL_CTX_free(context); }
    void operator()(SSL* connection) const { SSL_free(connection); }
};
template <class T>
using Held = std::unique_ptr<T, Free>;

struct Identity {
    Held<EVP_PKEY> Key{EVP_EC_gen("P-256")};
    Held<X509> Certificate{X509_new()};
};

// Makes a key and its certificate, signed by `issuer`, or self-signed if `issuer` is null.
Identity Certify(const std::string& name, const Identity* issuer, std::vector<std::pair<int, std::string>> extensions) {
    Identity identity;
    X509* certificate = identity.Certificate.get();
    X509_set_version(certificate, X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(certificate), issuer ? 2 : 1);
    X509_gmtime_adj(X509_getm_notBefore(certificate), -3600);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 24 * 3600);
    X509_set_pubkey(certificate, identity.Key.get());
    X509_NAME_add_entry_by_txt(X509_get_subject_name(certificate), "CN", MBSTRING_UTF8,
                               reinterpret_cast<const unsigned char*>(name.c_str()), -1, -1, 0);
    const Identity& signer = issuer ? *issuer : identity;
    X509_set_issuer_name(certificate, X509_get_subject_name(signer.Certificate.get()));
    X509V3_CTX context;
    X509V3_set_ctx(&context, signer.Certificate.get(), certificate, nullptr, nullptr, 0);
    for (const auto& [kind, value] : extensions) {
        X509_EXTENSION* extension = X509V3_EXT_conf_nid(nullptr, &context, kind, value.c_str());
        if (!extension) throw std::invalid_argument("no such certificate: " + value);
        X509_add_ext(certificate, extension, -1);
        X509_EXTENSION_free(extension);
    }
    X509_sign(certificate, signer.Key.get(), EVP_sha256());
    return identity;
}

std::string Pem(X509* certificate) {
    BIO* memory = BIO_new(BIO_s_mem());
    PEM_write_bio_X509(memory, certificate);
    char* data;
    const long size = BIO_get_mem_data(memory, &data);
    const std::string text(data, std::size_t(size));
    BIO_free(memory);
    return text;
}

}

struct HttpsServer::Tls {
    Held<SSL_CTX> Context{SSL_CTX_new(TLS_server_method())};
};

struct HttpsServer::Connection {
    int Socket;
    Held<SSL> Ssl;  // null for plain HTTP
    std::string Received;

    bool ReadMore() {
        char buffer[16384];
        const int size = Ssl ? SSL_read(Ssl.get(), buffer, sizeof buffer) : int(read(Socket, buffer, sizeof buffer));
        if (size > 0) Received.append(buffer, std::size_t(size));
        return size > 0;
    }
    bool Write(const std::string& text) {
        if (text.empty()) return true;
        return (Ssl ? SSL_write(Ssl.get(), text.data(), int(text.size())) : write(Socket, text.data(), text.size())) >
               0;
    }
};

HttpsServer::HttpsServer(const std::string& name) {
    if (!name.empty()) {
        m_tls = std::make_unique<Tls>();
        static int number = 0;
        const Identity root = Certify("Test root " + std::to_string(++number), nullptr,
                                      {{NID_basic_constraints, "critical,CA:TRUE"}, {NID_key_usage, "keyCertSign"}});
        const Identity server = Certify("Test server", &root, {{NID_subject_alt_name, name}});
        SSL_CTX_use_certificate(m_tls->Context.get(), server.Certificate.get());
        SSL_CTX_use_PrivateKey(m_tls->Context.get(), server.Key.get());
        Http::ExtraRoot = Pem(root.Certificate.get());
    }

    m_listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    if (bind(m_listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(m_listener, 16) != 0)
        throw std::runtime_error("the test server cannot listen");
    getsockname(m_listener, reinterpret_cast<sockaddr*>(&address), &size);
    m_port = ntohs(address.sin_port);
    m_thread = std::thread([this] { Listen(); });
}

HttpsServer::~HttpsServer() {
    {
        const std::lock_guard lock(m_mutex);
        m_ends = true;
        for (const int socket : m_sockets) shutdown(socket, SHUT_RDWR);
    }
    m_ending.notify_all();
    shutdown(m_listener, SHUT_RDWR);
    m_thread.join();
    for (std::thread& client : m_clients) client.join();
    for (const int socket : m_sockets) close(socket);
    close(m_listener);
    Http::ExtraRoot.clear();
}

std::string HttpsServer::Url(const std::string& path) const {
    return (m_tls ? "https://127.0.0.1:" : "http://127.0.0.1:") + std::to_string(m_port) + path;
}

void HttpsServer::Answer(Reply reply) {
    const std::lock_guard lock(m_mutex);
    m_replies.push_back(std::move(reply));
}

std::vector<HttpsServer::Request> HttpsServer::Requests() {
    const std::lock_guard lock(m_mutex);
    return m_requests;
}

void HttpsServer::Listen() {
    // Writing to a client that has hung up raises SIGPIPE, which would end the program. The threads started below
    // inherit the blocked signal.
    sigset_t pipe;
    sigemptyset(&pipe);
    sigaddset(&pipe, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &pipe, nullptr);
    while (true) {
        const int socket = accept4(m_listener, nullptr, nullptr, SOCK_CLOEXEC);
        const std::lock_guard lock(m_mutex);
        if (m_ends || socket < 0) {
            if (socket >= 0) close(socket);
            return;
        }
        m_sockets.push_back(socket);  // closed only by the destructor, so that no other file gets its number before
        m_clients.emplace_back([this, socket] {
            Serve(socket);
            shutdown(socket, SHUT_RDWR);
        });
    }
}

void HttpsServer::Serve(int socket) {
    Connection client{socket, {}, {}};
    if (m_tls) {
        client.Ssl.reset(SSL_new(m_tls->Context.get()));
        SSL_set_fd(client.Ssl.get(), socket);
        if (SSL_accept(client.Ssl.get()) != 1) return;
    }

    std::size_t end;
    while ((end = client.Received.find("\r\n\r\n")) == std::string::npos)
        if (!client.ReadMore()) return;
    Request request;
    std::string lines = client.Received.substr(0, end + 2);
    const auto first = lines.find(' '), second = lines.find(' ', first + 1);
    request.Method = lines.substr(0, first);
    request.Path = lines.substr(first + 1, second - first - 1);
    for (auto line = lines.find("\r\n") + 2; line < lines.size(); line = lines.find("\r\n", line) + 2) {
        const auto colon = lines.find(':', line), value = colon + (lines[colon + 1] == ' ' ? 2 : 1);
        request.Headers[lines.substr(line, colon - line)] = lines.substr(value, lines.find("\r\n", line) - value);
    }

    const Reply reply = NextReply();
    client.Received.erase(0, end + 4);
    std::size_t size = request.Headers.contains("Content-Length") ? std::stoul(request.Headers["Content-Length"]) : 0;
    if (reply.Fault == Fault::EarlyReply) size /= 100;
    while (reply.Fault != Fault::HangUp && client.Received.size() < size)
        if (!client.ReadMore()) return;
    request.Body = client.Received;
    {
        const std::lock_guard lock(m_mutex);
        m_requests.push_back(std::move(request));
    }
    if (reply.Fault != Fault::HangUp && Sleep(reply.Wait)) Respond(client, reply);
}

void HttpsServer::Respond(Connection& client, const Reply& reply) {
    std::string head = "HTTP/1.1 " + reply.Status + "\r\nConnection: close\r\n";
    for (const std::string& header : reply.Headers) head += header + "\r\n";
    if (reply.Fault == Fault::Trickle || reply.Fault == Fault::Endless) {
        client.Write(head + "\r\n");
        while (client.Write(reply.Body) && Sleep(reply.Fault == Fault::Trickle ? 0.02 : 0)) {
        }
        return;
    }
    head += "Content-Length: " + std::to_string(reply.Body.size()) + "\r\n\r\n";
    const bool whole = reply.Fault == Fault::None || reply.Fault == Fault::Garbage || reply.Fault == Fault::EarlyReply;
    client.Write((reply.Fault == Fault::Garbage ? "" : head) +
                 reply.Body.substr(0, reply.Body.size() / (whole ? 1 : 2)));
    if (reply.Fault == Fault::Stalled) Sleep(1e6);
    if (whole && client.Ssl) SSL_shutdown(client.Ssl.get());
}

HttpsServer::Reply HttpsServer::NextReply() {
    const std::lock_guard lock(m_mutex);
    if (!m_replies.empty()) {
        m_lastReply = std::move(m_replies.front());
        m_replies.pop_front();
    }
    return m_lastReply;
}

bool HttpsServer::Sleep(double seconds) {
    std::unique_lock lock(m_mutex);
    return !m_ending.wait_for(lock, std::chrono::duration<double>(seconds), [this] { return m_ends; });
}
