#include "engine/drawing/on_card.h"

#include "engine/screen/screen.h"

namespace engine {

OnCard::OnCard() {
    [[maybe_unused]] static const ListenerToken leaving = Screen::OnClose().Add([] {
        for (OnCard* each : Listed<OnCard>::all()) each->LeaveCard();
    });
}

}  // namespace engine
