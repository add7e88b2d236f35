// A small web server for tests, which only this machine can reach. It can also do what servers should not.
#pragma once

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdlib>
#include <functional>
#include <list>
#include <mutex>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include <fmt/core.h>

class WebServer {
 public:
    struct Request {
        // The first line and the headers, as they came.
        std::string head;
        std::string path;
        std::string body;
        // The byte from which on the file is asked for; 0 for all of it.
        size_t from = 0;

        bool Has(std::string_view text) const { return head.find(text) != head.npos; }
    };

    struct Answer {
        int status = 200;
        std::string body = {};
        // Like "Last-Modified: Sun, 06 Nov 1994 08:49:37 GMT".
        std::vector<std::string> headers = {};
        // What it says about its length; by default the truth.
        std::string length = "true";
        // Ends the connection after so many bytes of the body.
        size_t cutAt = std::string::npos;
        // Holds back the last byte of the body until this is true; without a body, all of the answer.
        const std::atomic<bool>* until = nullptr;
    };
    static inline const std::atomic<bool> never = false;

    using Handler = std::function<Answer(const Request&)>;

    // Several requests may be handled at once, on the server's own threads.
    explicit WebServer(Handler handler) : handler_(std::move(handler)) {
        const bool replace = true;
        setenv("no_proxy", "127.0.0.1", replace);
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        if (bind(door_, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(door_, 16) != 0)
            std::abort();
        getsockname(door_, reinterpret_cast<sockaddr*>(&address), &size);
        port_ = ntohs(address.sin_port);
        doorkeeper_ = std::jthread([this] { Welcome(); });
    }
    WebServer(const WebServer&) = delete;
    WebServer& operator=(const WebServer&) = delete;
    ~WebServer() {
        closing_ = true;
        shutdown(door_, SHUT_RDWR);
        doorkeeper_.join();
        for (Guest& guest : guests_) shutdown(guest.socket, SHUT_RDWR);
        for (Guest& guest : guests_) guest.thread.join();
        for (Guest& guest : guests_) close(guest.socket);
        close(door_);
    }

    // All of a file, or the part that is asked for.
    static Answer Serve(const Request& request, const std::string& file) {
        if (request.from == 0) return {.body = file};
        if (request.from >= file.size()) return {.status = 416, .body = "There is no such part."};
        return {.status = 206,
                .body = file.substr(request.from),
                .headers = {fmt::format("Content-Range: bytes {}-{}/{}", request.from, file.size() - 1,
                                        file.size())}};
    }

    std::string url(std::string_view path = "/") const {
        return fmt::format("http://127.0.0.1:{}{}", port_, path);
    }
    // All that came so far.
    std::vector<Request> requests() {
        std::scoped_lock lock(mutex_);
        return requests_;
    }
    // The most that waited for their answers at the same time.
    int mostAtOnce() const { return mostAtOnce_; }

 private:
    struct Guest {
        int socket;
        std::jthread thread;
    };

    void Welcome() {
        while (true) {
            const int socket = accept(door_, nullptr, nullptr);
            if (closing_) {
                if (socket >= 0) close(socket);
                return;
            }
            if (socket < 0) continue;
            Guest& guest = guests_.emplace_back(socket);
            guest.thread = std::jthread([this, socket] {
                Talk(socket);
                shutdown(socket, SHUT_RDWR);
            });
        }
    }

    void Talk(int socket) {
        Request request;
        std::string& head = request.head;
        while (head.find("\r\n\r\n") == head.npos)
            if (!Receive(socket, head)) return;
        request.body = head.substr(head.find("\r\n\r\n") + 4);
        head.resize(head.size() - request.body.size());
        const size_t length = NumberAfter(head, "Content-Length: ");
        while (request.body.size() < length)
            if (!Receive(socket, request.body)) return;
        request.path = head.substr(head.find(' ') + 1);
        request.path.resize(request.path.find(' '));
        request.from = NumberAfter(head, "Range: bytes=");
        {
            std::scoped_lock lock(mutex_);
            requests_.push_back(request);
            mostAtOnce_ = std::max(mostAtOnce_.load(), ++atOnce_);
        }

        const Answer answer = handler_(request);
        std::string reply = fmt::format("HTTP/1.1 {} So\r\nConnection: close\r\n", answer.status);
        for (const std::string& header : answer.headers) reply += header + "\r\n";
        if (answer.length == "true")
            reply += fmt::format("Content-Length: {}\r\n", answer.body.size());
        else if (!answer.length.empty())
            reply += "Content-Length: " + answer.length + "\r\n";
        reply += "\r\n" + answer.body.substr(0, answer.cutAt);

        const size_t atOnce = answer.until && !answer.body.empty() ? reply.size() - 1 : 0;
        Send(socket, std::string_view(reply).substr(0, atOnce));
        while (answer.until && !*answer.until && !closing_)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        {
            // Before the guest can know that this was all: the next one may come at once.
            std::scoped_lock lock(mutex_);
            atOnce_--;
        }
        Send(socket, std::string_view(reply).substr(atOnce));
    }

    static size_t NumberAfter(const std::string& head, std::string_view name) {
        const size_t at = head.find(name);
        return at == head.npos ? 0 : std::strtoull(head.c_str() + at + name.size(), nullptr, 10);
    }

    static bool Receive(int socket, std::string& into) {
        char buffer[4096];
        const ssize_t count = recv(socket, buffer, sizeof buffer, 0);
        if (count > 0) into.append(buffer, static_cast<size_t>(count));
        return count > 0;
    }

    // As much as the guest takes.
    static void Send(int socket, std::string_view bytes) {
        while (!bytes.empty()) {
            const ssize_t count = send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
            if (count <= 0) return;
            bytes.remove_prefix(static_cast<size_t>(count));
        }
    }

    const Handler handler_;
    const int door_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    int port_ = 0;
    std::atomic<bool> closing_ = false;
    std::atomic<int> mostAtOnce_ = 0;
    std::mutex mutex_;
    int atOnce_ = 0;
    std::vector<Request> requests_;
    // Only the doorkeeper adds to it.
    std::list<Guest> guests_;
    std::jthread doorkeeper_;
};
