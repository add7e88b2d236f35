// Gives a static operation without arguments a button in the developers' console:
//
//     DADDY_COMMAND(Weather, Rain, "Let it rain");
#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <vector>

namespace game::TarnToolBag::WhoIsYourDaddy {

struct DaddyCommandAttribute {
    // What the button says.
    std::string msg;
    std::string typeName, methodName;
    // Empty when the operation wants arguments or has an answer: it gets no button then.
    std::function<void()> CommandInvoker;

    // All that the program has, in the order of their files.
    static std::vector<DaddyCommandAttribute>& Marked() {
        static std::vector<DaddyCommandAttribute> marked;
        return marked;
    }
    template <class Method>
    static bool Mark(std::string msg, std::string typeName, std::string methodName, Method method) {
        std::function<void()> invoker;
        if constexpr (std::is_same_v<Method, void (*)()>) invoker = method;
        Marked().push_back({std::move(msg), std::move(typeName), std::move(methodName), std::move(invoker)});
        return true;
    }
};

}  // namespace game::TarnToolBag::WhoIsYourDaddy

#define DADDY_COMMAND(Type, Method, msg)                                \
    [[maybe_unused]] static const bool daddyCommand_##Type##_##Method = \
        ::game::TarnToolBag::WhoIsYourDaddy::DaddyCommandAttribute::Mark(msg, #Type, #Method, &Type::Method)
