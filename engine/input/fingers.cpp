/*
 * Turns reports of presses, moves and releases into a list of fingers that stays the same for a
 * whole frame. The reporting calls only queue; Latch drops fingers that went up, clears what
 * belonged to the last frame and plays the queue in order.
 */
#include "engine/input/fingers.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

struct Report {
    enum Kind { Press, Move, Release } kind;
    FingerSource source;
    Vec2 position;
};

std::vector<Report> reports;
std::vector<Finger> fingers;
bool severalAtOnce = true;

void ComeDown(const Report& report) {
    int id = 0;
    while (Fingers::Find(id)) id++;
    // All lower numbers are taken, so the lowest free one is also its place in the list.
    fingers.insert(fingers.begin() + id, {.id = id,
                                          .position = report.position,
                                          .pressPosition = report.position,
                                          .down = true,
                                          .source = report.source});
}

// False when it has to wait for the next frame, so that a tap shorter than a frame is seen too.
bool Take(const Report& report) {
    const auto finger = std::find_if(fingers.begin(), fingers.end(),
                                     [&](const Finger& known) { return known.source == report.source; });
    if (finger == fingers.end()) {
        // When only one is felt, a new finger may still come in the frame in which the old one
        // goes up. Otherwise its press is dropped, and its later moves and releases find no finger
        // and are dropped too.
        const bool isFree = severalAtOnce || std::ranges::all_of(fingers, &Finger::up);
        if (report.kind == Report::Press && isFree) ComeDown(report);
        return true;
    }
    // Press, release and press again between two frames thus take three: down, then up, then down
    // as a new finger.
    if (finger->down || finger->up) return false;
    if (report.kind == Report::Release) finger->up = true;
    if (report.kind == Report::Move && finger->position != report.position) {
        finger->movement += report.position - finger->position;
        finger->position = report.position;
        finger->moved = true;
    }
    return true;
}

}  // namespace

const std::vector<Finger>& Fingers::all() { return fingers; }

// The pointer holds until the next Latch, which may shift or remove entries.
const Finger* Fingers::First() { return fingers.empty() ? nullptr : &fingers.front(); }

const Finger* Fingers::Find(int id) {
    for (const Finger& finger : fingers)
        if (finger.id == id) return &finger;
    return nullptr;
}

bool Fingers::several() { return severalAtOnce; }
void Fingers::several(bool on) { severalAtOnce = on; }

void Fingers::Press(FingerSource source, Vec2 position) {
    reports.push_back({Report::Press, source, position});
}
void Fingers::Move(FingerSource source, Vec2 position) {
    reports.push_back({Report::Move, source, position});
}
void Fingers::Release(FingerSource source) { reports.push_back({Report::Release, source, {0, 0}}); }

void Fingers::Latch() {
    // Must come before the reports, or a source that presses again would still meet its old
    // finger.
    std::erase_if(fingers, [](const Finger& finger) { return finger.up; });
    for (Finger& finger : fingers) {
        finger.down = finger.moved = false;
        finger.movement = {0, 0};
    }
    // The queue is emptied before the loop, so that reports which have to wait can go back into it
    // in their order.
    for (const Report& report : std::exchange(reports, {}))
        if (!Take(report)) reports.push_back(report);
}

}  // namespace engine
