/*
 * Sends real requests through net::send() to small web servers within the process, and checks the
 * answers, the files and the errors that come back. Most cases go through ask(), which turns the
 * listener's later call into a plain return value. The cases about stopping call net::send()
 * themselves, because there no answer may arrive. A replacement for getaddrinfo() makes one host
 * name hang, and passes the others on to the system.
 */
#include <dlfcn.h>
#include <netdb.h>

#include <atomic>
#include <cstdlib>
#include <optional>

#include "PlatformTest.h"
#include "platform/net/Http.h"
#include "server/WebServer.h"

namespace {

constexpr const char* unanswered = "silent.example";
// Set within the name lookup and read by the test that waits for it. It is atomic because the
// lookup may run on another thread.
std::atomic<bool> isAsked = false;

}  // namespace

// Intercepts libcurl's calls to the system. For one name it plays a name server that stays silent
// for ten seconds, far longer than stopping may take.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints,
                           addrinfo** found) {
    // RTLD_NEXT finds the next definition after this one, which is the system's own. A plain call
    // by name would come back here without end.
    static const auto ask =
        reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    // The name may be null, and a string_view must not be made from a null pointer.
    if (std::string_view(name ? name : "") != unanswered) return ask(name, service, hints, found);
    isAsked = true;
    std::this_thread::sleep_for(std::chrono::seconds(10));
    return EAI_AGAIN;
}

namespace {

class HttpTest : public PlatformTest {
  protected:
    // With "*", libcurl ignores any proxy set in the environment, which could not reach these
    // local servers.
    HttpTest() { setenv("no_proxy", "*", 1); }

    net::Answer ask(net::Request request) {
        // The listener writes to this local variable, so ask() must not return before the answer
        // is there. The handle that send() returns is dropped, which doesn't cancel the transfer.
        std::optional<net::Answer> answer;
        net::send(std::move(request), [&answer](const net::Answer& given) { answer = given; });
        waitUntil([&answer] { return answer.has_value(); });
        // Stands in when the wait ends without an answer, so that the caller's comparison fails
        // instead of reading an empty optional.
        return answer.value_or(net::Answer{"none", 0, ""});
    }
};

TEST_F(HttpTest, SendsFormsAndHeadersAndFollowsToTheAnswer) {
    const WebServer server([](const std::string& request) {
        // The second argument is the status line's text and may carry further headers after a line
        // break. Other requests are echoed whole, so the body of the answer shows exactly what was
        // sent.
        if (request.starts_with("GET /old"))
            return WebServer::answer("moved", "302 Found\r\nLocation: /new");
        return WebServer::answer(request);
    });
    const net::Answer posted = ask({.url = server.url("/callhome"),
                                    .form = "A=%201&B=2",
                                    .headers = {{"Accept-Language", "en-US"}}});
    EXPECT_EQ(posted.status, 200);
    EXPECT_TRUE(posted.body.starts_with("POST /callhome HTTP/1.1\r\n"));
    // The form arrives as it was given. Encoding it again would turn %20 into %2520.
    EXPECT_TRUE(posted.body.ends_with("\r\n\r\nA=%201&B=2"));
    EXPECT_NE(posted.body.find("\r\nAccept-Language: en-US\r\n"), std::string::npos);
    EXPECT_NE(posted.body.find("\r\nContent-Type: application/x-www-form-urlencoded\r\n"),
              std::string::npos);
    EXPECT_TRUE(ask({.url = server.url("/old")}).body.starts_with("GET /new"));
}

TEST_F(HttpTest, TellsTheServersTime) {
    const WebServer server([](const std::string& request) {
        return request.starts_with("GET /dated")
                   ? WebServer::answer("", "200 OK\r\nDate: Thu, 01 Jan 2026 00:00:00 GMT")
                   : WebServer::answer("");
    });
    // From 1970 to 2026 there are 20454 days, and 20454 * 86400 is 1767225600 seconds.
    EXPECT_EQ(ask({.url = server.url("/dated")}).date, 1767225600);
    EXPECT_EQ(ask({.url = server.url("/")}).date, std::nullopt);
}

TEST_F(HttpTest, DownloadsAWholeFileOrNone) {
    // Three megabytes are more than an answer without a file may have, so this also shows that the
    // limit doesn't hold for downloads.
    const std::string content(3 << 20, 'p');
    const WebServer server([&content](const std::string& request) {
        const std::string whole = WebServer::answer(content);
        if (request.starts_with("GET /whole")) return whole;
        // The headers still announce the full length, so the connection ends too early for the
        // client.
        if (request.starts_with("GET /cut")) return whole.substr(0, whole.size() / 2);
        return WebServer::answer("<h1>Not here</h1>", "404 Not Found");
    });
    net::Progress last;
    const auto download = [&](const std::string& path) {
        return ask({.url = server.url(path),
                    .file = "bundle",
                    .onProgress = [&last](const net::Progress& progress) { last = progress; }});
    };
    EXPECT_TRUE(download("/whole"));
    EXPECT_EQ(last.expected, 3 << 20);
    // The last report may come before the last bytes, so only some progress is asked for.
    EXPECT_GT(last.received, 0);
    EXPECT_EQ(storage::read("bundle", storage::caches), content);

    EXPECT_FALSE(download("/cut"));
    const net::Answer missing = download("/missing");
    EXPECT_EQ(missing.error, "The server answered 404");
    // The page that comes with an error goes into the answer's body and not into the file.
    EXPECT_EQ(missing.body, "<h1>Not here</h1>");
    EXPECT_EQ(storage::read("bundle", storage::caches), content) << "the older file must stay";
    // The server would deliver this one. It is the file's name that is refused, as it leads out of
    // the folder for caches.
    EXPECT_FALSE(ask({.url = server.url("/whole"), .file = "../bundle"}));
}

// This tests WebServer itself, which publishers use, too.
TEST_F(HttpTest, TheServerMindsNoClientThatSaysNothingOrNonsenseOrDoesNotRead) {
    const WebServer server([](const std::string& request) {
        return WebServer::answer(request.starts_with("GET /large") ? std::string(32 << 20, 'a')
                                                                   : "yes");
    });
    sockaddr_in address{.sin_family = AF_INET,
                        .sin_port = htons(static_cast<uint16_t>(
                            std::stoi(server.url("").substr(server.url("").rfind(':') + 1)))),
                        .sin_addr = {htonl(INADDR_LOOPBACK)}};
    // One client connects and never sends a word. The other asks for 32 megabytes and never reads,
    // so the server's writing gets stuck once the buffers are full. Both stay connected while the
    // requests below are answered.
    const int silent = socket(AF_INET, SOCK_STREAM, 0), deaf = socket(AF_INET, SOCK_STREAM, 0);
    for (const int client : {silent, deaf})
        ASSERT_EQ(connect(client, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
    const std::string_view request = "GET /large HTTP/1.1\r\n\r\n";
    ASSERT_EQ(write(deaf, request.data(), request.size()), request.size());
    // One length is no number, and the other is too large for 64 bits.
    for (const char* length : {"x", "99999999999999999999999"}) {
        EXPECT_EQ(ask({.url = server.url("/"), .headers = {{"Content-Length", length}}}).body,
                  "yes");
    }
    close(silent);
    close(deaf);
}

TEST_F(HttpTest, TakesAnAnswerOfAMegabyteAndNoLongerOne) {
    constexpr size_t longest = 1 << 20;
    const WebServer server([](const std::string& request) {
        // The comparison counts as 0 or 1, so "/longer" gets 1048577 bytes, just one more than is
        // allowed.
        return WebServer::answer(std::string(longest + request.starts_with("GET /longer"), 'a'));
    });
    EXPECT_EQ(ask({.url = server.url("/")}).body.size(), longest);
    EXPECT_EQ(ask({.url = server.url("/longer")}).error, "The server's answer is too long");
}

TEST_F(HttpTest, RefusesWhatIsNotSafe) {
    const auto unreached = [](const std::string&) { return WebServer::answer("secret"); };
    // With true, the server shows a certificate that the client has no reason to accept.
    const WebServer stranger(unreached, true);
    EXPECT_NE(ask({.url = stranger.url("/")}).error.find("certificate"), std::string::npos);

    // Web addresses may redirect, but not to a file on this machine.
    const WebServer astray([](const std::string&) {
        return WebServer::answer("", "302 Found\r\nLocation: file:///etc/passwd");
    });
    for (const std::string& url : {astray.url("/"), std::string("file:///etc/passwd"),
                                   std::string("no address"), std::string()}) {
        const net::Answer answer = ask({.url = url});
        EXPECT_FALSE(answer) << url;
        EXPECT_EQ(answer.body, "");
    }
}

TEST_F(HttpTest, ASilentServerHoldsNobodyUp) {
    // An empty answer sends nothing and leaves the client waiting.
    const WebServer server([](const std::string&) { return std::string(); });
    EXPECT_EQ(ask({.url = server.url("/"), .timeout = 1000}).error, "Timeout was reached");

    bool isCalled = false;
    const auto listener = [&isCalled](const net::Answer&) { isCalled = true; };
    net::Transfer cancelled = net::send({.url = server.url("/")}, listener);
    EXPECT_TRUE(cancelled.isActive());
    cancelled.cancel();
    // Cancelling twice must do no harm.
    cancelled.cancel();
    EXPECT_FALSE(cancelled.isActive());
    // This transfer is still under way when the application stops. Neither it nor the cancelled
    // one may call the listener.
    net::send({.url = server.url("/")}, listener);
    const auto start = std::chrono::steady_clock::now();
    application::stop();
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
    EXPECT_FALSE(isCalled);
}

TEST_F(HttpTest, NobodyWhoClosesTheGameWaitsForASilentNameServer) {
    net::send({.url = std::string("http://") + unanswered}, {});
    // Stopping before the lookup has begun would prove nothing. Once it has, the two seconds below
    // are far less than the ten that it sleeps.
    waitUntil([] { return isAsked.load(); });
    const auto start = std::chrono::steady_clock::now();
    application::stop();
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(2));
}

}  // namespace
