/*
 * Runs all transfers on one thread with curl's multi interface and brings the results back to the
 * event thread. send() stores the callbacks in listeners and queues the request; the Courier's
 * loop makes a Job of it, lets curl work and calls finish() at the end. A Job posts functions that
 * look up its id in listeners, so erasing the entry is enough to silence it. Orders to the courier
 * pass through queues under mutex_.
 */
#include "platform/net/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "platform/Application.h"

namespace net {
namespace {

// Bytes. No server may fill up the memory, or hold up whoever reads its answer. Anything longer has
// to go into a file.
constexpr size_t longestBody = 1 << 20;

// What to call with an answer. Only the event thread touches this, so a canceled transfer can't
// call back.
struct Listener {
    std::function<void(const Answer&)> done;
    std::function<void(const Progress&)> progress;
};
std::map<uint64_t, Listener> listeners;

// One transfer on the courier's thread.
class Job {
  public:
    Job(uint64_t id, Request request) : id_(id), request_(std::move(request)) {
        curl_easy_setopt(curl, CURLOPT_PRIVATE, this);
        curl_easy_setopt(curl, CURLOPT_URL, request_.url.c_str());
        // Even a redirection may not lead to file://, or back from https to http.
        curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
        const bool isSecure = curl_strnequal(request_.url.c_str(), "https:", 6);
        curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, isSecure ? "https" : "http,https");
        curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 5L);
        curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L);  // stops without waiting for name servers
        if (request_.form) {
            // curl reads the form from request_ without copying it, so request_ has to stay
            // unchanged as long as the handle. With the size given, a zero byte doesn't end the
            // form.
            curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request_.form->size()));
            curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request_.form->c_str());
        }
        for (const auto& [name, value] : request_.headers) {
            headers_ = curl_slist_append(headers_, (name + ": " + value).c_str());
        }
        curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers_);

        curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT_MS, std::lround(request_.timeout));
        // Gives up when less than a byte a second arrives for this long. It takes whole seconds,
        // and 0 would turn it off: a timeout of 30000 gives 30, while 400 rounds to 0 and becomes
        // 1.
        curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
        curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME,
                         std::max(std::lround(request_.timeout / 1000), 1L));

        curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(
            curl, CURLOPT_WRITEFUNCTION, +[](char* data, size_t, size_t size, Job* job) {
                // An error from here ends the transfer as a failed write; finish() keeps the more
                // exact text that receive() has left in answer_.
                return job->receive({data, size}) ? size : CURL_WRITEFUNC_ERROR;
            });
        curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(curl, CURLOPT_XFERINFODATA, this);
        curl_easy_setopt(
            curl, CURLOPT_XFERINFOFUNCTION,
            +[](Job* job, curl_off_t expected, curl_off_t received, curl_off_t, curl_off_t) {
                job->tell({received, expected});
                return 0;
            });
    }
    ~Job() {
        // The handle goes first, since it still refers to the list of headers.
        curl_easy_cleanup(curl);
        curl_slist_free_all(headers_);
    }
    Job(const Job&) = delete;
    Job& operator=(const Job&) = delete;

    uint64_t id() const { return id_; }

    // The first cause wins: an error from receive(), then curl's own, then a status outside 200 to
    // 299. Only without an error is the file kept; otherwise its writer is destroyed without
    // keep().
    void finish(CURLcode code) {
        answer_.status = status();
        answer_.date = date();
        if (answer_.error.empty() && code != CURLE_OK) answer_.error = curl_easy_strerror(code);
        if (answer_.error.empty() && !isGood()) {
            answer_.error = "The server answered " + std::to_string(answer_.status);
        }
        if (answer_ && !request_.file.empty()) {
            if (!file_) openFile();  // an empty answer makes an empty file
            answer_.error = file_->keep().error;
        }
        file_.reset();
        // The entry is taken out before the call, so isActive() is already false inside done, and
        // a canceled transfer finds no entry.
        application::post([id = id_, answer = std::move(answer_)] {
            if (const auto listener = listeners.extract(id)) listener.mapped().done(answer);
        });
    }

    CURL* const curl = curl_easy_init();

  private:
    int status() const {
        long status = 0;
        curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
        return static_cast<int>(status);
    }
    std::optional<int64_t> date() const {
        curl_header* date = nullptr;
        // The -1 asks for the last response, which is the final one after redirections.
        if (curl_easy_header(curl, "Date", 0, CURLH_HEADER, -1, &date) != CURLHE_OK) return {};
        const time_t seconds = curl_getdate(date->value, nullptr);
        return seconds < 0 ? std::nullopt : std::optional<int64_t>(seconds);
    }
    bool isGood() const { return status() >= 200 && status() < 300; }

    void openFile() {
        file_ = std::make_unique<storage::FileWriter>(request_.file, request_.directory);
    }

    bool receive(std::string_view piece) {
        if (!request_.file.empty() && isGood()) {  // an error page isn't the file
            if (!file_) openFile();
            written_ += static_cast<int64_t>(piece.size());
            answer_.error = written_ > request_.largestFile ? "The file is too long"
                                                            : file_->write(piece).error;
        } else if (answer_.body.size() + piece.size() > longestBody) {
            answer_.error = "The server's answer is too long";
        } else {
            answer_.body += piece;
        }
        return answer_.error.empty();
    }

    // Reports progress. At most one report is on its way at a time, however fast the data comes.
    void tell(const Progress& progress) {
        // A posted report holds a copy of onItsWay_, so a count above 1 means it hasn't been
        // handled yet. A later report's total makes up for a skipped one, but the last bytes may
        // go unreported: only done tells the end.
        if (progress.received == told_ || onItsWay_.use_count() > 1) return;
        told_ = progress.received;
        application::post([id = id_, progress, mark = onItsWay_] {
            const auto listener = listeners.find(id);
            if (listener == listeners.end() || !listener->second.progress) return;
            const auto call = listener->second.progress;  // a copy: it may cancel the transfer
            call(progress);
        });
    }

    const uint64_t id_;
    const Request request_;
    curl_slist* headers_ = nullptr;
    std::unique_ptr<storage::FileWriter> file_;
    Answer answer_;
    int64_t told_ = 0, written_ = 0;
    std::shared_ptr<int> onItsWay_ = std::make_shared<int>();
};

// The thread that carries all transfers at once.
class Courier {
  public:
    Courier() {
#if LIBCURL_VERSION_NUM >= 0x081400  // since then, the multi handle waits for name servers
        curl_multi_setopt(multi_, CURLMOPT_QUICK_EXIT, 1L);
#endif
        thread_ = std::thread([this] { run(); });
    }
    ~Courier() {
        tell([this] { isStopping_ = true; });
        // run() uses multi_ until it returns, so the cleanup has to wait for the join.
        thread_.join();
        curl_multi_cleanup(multi_);
    }

    void start(uint64_t id, Request request) {
        tell([&] { started_.emplace_back(id, std::move(request)); });
    }
    void cancel(uint64_t id) {
        tell([&] { cancelled_.push_back(id); });
    }

  private:
    template <class Change>
    void tell(Change change) {
        {
            const std::lock_guard lock(mutex_);
            change();
        }
        // Ends the wait in curl_multi_poll(), or the next one if the thread isn't waiting yet, so
        // that no order lies there for up to a second.
        curl_multi_wakeup(multi_);
    }

    bool takeOrders() {
        const std::lock_guard lock(mutex_);
        for (auto& [id, request] : std::exchange(started_, {})) {
            jobs_.push_back(std::make_unique<Job>(id, std::move(request)));
            curl_multi_add_handle(multi_, jobs_.back()->curl);
        }
        // Comes after the starts, so a transfer that was started and canceled since the last round
        // is added and dropped at once.
        for (const uint64_t id : std::exchange(cancelled_, {})) drop(id);
        return !isStopping_;
    }

    // The handle has to leave multi_ before ~Job() cleans it up. An id without a job, such as one
    // that has just finished, changes nothing.
    void drop(uint64_t id) {
        std::erase_if(jobs_, [&](const std::unique_ptr<Job>& job) {
            if (job->id() != id) return false;
            curl_multi_remove_handle(multi_, job->curl);
            return true;
        });
    }

    void run() {
        while (takeOrders()) {
            int count;
            curl_multi_perform(multi_, &count);
            while (const CURLMsg* message = curl_multi_info_read(multi_, &count)) {
                Job* job = nullptr;
                // Gives back the Job that its constructor stored in the handle. The result is read
                // before drop(), because removing the handle makes the message invalid.
                curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &job);
                job->finish(message->data.result);
                drop(job->id());
            }
            curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
        }
        while (!jobs_.empty()) drop(jobs_.back()->id());
    }

    CURLM* const multi_ = curl_multi_init();
    std::vector<std::unique_ptr<Job>> jobs_;
    std::mutex mutex_;
    std::vector<std::pair<uint64_t, Request>> started_;
    std::vector<uint64_t> cancelled_;
    bool isStopping_ = false;
    std::thread thread_;
};
std::unique_ptr<Courier> courier;

}  // namespace

void Transfer::cancel() {
    // Only a transfer that still has its entry gets to the courier, so the null pointer before the
    // first send() or after stop() isn't used.
    if (listeners.erase(id_)) courier->cancel(id_);
}

bool Transfer::isActive() const { return listeners.contains(id_); }

Transfer send(Request request, std::function<void(const Answer&)> done) {
    static uint64_t last = 0;
    Transfer transfer;
    // Starts at 1, so the id 0 of a default Transfer is never found.
    transfer.id_ = ++last;
    // The callbacks stay here: what they hold may only be destroyed on this thread.
    listeners[transfer.id_] = {std::move(done), std::exchange(request.onProgress, {})};
    if (!courier) courier = std::make_unique<Courier>();
    courier->start(transfer.id_, std::move(request));
    return transfer;
}

void stop() {
    // The thread ends first. Answers it has posted but that weren't handled yet then find no
    // entry, and a later send() starts a new courier.
    courier.reset();
    listeners.clear();
}

}  // namespace net
