#include "engine/network/web_stream.h"

#include <algorithm>
#include <chrono>
#include <optional>

#include <curl/curl.h>
#include <fmt/core.h>

#include "engine/base/utf8.h"

namespace engine {

namespace {

using std::chrono::steady_clock;

// At the start of the program, so that the end of it stops all threads that use the library before the
// library itself goes.
[[maybe_unused]] const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);

constexpr const char* webOnly = "http,https";

WebError TimedOut() {
    WebError error("the server took too long");
    error.timedOut = true;
    return error;
}

}  // namespace

struct WebStream::Transfer {
    Transfer(const WebCall& call, std::stop_token token)
        : body(call.body.value_or("")), silence(call.silence), stop(std::move(token)) {}
    ~Transfer();

    void Begin(const WebCall& call);
    // Waits until something has come, or it is over.
    void WaitForMore();
    void Throw(CURLcode why) const;

    static size_t Receive(const char* bytes, size_t size, size_t count, Transfer* self) {
        self->fresh.append(bytes, size * count);
        return size * count;
    }

    template <class T>
    void Set(CURLoption option, T value) {
        if (CURLcode error = curl_easy_setopt(easy, option, value)) throw WebError(curl_easy_strerror(error));
    }

    CURL* const easy = curl_easy_init();
    CURLM* const all = curl_multi_init();
    curl_slist* headers = nullptr;
    char reason[CURL_ERROR_SIZE] = "";
    const std::string body;
    const double silence;

    // What has come and was not read yet.
    std::string fresh;
    size_t read = 0;
    // How it ended.
    std::optional<CURLcode> result;

    const std::stop_token stop;
    struct Waker {
        CURLM* all;
        void operator()() const { curl_multi_wakeup(all); }
    };
    std::optional<std::stop_callback<Waker>> waker;
};

void WebStream::Transfer::Begin(const WebCall& call) {
    // The library would take "folder/file" for a server's name.
    const std::string url = Lower(call.url);
    if (!url.starts_with("http://") && !url.starts_with("https://"))
        throw WebError(fmt::format("\"{}\" is no address of a web server", call.url));

    Set(CURLOPT_ERRORBUFFER, reason);
    Set(CURLOPT_WRITEFUNCTION, &Receive);
    Set(CURLOPT_WRITEDATA, this);
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_SUPPRESS_CONNECT_HEADERS, 1L);
    // Whoever waits for the name of a server would hold up the end of the program.
    Set(CURLOPT_QUICK_EXIT, 1L);

    Set(CURLOPT_PROTOCOLS_STR, webOnly);
    // What was told in secret isn't repeated for all to hear.
    const bool isSecret = call.body && url.starts_with("https");
    Set(CURLOPT_REDIR_PROTOCOLS_STR, isSecret ? "https" : webOnly);
    Set(CURLOPT_FOLLOWLOCATION, 1L);
    Set(CURLOPT_MAXREDIRS, static_cast<long>(call.redirects));
    Set(CURLOPT_TIMEOUT_MS, static_cast<long>(call.timeout * 1000));
    // How long it may take to connect counts as silence.
    Set(CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(call.silence * 1000));
    if (call.plain) Set(CURLOPT_HTTP_VERSION, static_cast<long>(CURL_HTTP_VERSION_1_0));

    Set(CURLOPT_URL, call.url.c_str());
    for (const std::string& header : call.headers) headers = curl_slist_append(headers, header.c_str());
    if (call.from > 0)
        headers = curl_slist_append(headers, fmt::format("Range: bytes={}-", call.from).c_str());
    Set(CURLOPT_HTTPHEADER, headers);
    if (call.body) {
        Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
        Set(CURLOPT_POSTFIELDS, body.c_str());
    }
    curl_multi_add_handle(all, easy);
    waker.emplace(stop, Waker{all});
}

WebStream::Transfer::~Transfer() {
    waker.reset();
    curl_multi_remove_handle(all, easy);
    curl_easy_cleanup(easy);
    curl_multi_cleanup(all);
    curl_slist_free_all(headers);
}

void WebStream::Transfer::WaitForMore() {
    // Nothing is asked of the network while there is something to read, so a slow reader slows down the
    // server.
    fresh.clear();
    read = 0;
    const auto patience = std::chrono::duration<double>(silence);
    const auto since = steady_clock::now();
    while (fresh.empty() && !result) {
        if (stop.stop_requested()) throw WebError("it was given up");
        if (silence > 0 && steady_clock::now() - since >= patience) throw TimedOut();

        int running = 0;
        curl_multi_perform(all, &running);
        int left = 0;
        if (const CURLMsg* message = curl_multi_info_read(all, &left)) {
            result = message->data.result;
        } else if (fresh.empty()) {
            constexpr int longestWait = 250;
            curl_multi_poll(all, nullptr, 0, longestWait, nullptr);
        }
    }
}

void WebStream::Transfer::Throw(CURLcode why) const {
    if (why == CURLE_OPERATION_TIMEDOUT) throw TimedOut();
    WebError error(reason[0] ? reason : curl_easy_strerror(why));
    error.cutShort = why == CURLE_PARTIAL_FILE;
    throw error;
}

WebStream::WebStream(const WebCall& call, std::stop_token stop)
    : transfer_(std::make_unique<Transfer>(call, std::move(stop))) {
    transfer_->Begin(call);
    transfer_->WaitForMore();
    const CURLcode result = transfer_->result.value_or(CURLE_OK);
    if (result != CURLE_OK && transfer_->fresh.empty()) transfer_->Throw(result);
}

WebStream::~WebStream() = default;

int WebStream::status() const {
    long status = 0;
    curl_easy_getinfo(transfer_->easy, CURLINFO_RESPONSE_CODE, &status);
    return static_cast<int>(status);
}

int64_t WebStream::length() const {
    curl_off_t length = -1;
    curl_easy_getinfo(transfer_->easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    return length;
}

std::string WebStream::header(std::string_view name) const {
    curl_header* found = nullptr;
    constexpr int lastAnswer = -1;
    const std::string text(name);
    if (curl_easy_header(transfer_->easy, text.c_str(), 0, CURLH_HEADER, lastAnswer, &found)) return {};
    return found->value;
}

size_t WebStream::Read(std::span<char> buffer) {
    Transfer& transfer = *transfer_;
    if (transfer.read == transfer.fresh.size() && !transfer.result) transfer.WaitForMore();
    const size_t count = std::min(buffer.size(), transfer.fresh.size() - transfer.read);
    if (count == 0 && transfer.result.value_or(CURLE_OK) != CURLE_OK) transfer.Throw(*transfer.result);
    std::copy_n(transfer.fresh.data() + transfer.read, count, buffer.data());
    transfer.read += count;
    return count;
}

}  // namespace engine
