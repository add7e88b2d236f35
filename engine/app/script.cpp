#include "engine/app/script.h"

#include <algorithm>
#include <csignal>
#include <optional>
#include <sstream>
#include <stdexcept>
#include <string_view>
#include <utility>

#include <fmt/core.h>

#include "engine/app/app.h"
#include "engine/audio/mixer.h"
#include "engine/base/clock.h"
#include "engine/base/fail.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "engine/geometry/collider.h"
#include "engine/input/fingers.h"
#include "engine/input/keys.h"
#include "engine/pointer/handlers.h"
#include "engine/pointer/hit.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/screen/screen.h"
#include "engine/ui/canvas.h"

namespace engine {

namespace {

// The game may stretch its own time, or stop it; a script goes on all the same.
double Now() { return Clock::UnscaledNow(); }
bool Reached(double time) { return Now() >= time - timeSlack; }

void Frame() {
    App::Frame();
    if (App::quitting()) Fail("the program ended meanwhile");
}

// --- Where fingers go

bool FeelsFingers(const SceneObject& object) {
    return object.Get<HandlesDown>() || object.Get<HandlesClick>();
}

// The middle of its own picture, or else of what can be touched below it, or of all that is drawn there.
Vec2 MiddleOf(const SceneObject& object) {
    for (const Renderer* renderer : object.GetAll<Renderer>())
        if (const Rect bounds = renderer->worldBounds(); bounds != Rect()) return bounds.center();
    for (const Collider* collider : object.GetAllBelow<Collider>())
        if (FeelsFingers(collider->object())) return collider->bounds().center();
    std::optional<Rect> all;
    for (const Renderer* renderer : object.GetAllBelow<Renderer>())
        if (const Rect bounds = renderer->worldBounds(); bounds != Rect())
            all = all ? all->With(bounds) : bounds;
    return all ? all->center() : Vec2(object.worldPosition());
}

// Where its middle is on the screen; nowhere while no camera shows it.
std::optional<Vec2> PlaceOf(const SceneObject& object) {
    if (const auto* canvas = object.GetAbove<Canvas>()) return canvas->ToScreen(MiddleOf(object));
    const std::vector<Camera*> cameras = Camera::all();
    const auto topmost = std::find_if(cameras.rbegin(), cameras.rend(),
                                      [&](const Camera* camera) { return camera->Sees(object); });
    if (topmost == cameras.rend()) return std::nullopt;
    return (*topmost)->ToScreen(MiddleOf(object));
}

Vec2 PointOf(const std::string& name) {
    const SceneObject* object = Scenes::Find(name);
    if (!object) Fail("there is no active object \"{}\"", name);
    const std::optional<Vec2> place = PlaceOf(*object);
    if (!place) Fail("no camera sees \"{}\"", name);
    return *place;
}

// An object, or a point of the screen when it has no name.
struct Target {
    std::string name;
    Vec2 point{0, 0};

    Vec2 Find() const {
        const Vec2 found = name.empty() ? point : PointOf(name);
        if (!Rect{{0, 0}, Screen::size()}.Contains(found))
            Fail("{:.0f} {:.0f} lies outside the picture", found.x, found.y);
        return found;
    }
};

// --- What the lines do

void Wait(double seconds) {
    for (const double end = Now() + seconds; !Reached(end);) Frame();
}

// What is made to be touched is not there before a finger reaches it.
bool IsThere(const std::string& name) {
    const SceneObject* object = Scenes::Find(name);
    if (!object) return false;
    if (const auto* collider = object->Get<Collider>(); collider && !collider->canBeHit()) return false;
    if (!FeelsFingers(*object)) return true;
    const std::optional<Vec2> place = PlaceOf(*object);
    const Ref<SceneObject> touched = place ? HitTest(*place).object : nullptr;
    return touched && touched->IsWithin(*object);
}

void WaitFor(const std::string& name, double seconds) {
    for (const double end = Now() + seconds; !IsThere(name); Frame())
        if (Reached(end)) Fail("it did not come");
    Frame();  // what has just come is drawn from now on
}

// Scripts number their fingers from 1; these are their own.
constexpr int64_t tappingFinger = -1, firstRandomFinger = 1'000'000;

const Finger* FindFinger(int64_t number) {
    for (const Finger& finger : Fingers::all())
        if (finger.source == FingerSource{FingerSource::Script, number} && !finger.up) return &finger;
    return nullptr;
}

// Is it a part of the object, or of another one of that name, like one tissue before the next? Or does it
// feel fingers for the object, like the body of somebody whose hair is meant?
bool Answers(const SceneObject& met, const SceneObject& object) {
    return (met.path() + "/").starts_with(object.path() + "/") ||
           object.IsWithin(met.parent() ? *met.parent() : met);
}

// Where a finger meets the target. What lies over it may be about to go, like what locks fingers out at the
// start of a page; else the finger would touch nothing, or the wrong thing, and nobody would know.
Vec2 PlaceToTouch(const Target& at) {
    if (at.name.empty()) return at.Find();
    constexpr double patience = 10;
    for (const double end = Now() + patience;; Frame()) {
        const SceneObject* object = Scenes::Find(at.name);
        const std::optional<Vec2> place = object ? PlaceOf(*object) : std::nullopt;
        const bool isInPicture = place && Rect{{0, 0}, Screen::size()}.Contains(*place);
        const Ref<SceneObject> met = isInPicture ? HitTest(*place).object : nullptr;
        if (met && Answers(*met, *object)) return *place;
        if (object && !Reached(end)) continue;
        at.Find();  // says what is wrong with its place
        Fail("a finger meets {} there", met ? met->path() : "nothing");
    }
}

void Press(int64_t number, const Target& at) {
    if (FindFinger(number)) Fail("finger {} is down already", number);
    Fingers::Press({FingerSource::Script, number}, PlaceToTouch(at));
    Frame();
}

void Move(int64_t number, const Target& to, double seconds) {
    const Finger* finger = FindFinger(number);
    if (!finger) Fail("finger {} is not down", number);
    const Vec2 from = finger->position;
    const double begin = Now();
    for (double part = 0; part < 1;) {
        Frame();
        part = Reached(begin + seconds) ? 1 : (Now() - begin) / seconds;
        Fingers::Move({FingerSource::Script, number}, from + (to.Find() - from) * static_cast<float>(part));
    }
    Frame();
}

void Release(int64_t number) {
    if (!FindFinger(number)) Fail("finger {} is not down", number);
    Fingers::Release({FingerSource::Script, number});
    Frame();
}

void Tap(const Target& at) {
    Press(tappingFinger, at);
    Release(tappingFinger);
}

void Drag(const Target& from, const Target& to, double seconds) {
    Press(tappingFinger, from);
    Move(tappingFinger, to, seconds);
    Release(tappingFinger);
}

Vec2 RandomPoint() { return {Random::Float(0, Screen::size().x), Random::Float(0, Screen::size().y)}; }

// Taps, and drags of up to a third of a second, everywhere and many at once.
void PlayWildly(double perSecond, double seconds) {
    struct Gesture {
        FingerSource source;
        Vec2 position, step{0, 0};
        int stepsLeft = 0;
    };
    std::vector<Gesture> gestures;
    int64_t number = firstRandomFinger;
    double due = 0;
    for (const double end = Now() + seconds; !Reached(end); Frame()) {
        for (Gesture& gesture : gestures) {
            if (gesture.stepsLeft-- > 0) {
                Fingers::Move(gesture.source, gesture.position += gesture.step);
            } else {
                Fingers::Release(gesture.source);
            }
        }
        std::erase_if(gestures, [](const Gesture& gesture) { return gesture.stepsLeft < 0; });

        for (due += perSecond * Clock::UnscaledDelta(); due >= 1; due--) {
            Gesture gesture{{FingerSource::Script, number++}, RandomPoint()};
            if (Random::Int(0, 2)) {
                gesture.stepsLeft = Random::Int(1, 20);
                gesture.step = (RandomPoint() - gesture.position) / static_cast<float>(gesture.stepsLeft);
            }
            Fingers::Press(gesture.source, gesture.position);
            gestures.push_back(gesture);
        }
    }
    for (const Gesture& gesture : gestures) Fingers::Release(gesture.source);
    Frame();
}

void TypeKey(const std::string& name) {
    Keys::Press(name);
    Frame();
    Keys::Release(name);
    Frame();
}

void Shoot(const std::string& file) {
    if (!WriteFile(file, Screen::Read().EncodePng())) Fail("the picture could not be written");
}

void ExpectObject(const std::string& name, bool expected) {
    if (bool(Scenes::Find(name)) != expected)
        Fail("there is {} active object \"{}\"", expected ? "no" : "an", name);
}

void ExpectLog(const std::string& text, bool expected) {
    if (WasLogged(text) != expected) Fail("it was {}logged", expected ? "never " : "");
}

// --- How lines are read

// The words of a line that were not read yet.
class Words {
 public:
    explicit Words(std::string_view line) {
        const std::string_view blanks = " \t\r";
        for (size_t at; (at = line.find_first_not_of(blanks)) != line.npos && line[at] != '#';) {
            line.remove_prefix(at);
            const bool quoted = line[0] == '"';
            if (quoted) line.remove_prefix(1);
            const size_t end = quoted ? line.find('"') : std::min(line.find_first_of(" \t\r#"), line.size());
            if (end == line.npos) Fail("a quote is missing");
            words_.push_back({std::string(line.substr(0, end)), quoted});
            line.remove_prefix(end + quoted);
        }
    }

    bool empty() const { return next_ == words_.size(); }

    // Takes the next word if it is this one.
    bool Take(std::string_view word) {
        if (empty() || words_[next_].quoted || words_[next_].text != word) return false;
        next_++;
        return true;
    }

    // The next word, whatever it is.
    std::string Any(const char* what) {
        if (empty()) Fail("{} is missing", what);
        return words_[next_++].text;
    }

    double Number(const char* what) {
        const std::string word = Any(what);
        const std::optional<double> number = ReadNumber<double>(word);
        if (!number) Fail("\"{}\" is not {}", word, what);
        return *number;
    }

    double Seconds() { return Number("a number of seconds"); }
    int64_t Finger() { return static_cast<int64_t>(Number("a finger's number")); }

    Target Place() {
        const bool isPoint = next_ + 1 < words_.size() && !words_[next_].quoted &&
                             ReadNumber<double>(words_[next_].text) &&
                             ReadNumber<double>(words_[next_ + 1].text);
        if (!isPoint) return {Any("an object")};
        const double x = Number("x"), y = Number("y");
        return {"", {x, y}};
    }

 private:
    struct Word {
        std::string text;
        bool quoted;
    };
    std::vector<Word> words_;
    size_t next_ = 0;
};

using Action = std::function<void()>;

Action ReadAction(Words& words) {
    if (words.Take("wait")) {
        if (!words.Take("for")) return std::bind_front(Wait, words.Seconds());
        const std::string name = words.Any("a name");
        return std::bind_front(WaitFor, name, words.Seconds());
    }
    if (words.Take("tap")) return std::bind_front(Tap, words.Place());
    if (words.Take("press")) {
        const int64_t finger = words.Finger();
        return std::bind_front(Press, finger, words.Place());
    }
    if (words.Take("move")) {
        const int64_t finger = words.Finger();
        const Target to = words.Place();
        return std::bind_front(Move, finger, to, words.Seconds());
    }
    if (words.Take("release")) return std::bind_front(Release, words.Finger());
    if (words.Take("drag")) {
        const Target from = words.Place(), to = words.Place();
        return std::bind_front(Drag, from, to, words.Seconds());
    }
    if (words.Take("fingers")) {
        const double perSecond = words.Number("a number a second");
        return std::bind_front(PlayWildly, perSecond, words.Seconds());
    }
    if (words.Take("key")) {
        const std::string name = words.Any("a key");
        if (!Keys::Exists(name)) Fail("there is no key \"{}\"", name);
        return std::bind_front(TypeKey, name);
    }
    if (words.Take("focus")) {
        if (words.Take("on")) return std::bind_front(world::TellFocus, true);
        if (words.Take("off")) return std::bind_front(world::TellFocus, false);
        Fail("it goes on or off");
    }
    if (words.Take("shot")) return std::bind_front(Shoot, words.Any("a file"));
    if (words.Take("hear")) {
        const std::string file = words.Any("a file");
        return std::bind_front(Mixer::Hear, file, words.Seconds());
    }
    if (words.Take("expect")) {
        const bool expected = !words.Take("no");
        if (words.Take("object")) return std::bind_front(ExpectObject, words.Any("a name"), expected);
        if (words.Take("log")) return std::bind_front(ExpectLog, words.Any("a text"), expected);
        Fail("an object or a log can be expected");
    }
    if (words.Take("die")) return [] { std::raise(SIGKILL); };
    if (words.Take("quit")) return {};  // playing ends at this line
    Fail("\"{}\" is unknown", words.Any("a word"));
}

}  // namespace

Script::Script(const std::filesystem::path& file) {
    const std::optional<std::string> content = ReadFile(file);
    if (!content) Fail("{} can't be read", file.string());

    std::istringstream rest(*content);
    std::string line;
    for (int number = 1; std::getline(rest, line); number++) {
        std::string text = fmt::format("{}, line {}: {}", file.string(), number, line);
        try {
            Words words(line);
            if (words.empty()) continue;
            Action run = ReadAction(words);
            if (!words.empty()) Fail("\"{}\" is too much", words.Any(""));
            lines_.push_back({std::move(text), std::move(run)});
        } catch (const std::exception& error) {
            Fail("{}: {}", text, error.what());
        }
    }
}

void Script::Play() const {
    for (const Line& line : lines_) {
        if (!line.run) return App::Quit();
        try {
            line.run();
        } catch (const std::exception& error) {
            Fail("{}: {}", line.text, error.what());
        }
    }
}

}  // namespace engine
