/*
 * Draws the developers' console with Dear ImGui inside one of the engine's own graphics. Log
 * messages reach Record through a listener and are kept as rich text, once by kind and once in the
 * log of everything. While the console is open, OnFrame hands the input to the library, builds
 * either the command buttons or the log with its bar, and renders them to triangles. Paint later
 * gives those triangles to the engine's painter. A single console is meant to exist: Instance
 * finds or makes it, and OnCreate removes a further one.
 */
#include "game/developer/daddy.h"

#include <algorithm>
#include <cstring>
#include <functional>
#include <iterator>
#include <string>
#include <utility>
#include <vector>

#include <fmt/chrono.h>
#include <imgui/imgui.h>

#include "engine/base/clock.h"
#include "engine/drawing/font.h"
#include "engine/drawing/painter.h"
#include "engine/drawing/texture.h"
#include "engine/input/fingers.h"
#include "engine/input/wheel.h"
#include "engine/scene/scenes.h"
#include "engine/screen/screen.h"
#include "engine/ui/canvas.h"
#include "game/developer/daddy_command.h"
#include "game/foundation/tarn_helper.h"

namespace game::TarnToolBag::WhoIsYourDaddy {

COMPONENT(Daddy, "TarnToolBag.Daddy");
// These mark themselves while the program's static variables are set up, long before
// CollectCommands reads the list.
DADDY_COMMAND(Daddy, ShowLogWindow, "Show log window");
DADDY_COMMAND(Daddy, HideThis, "Hide This");

namespace {

// In pixels.
constexpr float letterSize = 24;

// NoDecoration also takes away the scroll bars, which is why ScrollLog has to move the log itself.
constexpr int fixedWindow =
    ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoSavedSettings;

ImVec4 ToImGui(Color color) { return {color.r, color.g, color.b, color.a}; }

// Begins a window at that place; it ends with ImGui::End().
void Open(const char* name, Vec2 place, Vec2 size) {
    ImGui::SetNextWindowPos({place.x, place.y});
    ImGui::SetNextWindowSize({size.x, size.y});
    ImGui::Begin(name, nullptr, fixedWindow);
}

// The width of buttons, of which so many lie side by side in the window.
float WidthOf(size_t buttons) {
    const float space = ImGui::GetStyle().ItemSpacing.x;
    // There is a space before each button and one after the last. In a window of 405 with spaces
    // of 5, four buttons get (405 - 5) / 4 - 5 = 95, and 4 * 95 + 5 * 5 is 405 again.
    return (ImGui::GetWindowWidth() - space) / static_cast<float>(buttons) - space;
}

// The letters become small enough for the button.
bool Press(const char* name, Vec2 size) {
    const float room = size.x - 2 * ImGui::GetStyle().FramePadding.x;
    // A text of 180 in a room of 90 is written at half size, while a shorter one keeps its size.
    // The measure is right only at scale 1, so the scale must be set back before the next button.
    ImGui::SetWindowFontScale(std::min(1.0f, room / ImGui::CalcTextSize(name).x));
    ImGui::PushStyleColor(ImGuiCol_Text, {1, 0.92156863f, 0.015686275f, 1});
    const bool pressed = ImGui::Button(name, {size.x, size.y});
    ImGui::PopStyleColor();
    ImGui::SetWindowFontScale(1);
    return pressed;
}

void Write(const RichText::Line& line) {
    const ImVec2 begin = ImGui::GetCursorScreenPos();
    ImVec2 at = begin;
    // The parts go straight to the draw list at places reckoned here, because a line may change
    // its colour and thickness midway.
    RichText::Read(line.text, line.look, [&](std::string_view part, const RichText::Look& look) {
        const Color32 c = look.colors[look.color];
        const char *first = part.data(), *last = first + part.size();
        // Thick letters are written twice.
        for (int i = 0; i <= look.thick; i++)
            ImGui::GetWindowDrawList()->AddText({at.x + static_cast<float>(i), at.y},
                                                IM_COL32(c.r, c.g, c.b, c.a), first, last);
        at.x += ImGui::CalcTextSize(first, last).x;
    });
    // The library doesn't know of text drawn that way. This item takes up its room, so that the
    // next line lies below it and the window knows how far it can scroll.
    ImGui::Dummy({at.x - begin.x, ImGui::GetTextLineHeight()});
}

// What gets a button. The others are complained of once.
std::vector<DaddyCommandAttribute> attributes;

void CollectCommands() {
    // The list belongs to the program and not to one console, so a later console would otherwise
    // add the commands a second time.
    attributes.clear();
    for (const DaddyCommandAttribute& command : DaddyCommandAttribute::Marked()) {
        if (!command.CommandInvoker) {
            LogError("Method {}.{} takes the wrong arguments for a rule checker.", command.typeName,
                     command.methodName);
            continue;
        }
        attributes.push_back(command);
        Log("add :{}", command.msg);
    }
}

}  // namespace

// --- Its life

void Daddy::Start() {
    if (!Scenes::FindFirst<Daddy>()) SceneObject::Create("Daddy")->Add<Daddy>();
}

Ref<Daddy> Daddy::Instance() {
    static Ref<Daddy> instance;
    // Tries in turn the one remembered, one in the scenes, the prefab and at last a bare object.
    // If all of them fail, the answer is null.
    if (instance) return instance;
    if (!(instance = Scenes::FindFirst<Daddy>())) {
        if (const SceneObject* made = PAVEN::TarnHelper::InstantiatePrefab("DaddyPrefab")) {
            instance = made->Get<Daddy>();
        } else {
            Log("Failed to load default Daddy prefab...");
            if (SceneObject* logger = SceneObject::Create("ScreenLogger")) instance = logger->Add<Daddy>();
        }
    }
    if (!instance) LogError("Problem during the creation of Daddy");
    return instance;
}

void Daddy::OnCreate() {
    // The count includes this one, so more than one means that another was there before.
    if (Scenes::FindAll<Daddy>().size() > 1) {
        Log("Destroying Daddy Script, already exists...");
        // Keeps OnEnable from listening to the log, and OnFrame from working with a context that
        // was never made.
        destroying = true;
        Destroy(&object());
        return;
    }
    // Only messages of the system lie above it.
    object().GetOrAdd<Canvas>()->order(32760);
    Scenes::Keep(&object());
    // Must come before InspectorGUIUpdated, which writes into the style of this context.
    context_ = {ImGui::CreateContext(), ImGui::DestroyContext};
    InspectorGUIUpdated();
    CollectCommands();
}

void Daddy::OnEnable() {
    // The listener holds a pointer to this console, so OnDisable has to take it away again. What
    // is logged in between is not recorded.
    if (!destroying) OnLog().Add(this, [this](LogKind kind, std::string_view text) { Record(kind, text); });
}

void Daddy::OnDisable() { OnLog().Remove(this); }

// --- The log

std::string Daddy::Now() {
    return fmt::format("{:%m/%d/%Y %H:%M:%S}",
                       fmt::localtime(std::chrono::system_clock::to_time_t(Clock::Date())));
}

void Daddy::Record(LogKind kind, std::string_view text) {
    // Pushes the view on towards the newest entry. Going too far does no harm, as ScrollLog takes
    // back what lies beyond the end.
    scrollPos.y += 200;
    if (kind == LogKind::Error) isOpen = true;
    const auto [format, log] = kind == LogKind::Error     ? std::pair(ERROR, &errorLog)
                               : kind == LogKind::Warning ? std::pair(WARNING, &warningLog)
                                                          : std::pair(NORMAL, &normalLog);
    // The message is put in as an argument and is not part of the format, so braces in it stay as
    // they are.
    const std::string entry = fmt::format(fmt::runtime(format), Now(), fmt::format("<b>{}</b>\n\n", text));
    log->Append(entry);
    allLog.Append(entry);
}

const RichText& Daddy::shownLog() const {
    // The order must be that of PrintType, whose value is the index.
    const RichText* const logs[] = {&errorLog, &warningLog, &normalLog, &allLog};
    return *logs[static_cast<int>(mPrintType)];
}

// --- What it shows

void Daddy::InspectorGUIUpdated() {
    // The library works on one current context, so it is chosen before the style is touched.
    // Changed fields have no effect until this runs again.
    ImGui::SetCurrentContext(context_.get());
    ImGuiStyle& style = ImGui::GetStyle();
    const auto space = static_cast<float>(padding);
    style.WindowPadding = style.FramePadding = style.ItemSpacing = {space, space};
    style.WindowBorderSize = 0;
    Color background = BackgroundColor;
    background.a = BackgroundOpacity;
    style.Colors[ImGuiCol_WindowBg] = style.Colors[ImGuiCol_Button] = style.Colors[ImGuiCol_ButtonHovered] =
        ToImGui(background);
    style.Colors[ImGuiCol_Text] = {0, 1, 0, 1};
}

void Daddy::MakeLetters() {
    ImGuiIO& io = ImGui::GetIO();
    io.IniFilename = nullptr;
    // Allows lists of more vertices than a 16-bit index can reach. In return, Paint must heed each
    // command's VtxOffset.
    io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;
    // The usual Chinese letters, and a few that only our log has.
    ImFontGlyphRangesBuilder builder;
    builder.AddRanges(io.Fonts->GetGlyphRangesChineseSimplifiedCommon());
    builder.AddText("卓拷拽辑");
    // The font keeps a pointer to these ranges and not a copy, so they must live until
    // GetTexDataAsRGBA32 has built the letters.
    ImVector<ImWchar> ranges;
    builder.BuildRanges(&ranges);
    const std::string file = Font::FileOf("wqy-microhei.ttc");
    // Without the file the library falls back on its built-in font, which has no Chinese letters.
    if (!file.empty()) io.Fonts->AddFontFromFileTTF(file.c_str(), letterSize, nullptr, ranges.Data);

    unsigned char* pixels;
    int width, height;
    io.Fonts->GetTexDataAsRGBA32(&pixels, &width, &height);
    Picture picture(width, height);
    // The pixels belong to the library and are copied. This needs a Color32 to be four bytes in
    // the order red, green, blue, alpha.
    std::memcpy(picture.pixels.data(), pixels, picture.pixels.size() * sizeof(Color32));
    letters_ = Texture::Create(std::move(picture));
}

void Daddy::OnFrame() {
    if (Fingers::all().size() > 7) isOpen = true;
    if (!isOpen || destroying) return;
    ImGui::SetCurrentContext(context_.get());
    // Made when the console first opens, so a run without it doesn't pay for the letters. NewFrame
    // needs them ready.
    if (!letters_) MakeLetters();
    Feel();
    ImGui::NewFrame();
    std::function<void()> command;
    if (isLogWindowOpen) {
        ShowBar();
        ShowLog();
    } else {
        command = ShowCommands();
    }
    ImGui::Render();
    // Runs after the frame is finished, since a command may change or close the very console that
    // is being built.
    if (command) command();
}

void Daddy::Feel() const {
    ImGuiIO& io = ImGui::GetIO();
    const Vec2 screen = Screen::size();
    io.DisplaySize = {screen.x, screen.y};
    // Unscaled, so that a changed game speed doesn't touch the console. The library wants a time
    // above zero, hence the lower bound.
    io.DeltaTime = std::max(Clock::UnscaledDelta(), 1e-4f);
    io.MouseWheel = Wheel::turned().y;
    const Finger* finger = Fingers::First();
    // The engine counts y from the bottom and the library from the top: on a screen 1080 high,
    // 1000 becomes 80. The far negative place means that there is no pointer.
    io.MousePos =
        finger ? ImVec2{finger->position.x, screen.y - finger->position.y} : ImVec2{-FLT_MAX, -FLT_MAX};
    // One that was down before the console opened presses nothing.
    io.MouseDown[0] = finger && !finger->up && (finger->down || io.MouseDown[0]);
}

std::function<void()> Daddy::ShowCommands() const {
    constexpr int columns = 4;
    const Vec2 screen = Screen::size();
    Open("Commands", {1, 1}, screen - 2.0f);
    const float width = WidthOf(columns);
    std::function<void()> chosen;
    for (size_t i = 0; i < attributes.size(); i++) {
        // Buttons 0, 4, 8 and so on begin a new row.
        if (i % columns) ImGui::SameLine();
        if (Press(attributes[i].msg.c_str(), {width, 150})) chosen = attributes[i].CommandInvoker;
    }
    ImGui::End();
    return chosen;
}

void Daddy::ShowBar() {
    Open("Bar", {1, 1}, {Screen::size().x - 2, 70});
    const std::pair<std::string, std::function<void()>> buttons[] = {
        {"Clear",
         [this] {
             // The log of everything holds its own copies, so it has to be cleared along with the
             // other three.
             for (RichText* log : {&errorLog, &warningLog, &normalLog, &allLog}) log->Clear();
         }},
        {"Hide", [this] { OpenOrCloseWindow(false); }},
        {"Top",
         [this] {
             scrollPos = {0, 0};
         }},
        {fmt::format("Bottom:{}", heightValue),
         [this] {
             // This is the height of all lines, more than the window can scroll: 100 lines of 24
             // and a space of 5 give 2900. ScrollLog brings it back to the real end.
             scrollPos.y =
                 static_cast<float>(shownLog().lines().size()) * ImGui::GetTextLineHeightWithSpacing();
         }},
        {"Up", [this] { scrollPos.y -= 50; }},
        {"Down", [this] { scrollPos.y += 50; }},
        {"Error", [this] { mPrintType = PrintType::Error; }},
        {"Warning", [this] { mPrintType = PrintType::Warning; }},
        {"Info", [this] { mPrintType = PrintType::Normal; }},
        {"All", [this] { mPrintType = PrintType::All; }}};
    // An upright screen may be too narrow for them.
    const float width = std::min(100.0f, WidthOf(std::size(buttons)));
    for (const auto& [name, act] : buttons) {
        // Acts at once, unlike a command, because these change just the console's own fields.
        // ShowLog, which comes next, already shows the result, but after Hide the commands appear
        // in the next frame.
        if (Press(name.c_str(), {width, 60})) act();
        ImGui::SameLine();
    }
    ImGui::End();
}

void Daddy::ShowLog() {
    const Vec2 screen = Screen::size();
    Open("Log", {1, 70}, screen - Vec2(2, 72));
    const std::vector<RichText::Line>& lines = shownLog().lines();
    // Only the lines in view are written, which keeps a long log cheap. It relies on lines of
    // equal height, as Write makes them.
    ImGuiListClipper clipper;
    clipper.Begin(static_cast<int>(lines.size()), ImGui::GetTextLineHeightWithSpacing());
    while (clipper.Step())
        for (int i = clipper.DisplayStart; i < clipper.DisplayEnd; i++) Write(lines[i]);
    // Has to come before End, because the scroll calls concern the window that is open at the
    // moment.
    ScrollLog();
    ImGui::End();
}

void Daddy::ScrollLog() {
    if (ImGui::IsWindowFocused() && ImGui::IsMouseDragging(0)) {
        const ImVec2 way = ImGui::GetIO().MouseDelta;
        // The text follows the finger: 30 pixels upwards is a way of -30 and scrolls 30 further
        // down.
        scrollPos -= Vec2(way.x, way.y);
    }
    // The wheel may have turned it, and it goes no further than there is something to see.
    scrollPos += Vec2(ImGui::GetScrollX(), ImGui::GetScrollY()) - asked_;
    // Remembered as asked for, not as reached. If 700 is asked for and the window stops at 500,
    // the next frame reckons 700 + 500 - 700 = 500. A wheel turn comes in through the same
    // difference.
    asked_ = scrollPos;
    ImGui::SetScrollX(std::max(scrollPos.x, 0.0f));
    ImGui::SetScrollY(std::max(scrollPos.y, 0.0f));
}

void Daddy::Paint(Painter& painter, Color) {
    // The data stays valid from Render until the next NewFrame, and is null before the first
    // Render. A closed console still has its last data, so isOpen is checked too.
    const ImDrawData* data = isOpen && letters_ ? ImGui::GetDrawData() : nullptr;
    if (!data) return;
    // There, y grows downwards.
    const float top = Screen::size().y;
    std::vector<Vertex> vertices;
    for (int i = 0; i < data->CmdListsCount; i++) {
        const ImDrawList& list = *data->CmdLists[i];
        vertices.clear();
        for (const ImDrawVert& v : list.VtxBuffer) {
            // The library packs a colour with red in the lowest byte and alpha in the highest.
            const auto part = [&](int shift) { return static_cast<uint8_t>(v.col >> shift); };
            vertices.push_back(
                {{v.pos.x, top - v.pos.y}, {v.uv.x, v.uv.y}, {part(0), part(8), part(16), part(24)}});
        }
        for (const ImDrawCmd& command : list.CmdBuffer) {
            const ImVec4& clip = command.ClipRect;
            // The clip holds left, top, right and bottom, counted from above. On a screen 1080
            // high, 70 to 1078 becomes 2 to 1010, so the bottom edge gives the lower value.
            painter.Clip(Rect{{clip.x, top - clip.w}, {clip.z, top - clip.y}});
            // The indices count from the command's own first vertex, so the vertices before it are
            // cut off.
            painter.Triangles(letters_.get(), std::span(vertices).subspan(command.VtxOffset),
                              {list.IdxBuffer.Data + command.IdxOffset, command.ElemCount});
        }
    }
    painter.Clip({});
}

}  // namespace game::TarnToolBag::WhoIsYourDaddy
