// Calls to the servers that know other games. What goes wrong is logged, and the callback is not called then.
// Without an address nobody is asked.
#pragma once

#include <functional>
#include <string>
#include <type_traits>

#include "engine/base/fail.h"
#include "engine/base/ref.h"
#include "engine/motion/routine.h"
#include "engine/network/web_request.h"
#include "engine/scene/fields.h"

namespace engine {
class Texture;
}

namespace game::PAVEN {

using namespace engine;

class CommonRequests {
 public:
    // T is the record that the server answers with, or a Value for whatever it says.
    template <class T>
    using Callback = std::function<void(const WebRequest&, const T&)>;
    using ImageCallback = std::function<void(const Ref<Texture>&, const std::string& url)>;

    // Posts JSON. A signature goes along as the header of that name, if there is one.
    template <class T>
    static Routine RequestInfo(std::string url, std::string data, std::string signKey,
                               std::string signKeyValue, Callback<T> callback) {
        return Ask(Post(std::move(url), std::move(data), signKey, signKeyValue),
                   Reading<T>(std::move(callback)));
    }
    // Only asks.
    template <class T>
    static Routine RequestInfo(std::string url, std::function<void(const T&)> callback) {
        return Ask({.url = std::move(url)}, Reading<T>([callback](const WebRequest&, const T& answer) {
                       if (callback) callback(answer);
                   }));
    }
    // Posts JSON, and stops everything until there is an answer.
    template <class T>
    static void SyncRequestInfo(std::string url, std::string data, Callback<T> callback) {
        AskNow(Post(std::move(url), std::move(data), "", ""), Reading<T>(std::move(callback)));
    }

    // Fetches a picture. One that is 64 pixels wide or less is passed over.
    static Routine RequestImage(std::string url, ImageCallback callback);

    // Everything that a record holds, as the servers want it.
    template <class T>
    static std::string ToJson(const T& record) {
        return WriteJson(WriteRecord(record));
    }

 private:
    using Reader = Callback<Value>;

    static WebCall Post(std::string url, std::string data, const std::string& signKey,
                        const std::string& signature);
    static Routine Ask(WebCall call, Reader reader);
    static void AskNow(WebCall call, const Reader& reader);

    template <class T>
    static Reader Reading(Callback<T> callback) {
        return [callback](const WebRequest& request, const Value& json) {
            if (!json.isRecord()) Fail("a record is needed here");
            if constexpr (std::is_same_v<T, Value>) {
                if (callback) callback(request, json);
            } else {
                T answer;
                if (!ReadRecord(answer, json, request.url())) Fail("not all of it fits");
                if (callback) callback(request, answer);
            }
        };
    }
};

}  // namespace game::PAVEN
