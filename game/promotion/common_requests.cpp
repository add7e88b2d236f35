/*
 * Sends requests for JSON or pictures, and passes on only answers that can be used. Ask waits as a
 * routine and AskNow blocks, but both take the same path: check the address and the network, send,
 * let HasAnswer judge the reply, then parse it and call the reader under LogFailure. RequestImage
 * has a path of its own through FetchPicture. Callers learn of a failure only by the callback
 * staying away.
 */
#include "game/promotion/common_requests.h"

#include <exception>

#include "engine/base/background.h"
#include "engine/base/log.h"
#include "engine/network/reachability.h"
#include "game/bridge/discreet.h"
#include "game/panels/library/fetch_picture.h"

namespace game::PAVEN {

namespace {

constexpr double patience = 5;
// 1 << 20 is 1048576. Only calls built by Post carry this limit; those that just ask keep the
// defaults of WebCall.
constexpr int64_t mostOfAnswer = 1 << 20;

bool IsOnline() {
    if (IsNetworkReachable()) return true;
    LogError("Internet not reachable!");
    return false;
}

// As much as anybody reads of it. Cut only when it is discreet: half an id would not be found any more.
std::string ForLog(const std::string& line) { return Discreet(line).substr(0, 2000); }

std::string Trouble(const WebRequest& request) {
    return ForLog(fmt::format("{}  \n< {}  <- MOREGAME: {} {}", request.url(), request.status(),
                              request.error(), request.body()));
}

// Has the server said anything? What only asks is not as important as what tells something.
bool HasAnswer(const WebRequest& request, bool isPost) {
    if (!request.error().empty()) {
        isPost ? LogError(Trouble(request)) : LogWarning(Trouble(request));
        return false;
    }
    // An empty body counts as no answer for both kinds, but only a call that asks for something
    // logs it. A post may well be answered with nothing.
    if (request.body().empty() && !isPost) LogError(ForLog(request.url() + "  <- MOREGAME: response->"));
    return !request.body().empty();
}

// Catches what parsing, the reader and the caller's own callback throw, as long as it derives from
// std::exception, so a bad answer ends as a line in the log and not in the routine.
template <class Code>
void LogFailure(const WebRequest& request, const Code& code) {
    try {
        code();
    } catch (const std::exception& reason) {
        LogError(ForLog(fmt::format("{}\n-> {}\n\n{}", request.url(), reason.what(), request.body())));
    }
}

}  // namespace

WebCall CommonRequests::Post(std::string url, std::string data, const std::string& signKey,
                             const std::string& signature) {
    WebCall call = {.url = std::move(url),
                    .headers = {"Content-Type: application/json;charset=utf-8"},
                    .body = std::move(data),
                    .timeout = patience,
                    .most = mostOfAnswer,
                    .redirects = 1};
    // SyncRequestInfo passes an empty signature, and so sends no such header.
    if (!signature.empty()) call.headers.push_back(signKey + ": " + signature);
    return call;
}

Routine CommonRequests::Ask(WebCall call, Reader reader) {
    if (call.url.empty() || !IsOnline()) co_return;
    // A body marks a post, even an empty one. This must be read before the call is moved into the
    // request.
    const bool isPost = call.body.has_value();
    const WebRequest request(std::move(call));
    co_await request;
    if (!HasAnswer(request, isPost)) co_return;
    // The text is parsed in WorkOut while the routine waits. The lambda holds its own copy of
    // request. Take stands inside LogFailure below, so that an error it throws is logged too.
    WorkOut<Value> json([request] { return ReadJson(request.body()); });
    co_await json;
    LogFailure(request, [&] { reader(request, json.Take()); });
}

void CommonRequests::AskNow(WebCall call, const Reader& reader) {
    if (call.url.empty() || !IsOnline()) return;
    const bool isPost = call.body.has_value();
    const WebRequest request(std::move(call));
    // The caller stands still here, and the reader has finished when AskNow returns; a reference
    // to it is therefore enough.
    request.Wait();
    if (HasAnswer(request, isPost)) LogFailure(request, [&] { reader(request, ReadJson(request.body())); });
}

Routine CommonRequests::RequestImage(std::string url, ImageCallback callback) {
    if (!IsOnline()) co_return;
    if (url.empty()) co_return LogWarning("You are request a null/empty url of image!");
    const auto answer = std::make_shared<FetchedPicture>();
    // The address is copied, not moved, because the log and the callback still need it.
    co_await FetchPicture({.url = url, .timeout = patience, .redirects = 1}, answer);
    if (!answer->texture)
        co_return LogWarning(
            ForLog(fmt::format("{}  \n< {}  <- MOREGAME: {}", url, answer->status, answer->error)));
    constexpr int tooSmall = 64;
    // A picture that is too narrow is dropped without a line in the log. Its height is not looked
    // at.
    if (answer->texture->width() > tooSmall && callback) callback(answer->texture, url);
}

}  // namespace game::PAVEN
