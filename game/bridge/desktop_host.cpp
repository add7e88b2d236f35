#include "game/bridge/desktop_host.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include <fmt/core.h>

#include "engine/app/app.h"
#include "engine/app/desktop.h"
#include "engine/app/machine.h"
#include "engine/base/log.h"
#include "engine/base/text_parts.h"
#include "engine/base/value.h"
#include "engine/network/escape.h"
#include "engine/storage/data_file.h"
#include "game/bridge/device_id.h"
#include "game/bridge/pv_native_action.h"
#include "game/bridge/qn_channel_utils.h"
#include "game/bridge/release.h"
#include "game/bridge/server_addresses.h"

namespace game::PAVEN {

using Action = PVNativeAction;
using Question = MessageBox::Question;

namespace {

// "title|message", or only a message.
Question ReadQuestion(std::string_view text) {
    const std::string_view title = text.find('|') == text.npos ? "" : TakeUntil(text, "|");
    return {std::string(title), std::string(text)};
}

Question ReadJsonQuestion(const std::string& json) {
    const Value value = ReadJson(json);
    return {value["title"].asText(), value["message"].asText(), false, value["yes"].asText()};
}

Question QuitQuestion() {
    const bool chinese = App::language() == "zh";
    return {.title = chinese ? "要休息了吗？" : "Time for a break?",
            .message = chinese ? "现在退出游戏吗？" : "Do you want to stop playing now?",
            .canRefuse = true,
            .look = "QuitBox"};
}

// "address|subject|content|attachment"; what is left out stays empty. Links can't carry an attachment.
void OpenMail(std::string_view mail) {
    std::string link = "mailto:" + std::string(TakeUntil(mail, "|"));
    if (!mail.empty()) {
        const std::string_view subject = TakeUntil(mail, "|"), content = TakeUntil(mail, "|");
        link += fmt::format("?subject={}&body={}", EscapeForLink(subject), EscapeForLink(content));
    }
    OpenLink(link);
}

std::string Channel() {
    const std::string& channel = App::options().channel;
    return channel.empty() ? "AMAZON" : channel;
}

std::string Language() {
    // Without the country it would count as the traditional script.
    if (!App::options().language.empty()) return App::options().language == "zh" ? "zh_CN" : "en";
    const std::string language = DesktopLanguage();
    return language.empty() ? "unknown" : language;
}

std::string AlbumFolder(const std::string& name) {
    // The name is one folder, wherever its text would lead.
    const std::filesystem::path own = (std::filesystem::path("/") / name).lexically_normal().filename();
    const std::filesystem::path folder = PicturesFolder() / own;
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) LogError("The folder {} can't be made: {}", folder.string(), error.message());
    return folder.string();
}

}  // namespace

std::string DesktopHost::Call(const HostCall& call) {
    switch (call.action) {
        case Action::ACTION_VOID_OPENURL:
            return Open(Split(call.param, "|||").front()), "";
        case Action::ACTION_VOID_SENDMAIL:
            return OpenMail(call.param), "";
        case Action::_ACTION_VOID_MOREGAME_SHOW_DIALOG:
            // The maker's other games are listed in the store.
            if (const std::string& store = ServerAddresses::Instance().storeAndroid; !store.empty())
                OpenLink(store);
            return "";

        case Action::ACTION_VOID_CALLBACK_DIALOG_OK:
            return Ask({call.action, *call.tag, ReadQuestion(call.param)}), "";
        case Action::ACTION_VOID_CALLBACK_DIALOG_CUSTOM_YES:
            return Ask({call.action, *call.tag, ReadJsonQuestion(call.param)}), "";
        case Action::ACTION_VOID_CALLBACK_DIALOG_YESNO: {
            Question question = ReadQuestion(call.param);
            question.canRefuse = true;
            return Ask({call.action, *call.tag, std::move(question)}), "";
        }
        case Action::ACTION_VOID_CONFIRM_QUIT:
            return Ask({call.action, -1, QuitQuestion()}), "";

        case Action::_ACTION_VOID_CALLBACK_ARCAMERA:
            // There is no camera, but an album.
            if (openAlbum && call.param.ends_with("OPEN_ALBUM,0")) return OpenAlbum(*call.tag), "";
            return Host::Answer(0, "", call.action), "unknown";
        case Action::ACTION_RETSTR_GET_ALBUM_PATH:
            return AlbumFolder(call.param);
        case Action::ACTION_VOID_RESCAN_MEDIA_FILE:
        case Action::ACTION_IOS_SAVEPHOTO_TO_ALBUM:
            return "";  // a picture in the folder is in the album

        case Action::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME:
        case Action::_ACTION_RETSTR_GET_PLATFORM_STORE_NAME:
            return Channel();
        case Action::ACTION_RETSTR_GET_THISAPP_VERSION_NAME:
            return std::string(releaseVersion);
        case Action::_ACTION_RETSTR_GET_ANDROID_PACKAGENAME:
            return "kite-tale";
        case Action::ACTION_RETSTR_GET_IDFA_ORIGINAL:
            return KeptDeviceId("DeviceId");
        case Action::_ACTION_RETSTR_GET_DEVICE_OS_FULLNAME:
            return Machine::system();
        case Action::_ACTION_RETSTR_GET_SYSTEM_LANGUAGE:
            return Language();
        case QNChannelUtils::ACTION_RETURN_STR_GET_SYSTEM_LANGUAGE:
            return App::language() == "zh" ? "chinese" : "english";
        case Action::_ACTION_RETSTR_MAX_SDK_INITED:
            return "1";  // there is nothing to wait for
        case Action::_ACTION_RETSTR_HAS_PERMISSION:
            return "Y";

        // There are no adverts, nobody to ask about them, and no other games.
        case Action::_ACTION_RETSTR_GDPR_CONSENT:
            return "01";
        case Action::ACTION_RETSTR_INTERSTITIAL_READY:
        case Action::ACTION_RETSTR_REWARDEDVIDEO_IS_READY:
        case Action::_ACTION_RETSTR_GET_MOREGAME_ENABLED:
        case QNChannelUtils::ACTION_RETURN_STR_GET_NOTCH_WIDTH:
            return "0";
        case Action::_ACTION_RETSTR_PAVEN_ANDROID_NATIVE_VERSION:
        case Action::_ACTION_RETSTR_BANNER_VISIBLE:
        case Action::_ACTION_RETSTR_BANNER_REALLY_VISIBLE:
            return "N";

        default:
            Log("A desktop has nothing for the request {} {}", call.action, call.param);
            if (call.tag) Host::Answer(*call.tag, Action::ACTION_RESULT_NO, call.action);
            return "unknown";
    }
}

void DesktopHost::OpenAlbum(int tag) {
    openAlbum([tag](const std::string& path) {
        Host::Answer(path.empty() ? 0 : tag, path, Action::_ACTION_VOID_CALLBACK_ARCAMERA);
    });
}

void DesktopHost::Open(const std::string& link) {
    const auto page = Resources::Load<DataFile>(link);
    if (!page) return OpenLink(link);
    std::string_view text = page->bytes;
    const std::string title(TakeUntil(text, "\n"));
    Ask({Action::ACTION_VOID_CALLBACK_DIALOG_OK, -1, {title, std::string(text)}});
}

void DesktopHost::Ask(Asked asked) {
    const bool isQuit = asked.action == Action::ACTION_VOID_CONFIRM_QUIT;
    const auto older = std::ranges::find(asked_, asked.action, &Asked::action);
    if (older != asked_.end()) {
        // Whoever asks twice whether to stop still sees the same question.
        if (isQuit && box_) return;
        if (older == asked_.begin()) TakeDown();
        asked_.erase(older);
    }
    if (isQuit) {
        // It can't wait; what it covers comes back after a no.
        TakeDown();
        asked_.push_front(std::move(asked));
    } else {
        asked_.push_back(std::move(asked));
    }
    ShowNext();
}

void DesktopHost::TakeDown() {
    if (box_) Destroy(&std::exchange(box_, nullptr)->object());
}

void DesktopHost::ShowNext() {
    while (!box_ && !asked_.empty()) {
        Question question = asked_.front().question;
        question.onAnswer = [this](bool agreed) { Answer(agreed); };
        box_ = MessageBox::Open(std::move(question));
        // What nobody can see, nobody has agreed to.
        if (!box_) return Answer(false);
    }
}

void DesktopHost::Answer(bool agreed) {
    const Asked asked = std::move(asked_.front());
    asked_.pop_front();
    box_ = nullptr;
    const bool isQuit = asked.action == Action::ACTION_VOID_CONFIRM_QUIT;
    const std::string_view letter = asked.action == Action::ACTION_VOID_CALLBACK_DIALOG_OK
                                        ? Action::ACTION_RESULT_OK
                                    : agreed ? Action::ACTION_RESULT_YES
                                             : Action::ACTION_RESULT_NO;
    // Only a yes ends the game.
    if (!isQuit || agreed) Host::Answer(asked.tag, letter, asked.action);
    ShowNext();
}

}  // namespace game::PAVEN
