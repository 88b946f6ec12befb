// Sends requests to web servers and downloads files without holding up the game: answers come
// later, on the event thread.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "platform/storage/Files.h"

namespace net {

struct Progress {
    int64_t received = 0;
    int64_t expected = 0;  // 0: the server doesn't say
};

struct Answer {
    std::string error;  // empty when the server has done what was asked
    int status = 0;     // 200, 404, ...; 0: no server answered
    std::string body;
    std::optional<int64_t> date = {};  // by the server's clock: seconds since 1970
    explicit operator bool() const { return error.empty(); }
};

struct Request {
    std::string url;                       // http or https
    std::optional<std::string> form = {};  // sent by POST; must be escaped already
    std::map<std::string, std::string> headers = {};
    double timeout = 30000;  // milliseconds without a sign of life

    // If this is set, the answer's body goes into this file: all of it, or nothing.
    std::string file = {};
    storage::Directory directory = storage::caches;
    int64_t largestFile = int64_t{1} << 31;  // bytes; a longer one is an error
    std::function<void(const Progress&)> onProgress = {};
};

// A handle: copies refer to the same transfer, and canceling a finished one does nothing.
class Transfer {
  public:
    Transfer() = default;
    void cancel();  // the listener is not called
    bool isActive() const;

  private:
    friend Transfer send(Request request, std::function<void(const Answer&)> done);
    uint64_t id_ = 0;
};

Transfer send(Request request, std::function<void(const Answer&)> done);

// Cancels all transfers. Only the application calls this.
void stop();

}  // namespace net
