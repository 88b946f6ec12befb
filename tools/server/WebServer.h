// A small web server, which only this machine can reach: for tests, and for serve-bundles. It
// answers each request by a function, over TLS with a certificate that nobody has signed when asked
// to.
#pragma once

#include <arpa/inet.h>
#include <openssl/ssl.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <functional>
#include <string>
#include <thread>
#include <utility>
#include <vector>

class WebServer {
  public:
    // Gets the request as it came and gives the whole answer; "" says nothing at all.
    using Answers = std::function<std::string(const std::string& request)>;

    explicit WebServer(Answers answers, bool isSecure = false, uint16_t port = 0)
        : answers_(std::move(answers)) {
        if (isSecure) makeCertificate();
        sockaddr_in address{
            .sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        const int again = 1;  // right after the last one
        setsockopt(socket_, SOL_SOCKET, SO_REUSEADDR, &again, sizeof again);
        bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
        listen(socket_, 8);
        getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
        url_ = (isSecure ? "https" : "http") + std::string("://127.0.0.1:") +
               std::to_string(ntohs(address.sin_port));
        thread_ = std::thread([this] { run(); });
    }
    ~WebServer() {
        isStopping_ = true;
        thread_.join();
        for (const int connection : silent_) close(connection);
        close(socket_);
        SSL_CTX_free(tls_);
    }

    std::string url(const std::string& path) const { return url_ + path; }

    static std::string answer(const std::string& body, const std::string& head = "200 OK") {
        return "HTTP/1.1 " + head +
               "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) +
               "\r\n\r\n" + body;
    }

  private:
    void run() {
        while (!isStopping_) {
            pollfd waiting{socket_, POLLIN, 0};
            if (poll(&waiting, 1, 10) <= 0) continue;
            const int connection = accept(socket_, nullptr, nullptr);
            if (tls_) {
                SSL* secure = SSL_new(tls_);
                SSL_set_fd(secure, connection);
                SSL_accept(secure);  // nobody should come further
                SSL_free(secure);
                close(connection);
                continue;
            }
            const std::string text = answers_(readRequest(connection));
            if (text.empty()) {
                silent_.push_back(connection);
                continue;
            }
            for (size_t sent = 0; sent < text.size();) {
                const ssize_t count =
                    send(connection, text.data() + sent, text.size() - sent, MSG_NOSIGNAL);
                if (count <= 0) break;
                sent += static_cast<size_t>(count);
            }
            close(connection);
        }
    }

    static std::string readRequest(int connection) {
        std::string request;
        char piece[4096];
        const std::string length = "Content-Length: ";
        for (size_t expected = 0; expected == 0 || request.size() < expected;) {
            const ssize_t size = recv(connection, piece, sizeof piece, 0);
            if (size <= 0) break;
            request.append(piece, static_cast<size_t>(size));
            const size_t body = request.find("\r\n\r\n");
            if (body == std::string::npos) continue;
            const size_t at = request.find(length);
            expected = body + 4;
            if (at < body) expected += std::stoul(request.substr(at + length.size()));
        }
        return request;
    }

    void makeCertificate() {
        EVP_PKEY* key = EVP_EC_gen("P-256");
        X509* certificate = X509_new();
        X509_gmtime_adj(X509_getm_notBefore(certificate), 0);
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
        X509_set_pubkey(certificate, key);
        X509_sign(certificate, key, EVP_sha256());
        tls_ = SSL_CTX_new(TLS_server_method());
        SSL_CTX_use_certificate(tls_, certificate);
        SSL_CTX_use_PrivateKey(tls_, key);
        X509_free(certificate);
        EVP_PKEY_free(key);
    }

    Answers answers_;
    const int socket_ = socket(AF_INET, SOCK_STREAM, 0);
    std::string url_;
    SSL_CTX* tls_ = nullptr;
    std::vector<int> silent_;
    std::atomic<bool> isStopping_ = false;
    std::thread thread_;
};
