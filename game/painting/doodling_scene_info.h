// What the painting page is to paint. The rooms write it before they lead there, and read it when the child
// comes back.
#pragma once

#include <cstdint>
#include <string>

namespace game {

struct DoodlingSceneInfo {
    // 1 is a new dress, 2 one that hangs or lies somewhere, 3 one that somebody wears.
    int enterType = 1;
    // The record of the suit or the person, when there already is one.
    std::string objectId;
    // A key of the table DoodlingTemplate.
    std::string style = "002";
    // The dress's number, under which DoodlingData knows it.
    int64_t index = 0;
    // Was anything painted? Only then the page saves it. The room takes it back when it has shown the dress.
    bool savePainterCanvas = false;
    // Has the disk taken all of that? If not, the room has nothing to show.
    bool isKept = true;
    // What led there: 1 the pen on the mat, 2 a tap on the mat, 3 the pen on a dress.
    int colorStart = 0;

    // The one there is.
    static DoodlingSceneInfo& Instance();
    // The number for a new dress, which no other one has. The first one has 1.
    static int64_t DressIndex();
    // A new dress that waits for its place in a room, also when the game was killed before; 0 when there is
    // none. Preferences keep it.
    static int64_t NewDress();
    static void NewDress(int64_t index);
};

}  // namespace game
