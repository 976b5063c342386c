/*
 * Runs HTTP exchanges side by side, without blocking, on one libcurl multi handle. Send builds a
 * Transfer and files it under a new number; Poll moves the transfers on, marks those that ended,
 * takes them out of the table and calls their callbacks. Transfers advance only while Poll is
 * called again and again. A refused request takes the same path, so its callback also runs from
 * Poll and not inside Send.
 */
#include "platform/common/CurlHttp.h"

#include <algorithm>
#include <cmath>
#include <curl/curl.h>

namespace platform {
namespace {

constexpr long kMaxRedirects = 8;
/// Larger downloads are made in ranges.
constexpr std::size_t kMaxBodyBytes = 16 << 20;

// For " text/html\r\n" the first kept character is at 1 and the last at 9, which gives the nine
// characters of "text/html". A text of blanks alone gives an empty one.
std::string Trimmed(std::string_view text) {
    constexpr auto kBlanks = " \t\r\n";
    const auto first = text.find_first_not_of(kBlanks);
    if (first == std::string_view::npos) return {};
    return std::string(text.substr(first, text.find_last_not_of(kBlanks) - first + 1));
}

std::size_t OnBody(char* data, std::size_t, std::size_t count, void* target) {
    auto& body = static_cast<HttpResponse*>(target)->body;
    // Returning fewer bytes than were offered makes libcurl end the transfer with a write error,
    // which Finish then reports.
    if (body.size() + count > kMaxBodyBytes) return 0;
    body.append(data, count);
    return count;
}

std::size_t OnHeader(char* data, std::size_t, std::size_t count, void* target) {
    auto& headers = static_cast<HttpResponse*>(target)->headers;
    const std::string_view line(data, count);
    if (line.starts_with("HTTP/")) {
        // The headers so far were those of a redirect.
        headers.clear();
    } else if (const auto colon = line.find(':'); colon != std::string_view::npos) {
        // Splits at the first colon, so a value may hold more of them, as an address does. The
        // blank line that ends the headers has none and is skipped.
        headers.emplace_back(Trimmed(line.substr(0, colon)), Trimmed(line.substr(colon + 1)));
    }
    return count;
}

// A line break inside a name or value would start another header line in the request.
bool HasLineBreak(const HttpHeaders::value_type& header) {
    return (header.first + header.second).find_first_of("\r\n") != std::string::npos;
}

} // namespace

/// One exchange, from its set-up until its answer is handed over.
class CurlHttp::Transfer {
public:
    Transfer(CURLM* multi, HttpRequest sent, Callback callback)
        : onAnswer(std::move(callback)), multi(multi), request(std::move(sent)) {
        if (!IsWebUrl(request.url)) {
            Refuse("Not an http or https address");
        } else if (std::ranges::any_of(request.headers, HasLineBreak)) {
            Refuse("A header holds a line break");
        } else if (!Begin()) {
            Refuse("The request could not be started");
        }
    }
    // libcurl holds pointers to this object and its response, and the destructor frees the
    // handles, so there must be one copy at a fixed address.
    Transfer(const Transfer&) = delete;

    ~Transfer() {
        // The handle must leave the multi handle before it is freed. After a refusal it can be
        // null, which the two calls below accept.
        if (easy) curl_multi_remove_handle(multi, easy);
        curl_easy_cleanup(easy);
        curl_slist_free_all(headerList);
    }

    // Called once libcurl is done with the transfer. A failed exchange keeps whatever status
    // arrived, or 0 if none did. Any status outside 200 to 299 is an error too: 206 passes, while
    // a 302 that was not followed gives "HTTP 302".
    void Finish(CURLcode result) {
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        response.status = static_cast<int>(status);
        response.timedOut = result == CURLE_OPERATION_TIMEDOUT;
        if (result != CURLE_OK) {
            response.error = curl_easy_strerror(result);
        } else if (status < 200 || status > 299) {
            response.error = "HTTP " + std::to_string(status);
        }
        finished = true;
    }

    Callback onAnswer;
    HttpResponse response;
    bool finished = false;

private:
    void Refuse(std::string reason) {
        response.error = std::move(reason);
        finished = true;
    }

    bool Begin() {
        easy = curl_easy_init();
        if (!easy) return false;
        // Lets CollectFinished find its way back from the libcurl handle to this object.
        curl_easy_setopt(easy, CURLOPT_PRIVATE, this);
        curl_easy_setopt(easy, CURLOPT_URL, request.url.c_str());
        // Holds for redirects as well, which the check of the first address does not cover.
        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, request.followRedirects ? 1L : 0L);
        curl_easy_setopt(easy, CURLOPT_MAXREDIRS, kMaxRedirects);
        // 2.5 seconds become 2500; to libcurl, 0 means no limit.
        curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, std::lround(request.timeoutSeconds * 1000));
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        // Otherwise giving up on a request waits for its name lookup.
        curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, OnBody);
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, &response);
        curl_easy_setopt(easy, CURLOPT_HEADERFUNCTION, OnHeader);
        curl_easy_setopt(easy, CURLOPT_HEADERDATA, &response);
        SetMethod();
        SetHeaders();
        return curl_multi_add_handle(multi, easy) == CURLM_OK;
    }

    void SetMethod() {
        // Makes a HEAD request, so libcurl does not wait for a body. GET is its default and needs
        // no option.
        if (request.method == HttpMethod::Head) curl_easy_setopt(easy, CURLOPT_NOBODY, 1L);
        if (request.method != HttpMethod::Post) return;
        // Without a size libcurl would measure the body up to its first zero byte.
        curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        // libcurl does not copy these bytes, so the request stays a member for as long as the
        // transfer lives.
        curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request.body.data());
    }

    void SetHeaders() {
        for (const auto& [name, value] : request.headers) {
            // To libcurl, "Name:" removes a header and "Name;" sends it empty.
            const std::string line = value.empty() ? name + ";" : name + ": " + value;
            headerList = curl_slist_append(headerList, line.c_str());
        }
        // The list is not copied either, and is freed only in the destructor.
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headerList);
        if (!request.rangeStart) return;
        // Both ends are included: 0 and 499 give "0-499", which is 500 bytes. Without an end, 100
        // gives "100-", the rest from there.
        const std::string last = request.rangeEnd ? std::to_string(*request.rangeEnd) : "";
        curl_easy_setopt(easy, CURLOPT_RANGE, (std::to_string(*request.rangeStart) + "-" + last).c_str());
    }

    CURLM* multi;
    HttpRequest request;
    CURL* easy = nullptr;
    curl_slist* headerList = nullptr;
};

CurlHttp::CurlHttp() = default;

CurlHttp::~CurlHttp() {
    // Must come first, because each Transfer takes its handle out of the multi handle, which has
    // to exist still.
    transfers.clear();
    // If nothing was ever sent, the library was not started and there is nothing to shut down.
    if (!multi) return;
    curl_multi_cleanup(multi);
    curl_global_cleanup();
}

Http::RequestId CurlHttp::Send(HttpRequest request, Callback onAnswer) {
    // Most runs send nothing, and need not pay for starting the library.
    if (!multi) {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
    }
    transfers[++lastId] = std::make_unique<Transfer>(multi, std::move(request), std::move(onAnswer));
    return lastId;
}

// Destroying the transfer cancels it, and its callback is not called. An unknown or already
// delivered number does nothing.
void CurlHttp::Abort(RequestId id) {
    transfers.erase(id);
}

void CurlHttp::Poll() {
    // A transfer in the table means that Send has run, so the multi handle exists below.
    if (transfers.empty()) return;
    CollectFinished();
    DeliverFinished();
}

void CurlHttp::CollectFinished() {
    int count = 0;
    curl_multi_perform(multi, &count);
    // One call of perform can end several transfers, so the queue is read until it is empty.
    while (const CURLMsg* message = curl_multi_info_read(multi, &count)) {
        if (message->msg != CURLMSG_DONE) continue;
        void* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        static_cast<Transfer*>(transfer)->Finish(message->data.result);
    }
}

void CurlHttp::DeliverFinished() {
    // By number, because a callback may send and abort. What it sends waits for the next poll.
    std::vector<RequestId> finished;
    for (const auto& [id, transfer] : transfers) {
        if (transfer->finished) finished.push_back(id);
    }
    for (const RequestId id : finished) {
        // Taken out before the callback runs, so the callback can change the table while this
        // transfer stays alive. The result is empty if an earlier callback in this round aborted
        // the number.
        const auto entry = transfers.extract(id);
        if (entry && entry.mapped()->onAnswer) entry.mapped()->onAnswer(std::move(entry.mapped()->response));
    }
}

} // namespace platform
