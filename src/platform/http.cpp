/*
 * Fetches a location, from the web through curl or from a local file, and tells the caller's
 * listeners how it went. `fetch` picks `webStep` or `fileStep` and has the loop call that step in
 * its outside turn until `conclude` finishes the task. All web transfers share one curl pool, so
 * the step of one drives the others as well. A web step ends when curl reports a result or
 * `Patience` runs out, a file step on its first call.
 */
#include "platform/http.h"

#include "platform/files.h"
#include "platform/loop.h"
#include "platform/owned.h"

#include <curl/curl.h>

namespace zizod {
namespace {

constexpr size_t LEAST_A_MINUTE = 30'000;

using Pool = std::shared_ptr<CURLM>;

/// Holds the open connections. Shared with every transfer, because some outlast the program's statics.
Pool pool() {
    // The global set-up of curl has to come before the first handle, and the static's initialiser
    // runs it just once.
    static const Pool shared = [] {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return Pool(curl_multi_init(), curl_multi_cleanup);
    }();
    return shared;
}

struct Listeners {
    std::function<void(Bytes)> done;
    std::function<void()> failed;
    std::function<void(int64_t, int64_t)> progress;
};

/// One request on the web; destroying it breaks it off.
class Transfer {
public:
    // Prepares the handle and adds it to the pool, though no byte moves before `work`. For a
    // range, the range's own size is the limit on the body instead of `request.largest`. Curl
    // copies the strings given here, so temporaries will do, but not the header list, which must
    // live in `headers_`.
    explicit Transfer(const HttpRequest& request)
        : range_(request.range), largest_(range_ ? range_->size() : request.largest) {
        set(CURLOPT_URL, request.location.c_str());
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 5L);
        set(CURLOPT_FAILONERROR, 1L);
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_CONNECTTIMEOUT, 20L);
        set(CURLOPT_LOW_SPEED_LIMIT, 1L);
        set(CURLOPT_LOW_SPEED_TIME, 30L);
        set(CURLOPT_WRITEFUNCTION, &Transfer::receive);
        set(CURLOPT_WRITEDATA, this);
        set(CURLOPT_HEADERFUNCTION, &Transfer::receiveHeader);
        set(CURLOPT_HEADERDATA, this);
        set(CURLOPT_PRIVATE, this);
        if (request.location.starts_with("http://127.0.0.1:")) set(CURLOPT_PROXY, "");
        if (range_) set(CURLOPT_RANGE, rangeText().c_str());
        setForm(request.form);
        for (const auto& [name, value] : request.headers)
            headers_.reset(curl_slist_append(headers_.release(), (name + ": " + value).c_str()));
        set(CURLOPT_HTTPHEADER, headers_.get());
        curl_multi_add_handle(pool_.get(), handle_.get());
    }

    // The handle has to leave the pool before `handle_` cleans it up, and members are destroyed
    // only after this body.
    ~Transfer() { curl_multi_remove_handle(pool_.get(), handle_.get()); }

    /// Lets all transfers go as far as they can without waiting.
    void work() const {
        int count = 0;
        curl_multi_perform(pool_.get(), &count);
        // A message may concern another transfer than this one. The pointer stored under
        // CURLOPT_PRIVATE leads to its owner, which finds its result at its own next step.
        while (const CURLMsg* message = curl_multi_info_read(pool_.get(), &count)) {
            Transfer* ended = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &ended);
            ended->result_ = message->data.result;
        }
    }

    bool over() const { return result_.has_value(); }
    Bytes& body() { return body_; }
    // Curl answers -1 for an unknown length, which becomes 0 here.
    int64_t total() const { return std::max<int64_t>(0, info<curl_off_t>(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T)); }

    /// Empty when all went well.
    std::string fault() const {
        // The status goes first: CURLOPT_FAILONERROR also sets a result for it, but one that says
        // less.
        if (const long status = info<long>(CURLINFO_RESPONSE_CODE); status >= 400)
            return "status " + std::to_string(status);
        // Reads the result without a check, so `over()` must be true before anybody asks for the
        // fault.
        if (result_ != CURLE_OK) return curl_easy_strerror(*result_);
        return range_ && !broughtRange() ? "other bytes than were asked for" : "";
    }

private:
    // Curl takes the value as a C variadic argument and does no conversion, hence the L on the
    // numbers.
    void set(CURLoption option, auto value) { curl_easy_setopt(handle_.get(), option, value); }

    // `T` must be the very type that curl writes for `what`: long for the status, curl_off_t for
    // the length.
    template<class T> T info(CURLINFO what) const {
        T value{};
        curl_easy_getinfo(handle_.get(), what, &value);
        return value;
    }

    void setForm(const std::map<std::string, std::string>& form) {
        std::vector<std::string> fields;
        for (const auto& [name, value] : form) fields.push_back(percentEncoded(name) + "=" + percentEncoded(value));
        // The copying option is needed because the joined text dies at the end of this line.
        // Setting it also turns the request into a POST.
        if (!fields.empty()) set(CURLOPT_COPYPOSTFIELDS, join(fields, "&").c_str());
    }

    std::string rangeText() const { return std::to_string(range_->first) + "-" + std::to_string(range_->last); }

    // A server may ignore the range and send the whole file with status 200. For 100 to 199 this
    // wants status 206, 100 bytes, and a header that begins with "bytes 100-199/".
    bool broughtRange() const {
        return info<long>(CURLINFO_RESPONSE_CODE) == 206 && int64_t(body_.size()) == range_->size() &&
               contentRange_.starts_with("bytes " + rangeText() + "/");
    }

    // Gets one header line at a time. Header names come in any case, so the line is lowered first.
    // Redirects bring several sets of headers, of which the last content-range counts.
    static size_t receiveHeader(char* bytes, size_t, size_t size, void* transfer) {
        const std::string line = lowerCase({bytes, size}), name = "content-range:";
        if (line.starts_with(name)) static_cast<Transfer*>(transfer)->contentRange_ = trimmed(line.substr(name.size()));
        return size;
    }

    static size_t receive(char* bytes, size_t, size_t size, void* transfer) {
        auto& self = *static_cast<Transfer*>(transfer);
        // Any return value other than `size` makes curl break off, so a reply that is too long
        // ends as a failed transfer and is never held in full.
        if (self.body_.size() + size > self.largest_) return 0;
        self.body_.append(bytes, size);
        return size;
    }

    // The order of the members matters. The pool is destroyed last, after the handle that was made
    // for it, and the header list outlives the handle that points to it. `largest_` is initialised
    // from `range_`, which must therefore precede it.
    Pool pool_ = pool();
    Owned<curl_slist, curl_slist_free_all> headers_;
    Owned<CURL, curl_easy_cleanup> handle_{curl_easy_init()};
    std::optional<ByteRange> range_;
    size_t largest_;
    std::optional<CURLcode> result_;
    std::string contentRange_;
    Bytes body_;
};

/// When to give up on a server that answers, but so slowly that it might as well not.
class Patience {
public:
    explicit Patience(Ms limit) : limit_(limit) {}

    // Call it regularly with the running total, as each check after a full minute starts a new
    // one. With 50,000 bytes at the last check and 70,000 now, only 20,000 came in that minute,
    // and it is over.
    bool isOver(size_t loaded) {
        const Ms now = Loop::get().now();
        if (limit_ > Ms(0) && now - start_ > limit_) return true;
        if (now - minute_ < std::chrono::minutes(1)) return false;
        minute_ = now;
        return loaded - std::exchange(loaded_, loaded) < LEAST_A_MINUTE;
    }

private:
    // `minute_` starts from `start_` and has to stay behind it.
    Ms limit_, start_ = Loop::get().now(), minute_ = start_;
    size_t loaded_ = 0;
};

/// Tells the end, unless the task was cancelled meanwhile. The query stays out of the log: it may hold login data.
void conclude(const Task& task, const Listeners& tell, const std::string& location, const std::string& fault,
              Bytes body) {
    // `reportProgress` may have let the listener cancel the task earlier in the same step.
    if (!task.active()) return;
    // The task ends before a listener runs, so a listener that throws isn't called again in the
    // next turn.
    task.finish();
    if (!fault.empty()) logLine("Can't load " + location.substr(0, location.find('?')) + ": " + fault);
    if (fault.empty() && tell.done) tell.done(std::move(body));
    if (!fault.empty() && tell.failed) tell.failed();
}

void reportProgress(const Listeners& tell, int64_t loaded, int64_t total) {
    if (tell.progress) Loop::get().event([&] { tell.progress(loaded, total); });
}

std::function<void(const Task&)> webStep(const HttpRequest& request, Listeners tell) {
    // The transfer sits in a shared pointer because std::function needs something it can copy.
    // When the last copy of the step goes, the transfer is broken off.
    return [transfer = std::make_shared<Transfer>(request), location = request.location, tell = std::move(tell),
            patience = Patience(request.limit), told = size_t(0)](const Task& task) mutable {
        transfer->work();
        Bytes& body = transfer->body();
        // Progress is told only when the body has grown since the last step. `told` already holds
        // the new size when it is passed on.
        if (std::exchange(told, body.size()) != body.size()) reportProgress(tell, told, transfer->total());
        const bool over = transfer->over();
        if (!over && !patience.isOver(body.size())) return;
        const std::string fault = over ? transfer->fault() : "too slow";
        conclude(task, tell, location, fault, std::move(body));
    };
}

std::function<void(const Task&)> fileStep(const HttpRequest& request, Listeners tell) {
    return [request, tell = std::move(tell)](const Task& task) {
        auto content = files::read(files::locate(request.location));
        if (!content) return conclude(task, tell, request.location, "no such file", {});
        if (const auto range = request.range) {
            // With 10 bytes in the file, 4 to 9 passes and 4 to 10 fails. After this check
            // `substr` can't start beyond the end or come up short.
            if (range->first < 0 || range->size() < 1 || range->last >= int64_t(content->size()))
                return conclude(task, tell, request.location, "no such range", {});
            content = content->substr(range->first, range->size());
        }
        reportProgress(tell, content->size(), content->size());
        conclude(task, tell, request.location, "", std::move(*content));
    };
}

} // namespace

Task fetch(Scope& scope, HttpRequest request, std::function<void(Bytes)> done, std::function<void()> failed,
           std::function<void(int64_t, int64_t)> progress) {
    Listeners tell{std::move(done), std::move(failed), std::move(progress)};
    auto step = (isWebAddress(request.location) ? webStep : fileStep)(request, std::move(tell));
    // The step needs its own task, which exists only once `each` has returned. The shared slot is
    // filled by then, because `each` merely stores the step and a later turn calls it.
    const auto task = std::make_shared<Task>();
    return *task = Loop::get().each(scope, Loop::Turn::outside, [task, step = std::move(step)](double) {
        Loop::get().event([&] { step(*task); });
    });
}

bool isWebAddress(const std::string& location) {
    const std::string start = lowerCase(location.substr(0, 8));
    return start.starts_with("http://") || start == "https://";
}

std::string percentEncoded(const std::string& text) {
    const Owned<char, curl_free> encoded(curl_easy_escape(nullptr, text.c_str(), int(text.size())));
    return encoded ? encoded.get() : "";
}

std::string percentDecoded(const std::string& text) {
    int size = 0;
    // The size comes from curl because "%00" decodes to a zero byte, where a C string would end.
    const Owned<char, curl_free> plain(curl_easy_unescape(nullptr, text.c_str(), int(text.size()), &size));
    return plain ? std::string(plain.get(), size) : "";
}

} // namespace zizod
