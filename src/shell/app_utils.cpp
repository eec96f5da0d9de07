/*
 * Ties the app's events to the stage, the sound and the channel, and keeps small values in the
 * local store. init renews the scope of its listeners before adding them. On phones, going to the
 * background stops the stage at once, while coming back starts it only after a countdown held in
 * `restart`. Stored values are bare bytes without a type, so a reader must know what was written
 * under the key.
 */
#include "shell/app_utils.h"

#include "display/stage.h"
#include "platform/app.h"
#include "platform/files.h"
#include "platform/store.h"
#include "shell/channel_kit.h"
#include "shell/params.h"
#include "shell/sound_manager.h"
#include "wire/amf.h"

#include <bit>

namespace zizod {
namespace {

/// A phone needs a few frames to give the screen back.
constexpr int framesBeforeRestart = 10;

Scope hooks;
Task restart;

void comeToFront() {
    ChannelKit::current().fullScreen(1);
    SoundManager::setStageVolume(1);
    // A second activation must not start another countdown beside the one under way.
    if (Stage::get().running() || restart.active()) return;
    restart = App::get().addEventListener(hooks, "frame", [frames = 0]() mutable {
        // The stage starts on the tenth frame. The count lives in the listener, so each return
        // begins at 0.
        if (++frames < framesBeforeRestart) return;
        restart.cancel();
        Stage::get().start();
    });
}

void goToBackground() {
    // Otherwise a countdown still under way could start the stage in the background.
    restart.cancel();
    Stage::get().stop();
    SoundManager::setStageVolume(0);
}

Bytes bigEndian(uint32_t word) {
    return {static_cast<char>(word >> 24), static_cast<char>(word >> 16), static_cast<char>(word >> 8),
            static_cast<char>(word)};
}

// Text stays as it is, a flag takes one byte, a number four, and anything else is written as AMF.
Bytes encoded(const Value& value) {
    if (value.isText()) return value.text();
    if (value.kind() == Value::Kind::flag) return Bytes(1, value.flag());
    if (!value.isNumber()) return writeAmf(value);
    if (value.whole() == value.number()) return bigEndian(value.whole());
    // A fraction is stored as the bits of a float: 1.5 becomes 3F C0 00 00.
    return bigEndian(std::bit_cast<uint32_t>(static_cast<float>(value.number())));
}

} // namespace

void AppUtils::init() {
    reset();
    App::get().addEventListener(hooks, "key", [](KeyEvent& press) {
        // A press that another listener has handled doesn't leave the app.
        if (!press.goesBack() || press.handled) return;
        press.handled = true;
        exit();
    });
    if (Params::isPC()) return;
    App::get().addEventListener(hooks, "activate", comeToFront);
    App::get().addEventListener(hooks, "deactivate", goToBackground);
}

void AppUtils::reset() { hooks.renew(); }

void AppUtils::exit() { ChannelKit::current().exit(); }

std::string AppUtils::appId() { return App::get().descriptor().id; }

Path AppUtils::localBaseFolder() {
    if (Params::isAndroid()) return files::at(files::storage, appId());
    return Params::isIOS() ? files::at(files::documents) : Path();
}

void AppUtils::writeLocalData(const std::string& key, const Value& value) { store::set(key, encoded(value)); }

Bytes AppUtils::readLocalData(const std::string& key) { return store::get(key); }

int32_t AppUtils::readLocalWhole(const std::string& key, int32_t fallback) {
    const Bytes stored = readLocalData(key);
    // Whole numbers are stored in four bytes; another size, such as a flag's single byte, gives
    // the fallback.
    if (stored.size() != 4) return fallback;
    uint32_t word = 0;
    // High byte first, as bigEndian writes it: 00 00 01 02 is 258. Unsigned bytes keep those from
    // 0x80 up from spreading their sign over the word.
    for (const unsigned char byte : stored) word = word << 8 | byte;
    return static_cast<int32_t>(word);
}

void AppUtils::resetLocalData() { store::clear(); }

} // namespace zizod
