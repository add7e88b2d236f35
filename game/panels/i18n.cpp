/*
 * Keeps the words of the panels in one table and answers in the player's language. The first Get
 * reads the package's file through AddDataToDic, which others may also call to add words. Language
 * and table are shared by the whole program, and the language is looked up anew at each Get, so a
 * change counts from the next call on. The choice of a promoted game uses the settings and the
 * channel name instead of the table.
 */
#include "game/panels/i18n.h"

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/text_parts.h"
#include "engine/base/utf8.h"
#include "engine/drawing/font.h"
#include "engine/storage/data_file.h"
#include "game/bridge/pv_native.h"
#include "game/foundation/setting_asset.h"

namespace game {

namespace {

struct WordPair {
    std::string en, zh;
};

// Unknown means that the machine has to be asked; setting it again brings the machine's language
// back.
PVLanguage mTargetLang = PVLanguage::Unknown;

std::unordered_map<std::string, WordPair>& mWordDic() {
    // Never deleted, so words can still be looked up while other statics are being destroyed at
    // exit.
    static auto& words = *new std::unordered_map<std::string, WordPair>;
    return words;
}

// Reads the package's words when they are first asked for.
void Prepare() {
    // The static makes this run once, even if the file is missing. AddDataToDic must not call
    // Prepare, as that would enter this initialization again.
    [[maybe_unused]] static const bool ready = [] {
        if (const auto file = Resources::Load<DataFile>("words")) I18N::AddDataToDic(file->bytes);
        return true;
    }();
}

}  // namespace

bool I18N::isChinese() {
    const PVLanguage language = targetLang();
    return language == PVLanguage::Chinese || language == PVLanguage::ChineseSimplified ||
           language == PVLanguage::ChineseTraditional;
}

PVLanguage I18N::targetLang() {
    if (mTargetLang == PVLanguage::Unknown) mTargetLang = PVNative::Instance().GetPVSystemLanguage();
    return mTargetLang;
}

void I18N::targetLang(PVLanguage language) { mTargetLang = language; }

std::string I18N::Get(std::string_view key) {
    Prepare();
    const auto found = mWordDic().find(std::string(key));
    if (found == mWordDic().end()) {
        LogError("No text for :{}", key);
        return "";
    }
    return isChinese() ? found->second.zh : found->second.en;
}

Ref<Font> I18N::Font(bool isBold) {
    return Resources::Load<engine::Font>(isBold ? "Font/SourceHanSansSC-Bold" : "Font/simhei");
}

void I18N::AddDataToDic(std::string_view lines) {
    while (!lines.empty()) {
        std::string_view line = TakeUntil(lines, "\n");
        if (line.ends_with('\r')) line.remove_suffix(1);
        if (line.starts_with('#') || line.find('=') == line.npos) continue;
        // The key ends at the first "=", so the text may contain more of them.
        const std::string key(TakeUntil(line, "="));
        // Done after the lines were split, so a written \n becomes a line break within one text.
        const std::string text = ReplaceAll(std::string(line), "\\n", "\n");
        std::string_view rest = text;
        const std::string en(TakeUntil(rest, "|||"));
        // A word without a translation is better than none.
        const bool isTranslated = text.size() > en.size();
        mWordDic()[key] = {en, isTranslated ? std::string(TakeUntil(rest, "|||")) : en};
    }
}

std::optional<keyValuePair> I18N::GetRandomPromoteGame() {
    const auto settings = SettingReader::ScriptableObject();
    if (!settings) return {};
    const std::string channel = Lower(PVNative::Instance().GetChannelName());
    // Of several with the same key, the last one counts.
    std::vector<std::string> keys;
    std::unordered_map<std::string, keyValuePair> games;
    for (const keyValuePair& game : settings->PromoteGames) {
        const std::string key = Lower(game.key);
        if (key.find(channel) == key.npos) continue;
        // True for a new key alone, so a repeated key replaces its game without a second chance in
        // the draw. For the channel "shop", the keys shop, Shop and shop2 leave two to pick from,
        // and the second game stands for shop.
        if (games.insert_or_assign(key, game).second) keys.push_back(key);
    }
    if (keys.empty()) return {};
    return games[Random::Pick(keys)];
}

}  // namespace game
