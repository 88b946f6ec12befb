// A small web server that only this machine can reach, for tests and for serve-bundles. A function
// answers each request. If asked to, it offers TLS with a certificate that nobody trusts.
#pragma once

#include <arpa/inet.h>
#include <openssl/ssl.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <charconv>
#include <functional>
#include <map>
#include <string>
#include <thread>
#include <utility>
#include <vector>

// One thread does all the work: it accepts, reads, calls the answering function and sends. Only
// that thread touches the connections until the destructor has joined it, so they need no lock.
// The answering function runs on it too, so it must guard whatever it shares with the thread that
// made the server, and all clients wait while it works.
class WebServer {
  public:
    // Gets the request as received and returns the complete answer. If that is "", the client never
    // hears back.
    using Answers = std::function<std::string(const std::string& request)>;

    // With port 0 the system picks a free port, which getsockname then reads back for the URL. The
    // socket listens before the constructor returns, so a client may connect right away.
    explicit WebServer(Answers answers, bool isSecure = false, uint16_t port = 0)
        : answers_(std::move(answers)) {
        if (isSecure) makeCertificate();
        sockaddr_in address{
            .sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        const int again = 1;  // the port may be reused at once
        setsockopt(socket_, SOL_SOCKET, SO_REUSEADDR, &again, sizeof again);
        bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
        listen(socket_, 8);
        getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
        url_ = (isSecure ? "https" : "http") + std::string("://127.0.0.1:") +
               std::to_string(ntohs(address.sin_port));
        // Comes last, because run() reads tls_ and the listening socket without a lock.
        thread_ = std::thread([this] { run(); });
    }
    // The thread must have ended before anything is closed, or it could still be using it. It
    // notices the flag after its current round, as poll waits 10 ms at most.
    ~WebServer() {
        isStopping_ = true;
        thread_.join();
        for (const auto& [connection, talk] : talks_) close(connection);
        for (const int connection : silent_) close(connection);
        close(socket_);
        SSL_CTX_free(tls_);
    }

    std::string url(const std::string& path) const { return url_ + path; }

    // Promises to close the connection, which speak() does once everything is sent. The length
    // counts bytes, so a body of "abc" gives 3.
    static std::string answer(const std::string& body, const std::string& head = "200 OK") {
        return "HTTP/1.1 " + head +
               "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) +
               "\r\n\r\n" + body;
    }

  private:
    void run() {
        while (!isStopping_) {
            // Made anew each round, because the handlers add and remove connections while the loop
            // below goes through this copy. The listening socket comes first, so a new connection
            // can't get the number of one that was closed in the same round.
            std::vector<pollfd> waiting{{socket_, POLLIN, 0}};
            for (const auto& [connection, talk] : talks_) {
                // An empty answer means that the request is still coming in.
                const short next = talk.answer.empty() ? POLLIN : POLLOUT;
                waiting.push_back({connection, next, 0});
            }
            if (poll(waiting.data(), waiting.size(), 10) <= 0) continue;
            for (const pollfd& each : waiting) {
                // Also set when a client hangs up. Then recv or send reports it, and the
                // connection is ended there.
                if (!each.revents) continue;
                if (each.fd == socket_) {
                    welcome();
                } else {
                    each.events == POLLIN ? hear(each.fd) : speak(each.fd);
                }
            }
        }
    }

    void welcome() {
        const int connection = accept(socket_, nullptr, nullptr);
        if (connection < 0) return;
        if (!tls_) {
            // Creates an empty Talk, which is enough for run() to listen to the connection from
            // the next round on.
            talks_[connection];
            return;
        }
        SSL* secure = SSL_new(tls_);
        SSL_set_fd(secure, connection);
        SSL_accept(secure);  // no client should get past this
        SSL_free(secure);
        // SSL_free leaves a socket set by SSL_set_fd open, so it is closed here.
        close(connection);
    }

    void hear(int connection) {
        char piece[4096];
        const ssize_t size = recv(connection, piece, sizeof piece, 0);
        // 0 means that the client has closed its side, less than 0 that reading failed.
        if (size <= 0) return end(connection);
        Talk& talk = talks_[connection];
        talk.request.append(piece, static_cast<size_t>(size));
        // A request may arrive in several pieces, so it is collected over as many rounds as it
        // takes.
        if (!isWhole(talk.request)) return;
        talk.answer = answers_(talk.request);
        if (!talk.answer.empty()) return;
        // The connection stays open but is no longer polled. If it were closed, the client would
        // notice at once instead of waiting in vain. `talk` is gone after this line.
        talks_.erase(connection);
        silent_.push_back(connection);
    }

    // Sends as much as the client takes for now, so that others needn't wait.
    void speak(int connection) {
        Talk& talk = talks_[connection];
        // MSG_NOSIGNAL keeps a client that has hung up from killing the whole process with
        // SIGPIPE.
        const ssize_t size = send(connection, talk.answer.data() + talk.sent,
                                  talk.answer.size() - talk.sent, MSG_NOSIGNAL | MSG_DONTWAIT);
        if (size < 0 && errno == EAGAIN) return;
        if (size > 0) talk.sent += static_cast<size_t>(size);
        if (size <= 0 || talk.sent == talk.answer.size()) end(connection);
    }

    void end(int connection) {
        talks_.erase(connection);
        close(connection);
    }

    // Tells whether the head and as much body as it announces have arrived. With "Content-Length:
    // 5" and "abc" after the blank line, 3 is less than 5, so more must come.
    static bool isWhole(const std::string& request) {
        const std::string length = "Content-Length: ";
        const size_t head = request.find("\r\n\r\n"), at = request.find(length);
        if (head == std::string::npos) return false;
        size_t body = 0;  // unless a number says otherwise
        // If there is no such header, `at` is npos, which is never below `head`. The same words
        // within the body don't count, either.
        if (at < head) std::from_chars(&request[at + length.size()], request.data() + head, body);
        return request.size() - head - 4 >= body;
    }

    // The certificate is signed with its own key and valid for an hour from now. The context holds
    // its own references to both, so they can be freed here.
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
    struct Talk {
        std::string request, answer;
        size_t sent = 0;  // of the answer
    };
    std::map<int, Talk> talks_;  // by connection
    std::vector<int> silent_;    // those that get no answer
    // Set by the thread that destroys the server and read by the server's own.
    std::atomic<bool> isStopping_ = false;
    std::thread thread_;
};
